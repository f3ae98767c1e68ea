import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import type { RefundCauseRecord } from '#/api/records/refund';
import { GoodsItem } from '#/components/GoodsItem';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { type } from '#/kit/type';
import { useAnswer } from '#/kit/useAnswer';
import { listedOrder } from '#/pages/code/_code/CurrentOrders';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { askDrinks } from '#/pages/code/_refund/drinksOrder';
import { WaysBack } from '#/pages/code/_refund/WaysBack';
import { currencyOf, lineWriter, priceLines } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { minus } from '#/utils/decimalMath';

/** Refunds whose money goes back or has gone back. */
const paying: unknown[] = ['WAIT_EXAMINE', 'REFUNDING', 'REFUNDED'];

/** The refund's fee in the form of the order's, or the order's if the refund doesn't name one. */
function feeOf(refunded: Amount | undefined, ordered?: Amount) {
  if (refunded === undefined) return ordered;
  return String(ordered).includes('.') ? Number(refunded).toFixed(2) : refunded;
}

interface Props {
  refund: RefundCauseRecord;
  orderNo: string;
}

export const RefundProductList = observer(({ refund, orderNo }: Props) => {
  const texts = useLang('refund');
  const codeTexts = useLang('code');
  const { sett_packing, sett_delivery_fee } = useLang('settlement');
  const { data, hasFailed } = useAnswer(() => askDrinks(orderNo));
  const order = data?.orderInfo;
  const { refundOrderItemList, boxFee, deliveryFee, status, payment = order?.payment } = refund;
  // The list knows the currency already. An amount without it could be taken for yuan.
  const placed = order ?? listedOrder(orderNo)?.orderInfo;
  const currency = placed && currencyOf(placed);
  const known = (amount?: Amount) => (placed || hasFailed ? amount : undefined);
  // The draw of a group order may have paid back a part before.
  const drawn = order?.spell_unique_id ? minus(order.payment, payment ?? 0) : 0;
  const { lineIfAny } = lineWriter(currency, 'sent');
  const lines = [
    ...(order
      ? priceLines(
          {
            ...order,
            box_fee: feeOf(boxFee, order.box_fee),
            delivery_fee: feeOf(deliveryFee, order.delivery_fee),
            is_takeaway: order.is_takeaway || Number(deliveryFee) > 0,
          },
          codeTexts,
          'sent',
        )
      : [
          ...lineIfAny(sett_packing, known(boxFee)),
          ...lineIfAny(sett_delivery_fee, known(deliveryFee)),
        ]),
    ...lineIfAny(orderTexts.refundDrawnBefore, drawn.toFixed(2), '-'),
  ];
  return (
    <Block
      title={texts.refund_order_price}
      end={<Text style={styles.total}>{money(known(payment), currency, 'sent')}</Text>}
    >
      <View>
        <CardLine />
        {refundOrderItemList.map(({ name, path, price, quantity, materials }, index) => (
          <GoodsItem
            // biome-ignore lint/suspicious/noArrayIndexKey: they never change places.
            key={index}
            // An empty name would show the placeholder of a loading item.
            name={name || ' '}
            image={path}
            desc={materials}
            currency={currency}
            price={known(price ?? 0)}
            quantity={quantity}
          />
        ))}
        {lines.map(({ name, price }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may have one name.
          <LabelValueRow key={index} leftText={name} rightText={price} />
        ))}
        {data && payment !== undefined && paying.includes(status) && (
          <WaysBack amount={payment} currency={currency} order={data} />
        )}
      </View>
    </Block>
  );
});

const styles = createStyles({
  total: type.heading,
});
