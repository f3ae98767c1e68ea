import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { Amount } from '#/api/records/order';
import type { RefundCauseRecord } from '#/api/records/refund';
import { GoodsItem } from '#/components/GoodsItem';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { type } from '#/kit/type';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { money } from '#/utils/money';

export const RefundProductList = observer(({ refund }: { refund: RefundCauseRecord }) => {
  const texts = useLang('refund');
  const { sett_packing, sett_delivery_fee } = useLang('settlement');
  const { payment, currency_type, refundOrderItemList, boxFee, deliveryFee, drawnFee, status } =
    refund;
  const amount = (value: Amount = 0) => money(value, currency_type, 'sent');
  return (
    <Block
      title={texts.refund_order_price}
      end={<Text style={styles.total}>{amount(payment)}</Text>}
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
            currency={currency_type}
            price={price ?? 0}
            quantity={quantity}
          />
        ))}
        {Number(boxFee ?? 0) !== 0 && (
          <LabelValueRow leftText={sett_packing} rightText={amount(boxFee)} />
        )}
        {Number(deliveryFee ?? 0) !== 0 && (
          <LabelValueRow leftText={sett_delivery_fee} rightText={amount(deliveryFee)} />
        )}
        {Number(drawnFee ?? 0) !== 0 && (
          <LabelValueRow
            leftText={orderTexts.refundDrawnBefore}
            rightText={amount(`-${drawnFee}`)}
          />
        )}
        {status === 'REFUNDED' && <Text style={styles.note}>{texts.refund_small_text1}</Text>}
      </View>
    </Block>
  );
});

const styles = createStyles({
  total: type.heading,
  note: { ...type.note, marginTop: 8 },
});
