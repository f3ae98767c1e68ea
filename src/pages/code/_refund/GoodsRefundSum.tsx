import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getOrderDetail, orderTradeQuery } from '#/api/order';
import type { Amount, MallOrderItem, OrderDetail, OrderRecord } from '#/api/records/order';
import { tradeIn } from '#/api/records/payment';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles, type } from '#/kit/type';
import { useAnswer } from '#/kit/useAnswer';
import { listText } from '#/lang/phrases';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { goodsRefund } from '#/rules/orders/goodsRefund';
import { waysBack, waysPaid, wholePayment } from '#/rules/orders/waysPaid';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { plus } from '#/utils/decimalMath';
import { money } from '#/utils/money';

const currency = 'CNY';

type Paid = Pick<OrderRecord, 'packagePayment'>;

interface Props {
  item: MallOrderItem;
  orderNo: string;
  /** What the server refunds. Before the request, the customer reads what can be expected. */
  amount?: Amount;
  /** False for a refund that has ended without money. */
  isGoingBack?: boolean;
}

/** How the refund of an item follows from its price, and where the money goes. */
export const GoodsRefundSum = observer((props: Props) => {
  const { item, orderNo, amount, isGoingBack = true } = props;
  const { sett_delivery_way } = useLang('code');
  const { refund_order_price } = useLang('refund');
  const order = useAnswer(
    () => getOrderDetail(orderNo),
    (sent) => sent as OrderDetail,
  );
  const goods = order?.storeOrderInfo;
  const refund = goods && goodsRefund(item, goods, amount);
  const whole = amount ?? refund?.amount;
  const names = goods?.activities?.map(({ discountName }) => discountName) ?? [];
  return (
    <View>
      {!!refund?.off && (
        <LabelValueRow
          leftText={listText(names) || orderTexts.reductions}
          rightText={money(-refund.off, currency, 'cents')}
          rightColor={colors.link}
        />
      )}
      {!!refund?.shipping && (
        <LabelValueRow
          leftText={sett_delivery_way}
          rightText={money(refund.shipping, currency, 'cents')}
        />
      )}
      {whole !== undefined && (
        <LabelValueRow
          leftText={amount === undefined ? orderTexts.refundExpected : refund_order_price}
          renderRight={
            <Text selectable style={textStyles.heading}>
              {money(whole, currency, 'cents')}
            </Text>
          }
        />
      )}
      {order &&
        whole !== undefined &&
        isGoingBack &&
        (order.orderInfo ? (
          <WaysBack order={order} amount={whole} paid={order.orderInfo} />
        ) : (
          <GoodsWaysBack order={order} amount={whole} orderNo={orderNo} />
        ))}
    </View>
  );
});

type WaysProps = { order: OrderDetail; amount: Amount };

const WaysBack = observer(({ order, amount, paid }: WaysProps & { paid: Paid }) => {
  const { refund_small_text1 } = useLang('refund');
  const ways = waysBack(amount, waysPaid(wholePayment(order), paid, useLang('code')));
  if (!ways.length) return null;
  return (
    <>
      <CardLine />
      <Text style={styles.note}>{refund_small_text1}</Text>
      {ways.map((way) => (
        <LabelValueRow
          key={way.name}
          leftText={way.name}
          rightText={money(way.amount, currency, 'cents')}
        />
      ))}
    </>
  );
});

/** Orders without drinks don't say themselves what was paid from gift cards and the wallet. */
const GoodsWaysBack = observer(({ orderNo, ...refund }: WaysProps & { orderNo: string }) => {
  const trade = useAnswer(() => orderTradeQuery({ no: orderNo }), tradeIn);
  if (!trade) return null;
  const { giftCards, wallet } = trade.detail;
  const giftcard = giftCards.reduce((sum, card) => plus(sum, card.amount), 0);
  return <WaysBack {...refund} paid={{ packagePayment: { giftcard, ipaynow: wallet?.amount } }} />;
});

const styles = createStyles({ note: { ...type.note, marginTop: 8 } });
