import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { Amount } from '#/api/records/order';
import { textStyles } from '#/kit/type';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { currencyOf } from '#/rules/orders/priceLines';
import { waysBack, waysPaid, wholePayment } from '#/rules/orders/waysPaid';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { money } from '#/utils/money';
import type { DrinksOrder } from './drinksOrder';

/** The ways by which a refund goes back, with their amounts where these are certain. */
export const WaysBack = observer(({ amount, order }: { amount: Amount; order: DrinksOrder }) => {
  const { orderInfo } = order;
  const ways = waysBack(amount, waysPaid(wholePayment(order), orderInfo, useLang('code')));
  if (!ways.length) return null;
  return (
    <View>
      <Text style={textStyles.note}>{orderTexts.refundWays}</Text>
      {ways.map((way) => (
        <LabelValueRow
          key={way.name}
          leftText={way.name}
          rightText={money(way.amount, currencyOf(orderInfo), 'cents')}
        />
      ))}
    </View>
  );
});
