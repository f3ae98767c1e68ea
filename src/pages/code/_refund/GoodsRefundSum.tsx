import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { getOrderDetail } from '#/api/order';
import { orderTradeQuery } from '#/api/payment';
import type { Amount, MallOrderItem } from '#/api/records/order';
import { colors } from '#/config/colors';
import { textStyles } from '#/kit/type';
import { useAnswer } from '#/kit/useAnswer';
import { listText } from '#/lang/phrases';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { goodsRefund } from '#/rules/orders/goodsRefund';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { plus } from '#/utils/decimalMath';
import { WaysBack } from './WaysBack';

const currency = 'CNY';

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
  const { data: order } = useAnswer(() => getOrderDetail(orderNo));
  const goods = order?.storeOrderInfo;
  const isToCome = amount !== undefined || isGoingBack;
  const refund = goods && isToCome ? goodsRefund(item, goods, amount) : undefined;
  const whole = amount ?? refund?.amount;
  const names = goods?.activities.map(({ discountName }) => discountName) ?? [];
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
          <WaysBack {...{ order, currency }} amount={whole} />
        ) : (
          <GoodsWaysBack {...{ order, currency, orderNo }} amount={whole} />
        ))}
    </View>
  );
});

type WaysProps = ComponentProps<typeof WaysBack> & { orderNo: string };

/** Orders without drinks don't say themselves what gift cards and the wallet have paid. */
const GoodsWaysBack = observer(({ orderNo, ...back }: WaysProps) => {
  const { data: trade } = useAnswer(() => orderTradeQuery({ no: orderNo }));
  if (!trade) return null;
  const { giftCards, wallet } = trade.detail;
  const giftcard = giftCards.reduce((sum, card) => plus(sum, card.amount), 0);
  return <WaysBack {...back} paid={{ packagePayment: { giftcard, ipaynow: wallet?.amount } }} />;
});
