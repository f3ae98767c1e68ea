import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { ReadyPanel } from '#/pages/code/_order/ReadyPanel';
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
  const numbers = [
    { name: texts.take_zolvea_no, value: pickup_no },
    { name: texts.take_chest, value: cupboard?.cupboard_no },
  ];
  if (state.statusType === 'WAIT_BUYER_CONFIRM_GOODS' && !is_takeaway) {
    return <ReadyPanel state={state} numbers={numbers} style={styles.ready} />;
  }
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
          {numbers.map(
            ({ name, value }) => !!value && <Figure key={name} name={name} value={value} />,
          )}
        </View>
      )}
    </View>
  );
});

const Figure = ({ name, value }: { name?: string; value: string }) => (
  <View style={styles.number}>
    <Text style={styles.name}>{name}</Text>
    <Text numberOfLines={1} style={styles.value}>
      {value}
    </Text>
  </View>
);

const styles = createStyles({
  ready: { marginVertical: -20 },
  status: { alignItems: 'center', gap: 6 },
  title: type.title,
  numbers: {
    alignSelf: 'stretch',
    marginTop: 10,
    paddingVertical: 10,
    borderRadius: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 40,
    backgroundColor: colors.hint,
  },
  number: { alignItems: 'center' },
  rider: { alignSelf: 'stretch', marginTop: 10 },
  name: type.note,
  value: { ...type.figure, letterSpacing: 2 },
  tip: { ...type.text, textAlign: 'center' },
  own: { ...type.label, textAlign: 'center' },
});
