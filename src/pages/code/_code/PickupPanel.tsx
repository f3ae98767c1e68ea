import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import type { OrderStateButton } from '#/rules/orders/buttons';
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
const PickupNumber = observer(({ record }: { record: OrderRecord }) => {
  const texts = useLang('code');
  const { cupboard, order_status, pickup_no } = record;
  const locker = cupboard?.cupboard_no;
  const number = locker || pickup_no;
  if (!number) return null;
  const isEmptied = !!locker && order_status === 'TRADE_CLOSED';
  return (
    <>
      {!isEmptied && (
        <Text style={styles.label}>{locker ? texts.take_chest : texts.take_zolvea_no}</Text>
      )}
      <Text style={styles.number}>{number}</Text>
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
      <Text numberOfLines={2} style={styles.title}>
        {carrierOf(record, orderStateVO)}
      </Text>
      {hasCompany && company && <Text style={styles.company}>{texts[company]}</Text>}
    </View>
  );
});

const carrierOf = ({ delivery }: OrderRecord, { list }: OrderStateVO) =>
  list?.title ? list.title() : delivery?.delivery_name;

/** Only drinks have a panel, and only while there is news about their pickup or delivery. */
export const hasPanel = (record: OrderRecord, state: OrderStateVO) =>
  (record.orderType ?? 'O') === 'O' &&
  !!state.list?.tip?.() &&
  (!record.is_takeaway || !!carrierOf(record, state));

/** Pickup number or courier, expected time and shortcuts for an order in progress. */
export const PickupPanel = observer((props: Props) => {
  const { record, orderStateVO, onPress, onShortcut } = props;
  const { tip, tipColor, navigates = [] } = orderStateVO.list ?? {};
  const tipText = tip?.();
  return (
    <View style={styles.panel}>
      <View style={styles.top}>
        <Tappable style={styles.about} onPress={onPress}>
          {record.is_takeaway ? (
            <Carrier record={record} orderStateVO={orderStateVO} />
          ) : (
            <PickupNumber record={record} />
          )}
        </Tappable>
        {navigates.map((shortcut) => (
          <Shortcut key={shortcut.id} {...shortcut} onPress={() => onShortcut(shortcut.id)} />
        ))}
      </View>
      {!!orderStateVO.own && <Text style={styles.tip}>{ownText(orderStateVO)}</Text>}
      {tipText !== noTip && (
        <Text style={[styles.tip, { color: tipColor === colors.gold ? colors.link : tipColor }]}>
          {tipText}
        </Text>
      )}
    </View>
  );
});

const Shortcut = observer(
  ({ id, icon, text, onPress }: OrderStateButton & { onPress: () => void }) => {
    const face = (
      <>
        <View style={styles.circle}>
          <Icon src={icon ?? ''} style={styles.icon} />
        </View>
        <Text numberOfLines={2} style={styles.shortcutText}>
          {text()}
        </Text>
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
  },
);

const styles = createStyles({
  panel: {
    marginHorizontal: 12,
    marginBottom: 4,
    paddingVertical: 12,
    paddingLeft: 14,
    paddingRight: 6,
    borderRadius: 10,
    backgroundColor: '#FBF6EF',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  about: { flex: 1, minHeight: 52, justifyContent: 'center' },
  label: type.note,
  number: { ...type.figure, letterSpacing: 1 },
  carrier: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 8 },
  picture: { width: 36, height: 36, borderRadius: 18 },
  title: { ...type.heading, flexShrink: 1 },
  company: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: colors.text,
    backgroundColor: '#F5E8D6',
    overflow: 'hidden',
  },
  tip: { ...type.label, marginTop: 6, marginRight: 8 },
  shortcut: { minWidth: 58, maxWidth: 70, alignItems: 'center', gap: 4 },
  circle: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  icon: { width: 20, height: 20 },
  shortcutText: { ...type.mark, textAlign: 'center', color: colors.text },
});
