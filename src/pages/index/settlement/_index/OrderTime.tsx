import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { Analytics } from '#/api/analytics';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { ProgressBar } from '#/kit/ProgressBar';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { clausesText, marked, together } from '#/lang/phrases';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { checkoutTexts } from '#/texts/checkout';
import { timeFormat } from '#/utils/timeUtils';

interface Props {
  selectMode?: ModeType;
  /** Some of the drinks have to queue in the kitchen. */
  makeQueue?: boolean;
  /** The estimate is still loading. */
  orderMakeWaitLoaded?: boolean;
  /** Orders before this one. */
  total?: number;
  /** Cups before those of this order. */
  totalCups?: number;
  /** Minutes until the order can be picked up. */
  waitTime?: number;
  /** Minutes until the order is delivered. */
  takeawayMins?: number;
  /** Time of the estimate, from which the minutes count. */
  estimatedAt: number;
}

/** Cups that keep a shop busy, if it names no number itself. */
const usualCapacity = 134;
const levels = [
  { number: colors.link, fill: '#A5D785' },
  { number: colors.link, fill: '#F0CA82' },
  { number: colors.red, fill: '#E25E5C' },
] as const;

/** How busy the shop is, from 0.1 to 0.9, with the colours to show it in. */
export function loadOf({ busy_max_cup_status, busy_max_cup_limit }: CurrentShop, cups: number) {
  const capacity = (busy_max_cup_status && busy_max_cup_limit) || usualCapacity;
  const ratio = Math.min(0.9, Math.max(0.1, cups / (1.1 * capacity)));
  return { ratio, ...levels[ratio >= 0.9 ? 2 : ratio > 0.5 ? 1 : 0] };
}

/** Limits the minutes to 180, or in some shops to 90 for pickup and 150 for delivery. */
export function waitOf(mode: ModeType, minutes: number, estimateType = 0) {
  if (!estimateType) return Math.min(minutes, 180);
  if (mode === modeType.STORE) return Math.min(minutes, 90);
  return mode === modeType.TAKEOUT ? Math.min(minutes, 150) : minutes;
}

export const OrderTime = observer((props: Props) => {
  const { selectMode = modeType.STORE, makeQueue = false, orderMakeWaitLoaded = false } = props;
  const { total = 1, totalCups = 1, waitTime = 1, takeawayMins = 1, estimatedAt } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const isPickup = selectMode === modeType.STORE;

  const minutes = isPickup ? waitTime : takeawayMins;
  const wait = waitOf(selectMode, minutes, shop.estimate_time_type);
  const time = timeFormat(estimatedAt + wait * 60_000, 'hh:mm');
  useEffect(() => {
    if (totalCups === 1) return;
    const data = { eventId: '1.12.1.1', totalCups, total, waitTime: time };
    Analytics.postUserBase({ type: 'show', data });
  }, [time, totalCups, total]);

  if (!makeQueue) {
    const isDelivery = selectMode === modeType.TAKEOUT;
    if (!isPickup && !isDelivery) return null;
    const text = isPickup ? texts.sett_tip_sbusy_store : texts.sett_tip_sbusy_takeout;
    return <Text style={[textStyles.text, styles.box]}>{text}</Text>;
  }
  const { ratio, number, fill } = loadOf(shop, totalCups);
  const queue = together(
    total || 1,
    texts.sett_sbusy_dan,
    '/',
    totalCups || 1,
    texts.sett_sbusy_bei,
  );
  const own = isPickup ? checkoutTexts.readyFor : checkoutTexts.deliveredFor;
  const pieces = clausesText(
    together(texts.sett_sbusy_before, marked('queue', queue), texts.sett_sbusy_making),
    together(
      texts.sett_sbusy_yuji,
      marked('time', time),
      isPickup ? texts.sett_sbusy_late : texts.sett_appoint_arrive,
    ),
  );
  const sentence =
    LangStore.template(own, { orders: total || 1, cups: totalCups || 1, time }) || pieces;
  return (
    <View aria-busy={orderMakeWaitLoaded} style={[styles.box, orderMakeWaitLoaded && styles.bar]}>
      {/* The text stays invisible while it loads, so that the rows below don't move. */}
      <View
        aria-hidden={orderMakeWaitLoaded}
        style={[styles.lines, orderMakeWaitLoaded && styles.awaited]}
      >
        <Text style={styles.text}>
          <MarkedText
            text={sentence}
            marks={{
              queue: { style: { color: number } },
              time: { style: [styles.time, { color: number }] },
            }}
          />
        </Text>
        <ProgressBar progress={ratio * 100} color={fill} width={638} height={12} />
      </View>
    </View>
  );
});

const styles = createStyles({
  box: { marginBottom: 12 },
  lines: { gap: 10 },
  awaited: { opacity: 0 },
  /** Small enough for one line in most languages. */
  text: { ...type.note, lineHeight: 21, color: colors.text },
  time: { fontSize: 16, fontWeight: '600' },
  bar: { borderRadius: 4, backgroundColor: colors.disabled },
});
