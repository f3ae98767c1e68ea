import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { Amount } from '#/api/records/order';
import type { RefundCauseRecord, RefundItem } from '#/api/records/refund';
import { GoodsItem } from '#/components/GoodsItem';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';

type CardProps = RefundItem & { currency?: string };

const RefundProductCard = ({ name, path, price, quantity, materials, currency }: CardProps) => (
  <GoodsItem
    name={name}
    image={path}
    desc={materials}
    currency={currency}
    price={price}
    quantity={quantity}
  />
);

export const RefundProductList = observer(({ refund }: { refund: Partial<RefundCauseRecord> }) => {
  const texts = useLang('refund');
  const { sett_packing, sett_delivery_fee } = useLang('settlement');
  const { payment, currency_type, refundOrderItemList, boxFee, deliveryFee, status } = refund;
  const amount = (value: Amount = 0) => money(value, currency_type);
  const next = {
    WAIT_EXAMINE: texts.refund_next_step,
    REFUNDED: texts.refund_small_text1,
  };
  const note = status && status in next && next[status as keyof typeof next];
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Text style={styles.title}>{texts.refund_order_price}</Text>
        <Text style={styles.total}>{amount(payment)}</Text>
      </View>
      {refundOrderItemList?.map((item) => (
        <RefundProductCard key={item.id} {...item} currency={currency_type} />
      ))}
      {Number(boxFee ?? 0) !== 0 && (
        <LabelValueRow leftText={sett_packing} rightText={amount(boxFee)} />
      )}
      {Number(deliveryFee ?? 0) !== 0 && (
        <LabelValueRow leftText={sett_delivery_fee} rightText={amount(deliveryFee)} />
      )}
      {note && <Text style={styles.note}>{note}</Text>}
    </View>
  );
});

const styles = createStyles({
  block: { paddingHorizontal: 16, paddingBottom: 12, backgroundColor: '#fff' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 52,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  title: { fontSize: 13, fontWeight: '500', color: colors.ink },
  total: { fontSize: 18, fontWeight: '500', color: colors.ink },
  note: { marginTop: 8, fontSize: 12, lineHeight: 18, color: colors.quiet },
});
