import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { RiderRow } from '#/pages/code/_order/RiderRow';
import { PickupNumbers, StateHead } from '#/pages/code/_order/StateHead';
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
  const isReady = state.statusType === 'WAIT_BUYER_CONFIRM_GOODS';
  const color = tipColor === colors.gold ? colors.link : tipColor;
  return (
    <StateHead title={state.status()} isReady={isReady} style={isReady && styles.ready}>
      {!!tip && tip !== noTip && (
        <Text style={[styles.tip, { color: isReady ? colors.ink : color }]}>{tip}</Text>
      )}
      {!!state.own && <Text style={styles.own}>{ownText(state)}</Text>}
      {isAwaited && is_takeaway && delivery?.delivery_name && (
        <View style={styles.rider}>
          <RiderRow delivery={delivery} />
        </View>
      )}
      {isAwaited && !is_takeaway && <PickupNumbers numbers={numbers} isReady={isReady} />}
    </StateHead>
  );
});

const styles = createStyles({
  // Covers the space below, in case there is nothing else.
  ready: { marginBottom: -20 },
  rider: { alignSelf: 'stretch', marginTop: 10 },
  tip: { ...type.text, textAlign: 'center' },
  own: { ...type.label, textAlign: 'center' },
});
