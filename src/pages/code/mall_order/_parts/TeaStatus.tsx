import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { RiderRow } from '#/pages/code/_order/RiderRow';
import { noTip, type OrderStateVO, ownStatus, ownText } from '#/rules/orders/orderState';
import { useLang } from '#/store/context';

interface Props {
  order: OrderRecord;
  state: OrderStateVO;
}

export const TeaStatus = observer(({ order, state }: Props) => {
  const texts = useLang('code');
  const { is_takeaway, delivery, pickup_no, cupboard } = order;
  const { tipColor } = state.list ?? {};
  const tip = state.list?.tip?.();
  const isPast = ['TRADE_CLOSED', 'CANCELED'].includes(ownStatus(order) ?? '');
  const isAwaited = !isPast && state.statusType !== 'FULL_REFUND';
  return (
    <View style={styles.status}>
      <Text role="heading" style={styles.title}>
        {state.status?.()}
      </Text>
      {!!tip && tip !== noTip && (
        <Text style={[styles.tip, { color: tipColor === colors.gold ? colors.link : tipColor }]}>
          {tip}
        </Text>
      )}
      {!!state.own && <Text style={styles.own}>{ownText(state)}</Text>}
      {isAwaited && is_takeaway && delivery?.delivery_name && (
        <View style={styles.rider}>
          <RiderRow delivery={delivery} />
        </View>
      )}
      {isAwaited && !is_takeaway && !!pickup_no && (
        <View style={styles.numbers}>
          <Figure name={texts.take_zolvea_no} value={pickup_no} />
          {!!cupboard?.cupboard_no && (
            <Figure name={texts.take_chest} value={cupboard.cupboard_no} />
          )}
        </View>
      )}
    </View>
  );
});

const Figure = ({ name, value }: { name?: string; value: string }) => (
  <View style={styles.number}>
    <Text style={styles.name}>{name}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = createStyles({
  status: { alignItems: 'center', gap: 6 },
  title: type.title,
  numbers: {
    alignSelf: 'stretch',
    marginTop: 10,
    paddingVertical: 10,
    borderRadius: 10,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 40,
    backgroundColor: colors.hint,
  },
  number: { alignItems: 'center' },
  rider: { alignSelf: 'stretch', marginTop: 10 },
  name: type.note,
  value: { ...type.figure, letterSpacing: 2 },
  tip: { ...type.text, textAlign: 'center' },
  own: { ...type.label, textAlign: 'center' },
});
