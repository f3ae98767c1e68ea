import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import type { PickupSlot } from '#/api/records/checkout';
import { isToday } from '#/api/serverTime';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { amountSentence } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { type ChosenSlot, type ModeType, modeType } from '#/rules/checkout/records';
import { slotDay } from '#/rules/checkout/slotText';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';

/** `timeId` is empty for "as soon as possible". */
type SlotChoice = PickupSlot & { timeId: string };

interface Props {
  selectMode: ModeType;
  pickupTimePeriod: Pick<ChosenSlot, 'date' | 'timeValue' | 'timeId'>;
  /** Time slots by day, "YYYY-MM-DD". */
  transformTime: Record<string, SlotChoice[]>;
  /** Delivery fee that the customer would pay at this time. */
  feeAt: (slot: SlotChoice) => number;
  /** Called without a slot if the customer closes the sheet. */
  onCancel: (slot?: ChosenSlot) => void;
}

const rowHeight = 50;

export const AppointmentTime = observer((props: Props) => {
  const { selectMode, pickupTimePeriod, transformTime, feeAt, onCancel } = props;
  const texts = useLang('settlement');
  const { timeId, timeValue, date } = pickupTimePeriod;
  const [wanted, setDay] = useState(timeValue ? date : '');
  // The chosen day may end while the sheet is open.
  const day = transformTime[wanted] ? wanted : (Object.keys(transformTime)[0] ?? '');
  const slots = transformTime[day] ?? [];
  const isPickup = selectMode === modeType.STORE;

  const list = useRef<ScrollView>(null);
  const chosen = slots.findIndex((slot) => slot.timeId === timeId);
  useEffect(() => {
    // Keep the slot before the chosen one visible, to show that the list can be scrolled up.
    list.current?.scrollTo({ y: Math.max(0, chosen - 1) * u(rowHeight), animated: false });
  }, [chosen]);

  return (
    <Sheet title={texts.sett_appoint_title} onClose={() => onCancel()}>
      <Text style={styles.hint}>
        {LangStore.template(texts.sett_appoint_hint, {
          type: isPickup ? texts.sett_appoint_take : texts.sett_appoint_arrive,
        })}
      </Text>
      <View style={styles.lists}>
        <ScrollView role="tablist" style={styles.days}>
          {Object.keys(transformTime).map((key) => (
            <Tappable
              key={key}
              role="tab"
              aria-selected={key === day}
              style={[styles.row, key === day && styles.selected]}
              onPress={() => setDay(key)}
            >
              <Text style={[styles.day, key === day && styles.strong]}>{dayLabel(key)}</Text>
            </Tappable>
          ))}
        </ScrollView>
        <ScrollView ref={list} role="radiogroup" style={styles.slots}>
          {slots.map((slot) => (
            <Slot
              key={slot.timeId}
              slot={slot}
              isPickup={isPickup}
              feeAt={feeAt}
              isChosen={slot.timeId === timeId}
              onPress={() => onCancel({ ...slot, date: day })}
            />
          ))}
        </ScrollView>
      </View>
    </Sheet>
  );
});

function dayLabel(key: string) {
  const day = slotDay(key);
  return isToday(key) ? LangStore.template(checkoutTexts.today, { day }) : day;
}

interface SlotProps {
  slot: SlotChoice;
  isPickup: boolean;
  feeAt: Props['feeAt'];
  isChosen: boolean;
  onPress: () => void;
}

const Slot = observer(({ slot, isPickup, feeAt, isChosen, onPress }: SlotProps) => {
  const texts = useLang('settlement');
  const { shoppingBagStore: bags } = useStores();
  const { timeValue, orderFlag, deliverFee } = slot;
  const atOnce = isPickup ? texts.sett_appoint_once_order : texts.sett_appoint_now_send;
  const note = () => {
    if (!orderFlag) return texts.sett_appoint_full;
    if (isPickup || !timeValue || deliverFee === undefined) return '';
    const amounts = { price: feeAt(slot) };
    return amountSentence(texts.sett_appoint_delivery_fee, amounts, bags.shop.currency);
  };
  return (
    <Tappable
      role="radio"
      aria-checked={isChosen}
      disabled={!orderFlag}
      style={styles.row}
      onPress={onPress}
    >
      <View style={styles.words}>
        <Text style={[styles.time, isChosen && styles.strong, !orderFlag && styles.full]}>
          {timeValue || atOnce}
        </Text>
        {note() ? <Text style={[styles.note, !orderFlag && styles.full]}>{note()}</Text> : null}
      </View>
      {isChosen && <Icon src="/img/common/menu_icon_check.png" style={styles.check} />}
    </Tappable>
  );
});

const styles = createStyles({
  hint: {
    ...type.note,
    paddingHorizontal: 16,
    paddingVertical: 8,
    color: colors.link,
    backgroundColor: colors.hint,
  },
  lists: { height: 350, flexShrink: 1, flexDirection: 'row' },
  // As wide as the longest day, if that leaves room for the fees beside the times.
  days: { flexGrow: 0, minWidth: 140, maxWidth: '44%', backgroundColor: colors.ground },
  slots: { flex: 1 },
  row: {
    minHeight: rowHeight,
    paddingVertical: 4,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  selected: { backgroundColor: '#fff' },
  day: { ...type.text, flexShrink: 1 },
  words: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  time: { ...type.text, fontVariant: ['tabular-nums'], color: colors.ink },
  strong: { fontWeight: '600', color: colors.ink },
  note: { ...type.note, color: colors.link },
  full: { color: '#BFBDBC' },
  check: { width: 18, height: 18 },
});
