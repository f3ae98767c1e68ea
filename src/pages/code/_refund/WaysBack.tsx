import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { type Currency, money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { waysBack, waysPaid, wholePayment } from '#/rules/orders/waysPaid';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import type { DrinksOrder } from './drinksOrder';

interface Props {
  amount: Amount;
  currency: Currency;
  order: DrinksOrder;
}

/** The ways by which a refund for drinks goes back: those by which the order was paid. */
export const WaysBack = observer(({ amount, currency, order }: Props) => {
  const ways = waysBack(amount, waysPaid(wholePayment(order), order.orderInfo, useLang('code')));
  if (!ways.length) return null;
  return (
    <View style={styles.ways}>
      <CardLine />
      <View>
        <Text style={textStyles.note}>{orderTexts.refundWays}</Text>
        {ways.map((way) => (
          <LabelValueRow
            key={way.name}
            leftText={way.name}
            rightText={money(way.amount, currency, 'cents')}
          />
        ))}
      </View>
    </View>
  );
});

const styles = createStyles({ ways: { marginTop: 4, gap: 12 } });
