import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import type { OrderStateButton } from '#/rules/orders/buttons';
import { isReady } from '#/rules/orders/listOrder';
import { noTip, type OrderStateVO, ownText } from '#/rules/orders/orderState';
import { useLang } from '#/store/context';

const companies: (keyof Texts<'code'>)[] = [
  'take_no_send',
  'take_shunfen',
  'take_meituan',
  'take_tongda',
  'take_jingdong',
  'take_dada',
];

const refunds = ['WAIT_EXAMINE', 'FULL_REFUND', 'REFUSED'];

interface Props {
  record: OrderRecord;
  orderStateVO: OrderStateVO;
  onPress: () => void;
  onShortcut: (id: OrderStateButton['id']) => void;
}

/** Number of the locker with the drinks, or else the number to show at the counter. */
const numberOf = ({ cupboard, pickup_no }: OrderRecord) => cupboard?.cupboard_no || pickup_no;

const PickupNumber = observer(({ record }: { record: OrderRecord }) => {
  const texts = useLang('code');
  const locker = record.cupboard?.cupboard_no;
  const isEmptied = !!locker && record.order_status === 'TRADE_CLOSED';
  const isFilled = isReady(record);
  return (
    <>
      {!isEmptied && (
        <Text style={[styles.label, isFilled && styles.onGold]}>
          {locker ? texts.take_chest : texts.take_zolvea_no}
        </Text>
      )}
      <Text numberOfLines={1} style={isFilled ? styles.readyNumber : styles.number}>
        {numberOf(record)}
      </Text>
    </>
  );
});

/** Who is making or delivering the drinks. */
const Carrier = observer(({ record, orderStateVO }: Pick<Props, 'record' | 'orderStateVO'>) => {
  const texts = useLang('code');
  const { delivery } = record;
  const { list, statusType = '' } = orderStateVO;
  const company = companies[delivery?.company ?? 0];
  const hasCompany = !!delivery?.out_delivery_no && !refunds.includes(statusType);
  return (
    <View style={styles.carrier}>
      {!!list?.icon && <Icon src={list.icon} style={styles.picture} />}
      <Text style={styles.name}>{carrierOf(record, orderStateVO)}</Text>
      {hasCompany && company && <Text style={styles.company}>{texts[company]}</Text>}
    </View>
  );
});

const carrierOf = ({ delivery }: OrderRecord, { list }: OrderStateVO) =>
  list?.title ? list.title() : delivery?.delivery_name;

/**
 * Drinks have a panel while there is news about their pickup or delivery. If they were ordered
 * together with goods, they only have one once they are ready.
 */
export const hasPanel = (record: OrderRecord, state: OrderStateVO) =>
  (record.orderType === 'drinks' || isReady(record)) &&
  !!state.list?.tip?.() &&
  (!record.is_takeaway || !!carrierOf(record, state));

/** Times as `clockTime` writes them. */
const times = /((?:\d\d\/\d\d )?\d\d:\d\d)/;

/** A sentence in which the time is seen at once. */
const Timed = ({ text, style }: { text: string; style: StyleProp<TextStyle> }) => {
  const parts = text.split(times);
  return (
    <Text style={[styles.tip, parts.length > 1 && styles.timed, style]}>
      {parts.map((part, index) =>
        index % 2 ? (
          <Text key={part} style={styles.time}>
            {part}
          </Text>
        ) : (
          part
        ),
      )}
    </Text>
  );
};

/** News about an order in progress, its pickup number or courier, and shortcuts. */
export const PickupPanel = observer((props: Props) => {
  const { record, orderStateVO, onPress, onShortcut } = props;
  const { status, list = {}, own } = orderStateVO;
  const { tipColor, navigates = [] } = list;
  const tip = list.tip?.();
  const hasTip = !!tip && tip !== noTip;
  const isFilled = isReady(record);
  const color = tipColor === colors.gold ? colors.link : tipColor;
  return (
    <View style={[styles.panel, isFilled && styles.filled]}>
      {(hasTip || !!own) && (
        <Tappable onPress={onPress}>
          {isFilled && <Text style={styles.ready}>{status()}</Text>}
          {!!own && <Text style={styles.tip}>{ownText(orderStateVO)}</Text>}
          {hasTip && <Timed text={tip} style={!isFilled && { color }} />}
        </Tappable>
      )}
      <View style={styles.row}>
        {(record.is_takeaway || !!numberOf(record)) && (
          <Tappable style={styles.about} onPress={onPress}>
            {record.is_takeaway ? (
              <Carrier record={record} orderStateVO={orderStateVO} />
            ) : (
              <PickupNumber record={record} />
            )}
          </Tappable>
        )}
        <View style={styles.shortcuts}>
          {navigates.map((shortcut) => (
            <Shortcut
              key={shortcut.id}
              {...shortcut}
              color={isFilled ? colors.ink : colors.text}
              onPress={() => onShortcut(shortcut.id)}
            />
          ))}
        </View>
      </View>
    </View>
  );
});

interface ShortcutProps extends OrderStateButton {
  color: string;
  onPress: () => void;
}

const Shortcut = observer(({ id, icon, text, color, onPress }: ShortcutProps) => {
  const face = (
    <>
      <View style={styles.circle}>
        <Icon src={icon ?? ''} style={styles.icon} />
      </View>
      <Text style={[styles.shortcutText, { color }]}>{text()}</Text>
    </>
  );
  if (id === 'LIST_SERVICE_CONTENT') {
    return (
      <CustomerServiceButton>
        <View style={styles.shortcut}>{face}</View>
      </CustomerServiceButton>
    );
  }
  return (
    <Tappable style={styles.shortcut} onPress={onPress}>
      {face}
    </Tappable>
  );
});

const styles = createStyles({
  panel: {
    marginHorizontal: 12,
    marginBottom: 4,
    padding: 14,
    borderRadius: 10,
    gap: 10,
    backgroundColor: '#FBF6EF',
  },
  filled: { backgroundColor: colors.gold },
  ready: { ...type.title, fontSize: 28, lineHeight: 36 },
  tip: type.label,
  // Phones cut off letters that are larger than their line.
  timed: { lineHeight: 28 },
  time: { fontSize: 22, fontWeight: '600', color: colors.ink },
  // With large texts, the shortcuts move below the number.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  about: { flexGrow: 1, maxWidth: '100%', minHeight: 44, justifyContent: 'center' },
  label: type.note,
  onGold: { color: colors.ink },
  number: { ...type.title, letterSpacing: 1 },
  readyNumber: { ...type.figure, letterSpacing: 1 },
  carrier: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 8 },
  picture: { width: 28, height: 28, borderRadius: 14 },
  name: { ...type.label, flexShrink: 1 },
  company: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: colors.text,
    backgroundColor: '#F5E8D6',
    overflow: 'hidden',
  },
  shortcuts: {
    flexGrow: 1,
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 10,
  },
  shortcut: { minWidth: 52, alignItems: 'center', gap: 4 },
  circle: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  icon: { width: 20, height: 20 },
  shortcutText: { ...type.mark, textAlign: 'center' },
});
