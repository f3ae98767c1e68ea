import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { type Currency, money } from '#/adapter/money';
import type { Amount, OrderDetail, OrderRecord } from '#/api/records/order';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { waysBack, waysPaid, wholePayment } from '#/rules/orders/waysPaid';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';

interface Props {
  amount: Amount;
  currency: Currency;
  order: OrderDetail;
  /** Needed for orders without drinks. */
  paid?: Pick<OrderRecord, 'packagePayment'>;
}

/** The ways by which a refund goes back. */
export const WaysBack = observer((props: Props) => {
  const { amount, currency, order, paid = order.orderInfo ?? {} } = props;
  const ways = waysBack(amount, waysPaid(wholePayment(order), paid, useLang('code')));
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
