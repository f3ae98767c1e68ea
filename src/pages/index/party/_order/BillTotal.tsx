import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import type { PartyBill } from '#/api/records/party';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { billCurrency } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import { PriceRows } from './PriceRows';
import { RulesDialog } from './RulesDialog';

/** What the whole order came to. */
export const BillTotal = observer(({ bill }: { bill: PartyBill }) => {
  const { party_calculation_rules } = useLang('party');
  const { sett_pay_hava_discount, sett_zolvea_pay_madal_total } = useLang('settlement');
  const [isTellingRules, setIsTellingRules] = useState(false);
  const { payment = 0, discountFee = 0 } = bill;
  const currency = billCurrency(bill, bill.city_code);
  const price = money(payment, currency, 'cents');
  const saved = money(discountFee, currency, 'cents');
  return (
    <View style={styles.block}>
      <PriceRows bill={bill} />
      <View style={styles.total}>
        {discountFee !== 0 && (
          <Text style={textStyles.text}>{together(sett_pay_hava_discount, saved)}</Text>
        )}
        <Text style={textStyles.text}>
          <MarkedText
            text={together(sett_zolvea_pay_madal_total, marked('price', price))}
            marks={{ price: { style: textStyles.title } }}
          />
        </Text>
      </View>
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
  total: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'flex-end',
    columnGap: 12,
  },
  rules: { alignSelf: 'flex-end' },
  link: { ...type.note, color: colors.link },
});
