import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { PartyBill } from '#/api/records/party';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { setOrderItemPrice } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';

interface RowProps {
  name?: string;
  price: string;
  isSum?: boolean;
}

export const PriceRow = ({ name, price, isSum }: RowProps) => (
  <View style={styles.row}>
    <Text style={[styles.name, isSum && styles.sum]}>{name}</Text>
    <Text style={[styles.price, isSum && styles.sum]}>{price}</Text>
  </View>
);

export const PriceRows = observer(({ bill }: { bill: Partial<PartyBill> }) => {
  const { index_box_fee: box } = useLang('index');
  const { coupon_voucher: coupon } = useLang('coupon');
  const { sett_delivery_fee: delivery, take_h_tag_priority: priority } = useLang('settlement');
  return setOrderItemPrice(bill, { box, delivery, coupon, priority }).map((line) => (
    <PriceRow key={line.name} {...line} />
  ));
});

const styles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  name: { ...type.text, flexShrink: 1 },
  price: { ...type.text, fontVariant: ['tabular-nums'] },
  sum: type.item,
});
