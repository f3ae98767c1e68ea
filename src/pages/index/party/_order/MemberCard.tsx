import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { PartyBill, PartyShare } from '#/api/records/party';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { currencyOf, setAttrs } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import { Avatar } from '../_party/Avatar';
import { PriceRow, PriceRows } from './PriceRows';

interface Props {
  bill: PartyBill;
  share: PartyShare;
}

/** What a member had, and what that comes to. */
export const MemberCard = observer(({ bill, share }: Props) => {
  const texts = useLang('party');
  const { userName, userImage, isMine, items = [], discountFee = 0, totalFee = 0 } = share;
  const { cityCode, currency_type, isTakeaway } = bill;
  const { boxFee, deliveryFee, couponFee } = share;
  const fees = { cityCode, currency_type, isTakeaway, boxFee, deliveryFee, couponFee };
  const currency = currencyOf(bill, bill.city_code);
  return (
    <View style={styles.card}>
      <View style={styles.member}>
        <Avatar uri={userImage} />
        <Text numberOfLines={1} style={styles.userName}>
          {userName}
        </Text>
        {isMine && <Text style={styles.me}>{texts.party_my}</Text>}
      </View>
      <View style={styles.line} />
      {items.map((item, index) => {
        const attributes = setAttrs(item);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: somebody may have the same drink twice
          <View key={index} style={styles.item}>
            <View style={styles.about}>
              <Text style={styles.name}>{item.name}</Text>
              {!!attributes && <Text style={styles.quiet}>{attributes}</Text>}
            </View>
            <View style={styles.numbers}>
              <Text style={styles.price}>{money(item.spellTotalFee ?? 0, currency)}</Text>
              <Text style={styles.quiet}>{`x${item.spellQuantity ?? 0}`}</Text>
            </View>
          </View>
        );
      })}
      <PriceRows bill={fees} />
      {discountFee !== 0 && (
        <PriceRow title={texts.party_discount} price={money(-discountFee, currency)} />
      )}
      <PriceRow isSum title={texts.party_sub_total} price={money(totalFee, currency)} />
    </View>
  );
});

const styles = createStyles({
  card: { paddingVertical: 16, gap: 10 },
  member: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  userName: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '600', color: colors.ink },
  me: {
    paddingHorizontal: 5,
    borderRadius: 3,
    fontSize: 10,
    lineHeight: 15,
    color: '#fff',
    backgroundColor: colors.ink,
  },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.line },
  item: { flexDirection: 'row', gap: 16 },
  about: { flex: 1, gap: 2 },
  name: { fontSize: 14, lineHeight: 20, color: colors.ink },
  quiet: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  numbers: { alignItems: 'flex-end', gap: 2 },
  price: { fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'], color: colors.ink },
});
