import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import type { PartyBill, PartyShare } from '#/api/records/party';
import { OptionsText } from '#/components/OptionsText';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles, type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { billCurrency, setAttrs } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { MemberLine } from '../_party/MemberLine';
import { PriceRow, PriceRows } from './PriceRows';

interface Props {
  bill: PartyBill;
  share: PartyShare;
}

export const MemberCard = observer(({ bill, share }: Props) => {
  const texts = useLang('party');
  const { items, discountFee, totalFee } = share;
  const { cityCode, currency_type, isTakeaway } = bill;
  const { boxFee, deliveryFee, couponFee, activity } = share;
  const place = { cityCode, currency_type, isTakeaway };
  const currency = billCurrency(bill, bill.city_code);
  const price = (amount: Amount) => money(amount, currency, 'cents');
  return (
    <View style={styles.card}>
      <MemberLine member={share} />
      {items.map((item, index) => {
        const attributes = setAttrs(item);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: somebody may have the same drink twice
          <View key={index} style={styles.item}>
            <View style={styles.about}>
              <Text style={textStyles.label}>{item.name}</Text>
              {!!attributes && <OptionsText text={attributes} style={textStyles.note} />}
            </View>
            <View style={styles.numbers}>
              <Text style={styles.price}>{price(item.spellTotalFee)}</Text>
              <Text style={textStyles.note}>{quantityText(item.spellQuantity)}</Text>
            </View>
          </View>
        );
      })}
      <PriceRows bill={{ ...place, boxFee, deliveryFee, couponFee }} />
      {discountFee !== 0 && <PriceRow name={texts.party_discount} price={price(-discountFee)} />}
      <PriceRows bill={{ ...place, activity }} />
      <PriceRow isSum name={texts.party_sub_total} price={price(totalFee)} />
    </View>
  );
});

const styles = createStyles({
  card: { gap: 10, paddingBottom: 14, borderBottomWidth: 1, borderColor: colors.line },
  item: { flexDirection: 'row', gap: 16 },
  about: { flex: 1, gap: 2 },
  numbers: { alignItems: 'flex-end', gap: 2 },
  price: { ...type.label, fontVariant: ['tabular-nums'] },
});
