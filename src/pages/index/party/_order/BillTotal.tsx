import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import type { PartyBill } from '#/api/records/party';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';
import { clausesText, marked, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { billCurrency } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { PriceRows } from './PriceRows';
import { RulesDialog } from './RulesDialog';

export const BillTotal = observer(({ bill }: { bill: PartyBill }) => {
  const { party_calculation_rules } = useLang('party');
  const { sett_pay_hava_discount, sett_zolvea_pay_madal_total } = useLang('settlement');
  const [isTellingRules, setIsTellingRules] = useState(false);
  const { payment, discountFee } = bill;
  const currency = billCurrency(bill, bill.city_code);
  const price = (amount: Amount) => money(amount, currency, 'cents');
  const total = clausesText(
    discountFee !== 0 && together(sett_pay_hava_discount, price(discountFee)),
    together(sett_zolvea_pay_madal_total, marked('price', price(payment))),
  );
  return (
    <View style={styles.block}>
      <PriceRows bill={bill} />
      <Text style={styles.total}>
        <MarkedText text={total} marks={{ price: { style: textStyles.title } }} />
      </Text>
      <Tappable
        role="link"
        hitSlop={12}
        style={styles.rules}
        onPress={() => setIsTellingRules(true)}
      >
        <Text style={styles.link}>{party_calculation_rules}</Text>
      </Tappable>
      {isTellingRules && <RulesDialog onClose={() => setIsTellingRules(false)} />}
    </View>
  );
});

const styles = createStyles({
  block: { gap: 10 },
  // iPhones make a line as high as its first part, and would cut off the price.
  total: { ...type.text, lineHeight: type.title.lineHeight, textAlign: 'right' },
  rules: { alignSelf: 'flex-end' },
  link: { ...type.note, color: colors.link },
});
