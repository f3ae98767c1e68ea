import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { PartyBill } from '#/api/records/party';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { currencyOf } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import { PriceRows } from './PriceRows';

interface Props {
  bill: PartyBill;
  onClickPriceTips: () => void;
}

/** What the whole order came to. */
export const BillTotal = observer(({ bill, onClickPriceTips }: Props) => {
  const { party_calculation_rules } = useLang('party');
  const { sett_pay_hava_discount, sett_zolvea_pay_madal_total } = useLang('settlement');
  const { payment = 0, discountFee = 0 } = bill;
  const currency = currencyOf(bill, bill.city_code);
  const price = money(payment, currency);
  const saved = { price: money(discountFee, currency) };
  return (
    <View style={styles.block}>
      <PriceRows bill={bill} />
      <View style={styles.total}>
        {discountFee !== 0 && (
          <Text style={styles.text}>{LangStore.template(sett_pay_hava_discount, saved)}</Text>
        )}
        <Text style={styles.text}>
          <MarkedText
            text={LangStore.template(sett_zolvea_pay_madal_total, { price })}
            marks={{ price: { style: styles.payment } }}
          />
        </Text>
      </View>
      <Tappable role="link" hitSlop={12} style={styles.rules} onPress={onClickPriceTips}>
        <Text style={styles.link}>{party_calculation_rules}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  block: {
    paddingVertical: 16,
    gap: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  total: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'flex-end',
    columnGap: 12,
  },
  text: { fontSize: 13, lineHeight: 28, color: colors.text },
  payment: { fontSize: 22, fontWeight: '600', fontVariant: ['tabular-nums'], color: colors.ink },
  rules: { alignSelf: 'flex-end' },
  link: { fontSize: 12, lineHeight: 17, color: colors.link },
});
