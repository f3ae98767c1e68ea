import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { SeckillOrderStatus, SeckillProductType } from '#/api/records/seckill';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { CountDownBox } from '#/kit/CountDownBox';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { quantityText } from '#/lang/phrases';
import { CardValue } from '#/pages/seckill/_won/CardValue';
import { cancelWonOrder, leaveQueue } from '#/pages/seckill/_won/cancelling';
import { PayWonOrder } from '#/pages/seckill/_won/PayWonOrder';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { seckillTexts } from '#/texts/seckill';
import type { ListedOrder } from './orders';

const { SUCCESS, WAIT_PAY, FAIL, LINE_UP } = SeckillOrderStatus;

interface Props {
  order: ListedOrder;
  /** The order may have changed. */
  onChange: () => void;
  /** The time to pay or to wait has run out. */
  onEnd: () => void;
}

export const OrderCard = observer(({ order, onChange, onEnd }: Props) => {
  const { productType, productName, productUrl, description, quantity, totalFee } = order;
  const isCard = productType === SeckillProductType.giftCard;
  return (
    <View style={styles.card}>
      <CardHeader order={order} onEnd={onEnd} />
      <View style={styles.goods}>
        <PlainImage
          uri={getSrc(productUrl ?? '', 160)}
          style={[styles.picture, isCard && styles.face]}
        />
        <View style={styles.about}>
          <Text style={styles.name}>{productName}</Text>
          <Text style={styles.note}>{isCard ? <CardValue {...order} /> : description}</Text>
        </View>
        <View style={styles.numbers}>
          <Text style={styles.total}>{money(totalFee, 'CNY', isCard ? 'short' : 'cents')}</Text>
          <Text style={styles.note}>{quantityText(quantity)}</Text>
        </View>
      </View>
      <CardButtons order={order} onChange={onChange} />
    </View>
  );
});

const CardHeader = observer(({ order, onEnd }: Pick<Props, 'order' | 'onEnd'>) => {
  const { productType, orderClientType: status, requestCreatedAt, requestTime } = order;
  const { take_zolvea_mall } = useLang('code');
  const kinds = { 0: seckillTexts.card, 1: take_zolvea_mall };
  const states = {
    [SUCCESS]: seckillTexts.listSuccess,
    [WAIT_PAY]: seckillTexts.listUnpaid,
    [FAIL]: seckillTexts.listLost,
    [LINE_UP]: seckillTexts.listQueue,
  };
  const isWaiting = status === WAIT_PAY || status === LINE_UP;
  return (
    <View style={styles.head}>
      <View style={styles.about}>
        <Text style={styles.kind}>{kinds[productType]}</Text>
        <Text style={styles.note}>
          {requestCreatedAt &&
            LangStore.template(seckillTexts.placedAt, { time: requestCreatedAt })}
        </Text>
      </View>
      {isWaiting && (
        <Text style={styles.status}>
          <CountDownBox
            start
            requestTime={requestTime}
            cancelCountdown={status === WAIT_PAY ? order.orderWaitTime : order.lintUpWaitTime}
            againReCurrentOrder={onEnd}
            color={colors.link}
          />
        </Text>
      )}
      <Text style={[styles.status, !isWaiting && styles.over]}>{states[status]}</Text>
    </View>
  );
});

const CardButtons = observer(({ order, onChange }: Pick<Props, 'order' | 'onChange'>) => {
  const { take_order_cancel, take_pay_order } = useLang('code');
  const { orderClientType: status, seckillOrderNo: orderNo = '', traceId, skuId } = order;
  const { activityNo, productType, totalFee: amount = '' } = order;
  const changeIf = (isDone: boolean) => isDone && onChange();
  const again = {
    text: seckillTexts.again,
    onPress: () => Navigator.redirect(url(routes.seckillHome, { activityNo })),
  };
  const ways = {
    [WAIT_PAY]: {
      text: take_order_cancel,
      onPress: () => void cancelWonOrder(orderNo, skuId).then(changeIf),
    },
    [LINE_UP]: {
      text: seckillTexts.cancelQueue,
      onPress: () => void leaveQueue(traceId, skuId, productType).then(changeIf),
    },
    [SUCCESS]: again,
    [FAIL]: again,
  };
  const way = ways[status];
  // The server may send a status that the app doesn't know.
  if (!way) return null;
  return (
    <View style={styles.ways}>
      <Button kind="second" size="small" style={styles.quiet} {...way} />
      {status === WAIT_PAY && (
        <PayWonOrder
          asksFirst
          order={{ orderNo, productType, amount }}
          open={Navigator.to}
          onEnd={onChange}
        >
          {(choose) => <Button size="small" text={take_pay_order} onPress={choose} />}
        </PayWonOrder>
      )}
    </View>
  );
});

const styles = createStyles({
  card: {
    marginTop: 10,
    marginHorizontal: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 12 },
  about: { flex: 1, gap: 3 },
  kind: type.label,
  note: type.note,
  status: { ...type.label, color: colors.link },
  over: { fontWeight: '400', color: colors.quiet },
  goods: { flexDirection: 'row', gap: 12, paddingBottom: 14 },
  picture: { width: 56, height: 56, borderRadius: 6, backgroundColor: colors.awaited },
  face: { width: 80, height: 50 },
  name: type.label,
  numbers: { alignItems: 'flex-end', gap: 3 },
  total: type.item,
  ways: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10, paddingBottom: 14 },
  quiet: { borderColor: '#E9E9E9' },
});
