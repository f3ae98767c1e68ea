import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { Answered } from '#/components/Answered';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { listText, quantityText, together } from '#/lang/phrases';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import type { DrinksOrder } from '#/pages/code/_refund/drinksOrder';
import { WaysBack } from '#/pages/code/_refund/WaysBack';
import { currencyOf, pieceCount } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { minus } from '#/utils/decimalMath';
import { number } from '#/utils/shape';

const amountOf = ({ orderInfo, drawn = 0 }: DrinksOrder) => minus(orderInfo.payment, drawn);

/** What a refund of drinks includes. The form can be sent without knowing it. */
export const WholeRefund = observer(({ order: answer }: { order: Answer<DrinksOrder> }) => {
  const texts = useLang('code');
  const { data } = answer;
  const order = data?.orderInfo;
  const isPriced = number(order?.payment) !== undefined;
  const count = order && pieceCount(order);
  return (
    <Block
      title={order && orderTexts[order.orderType === 'both' ? 'refundDrinks' : 'refundWhole']}
      tip={count ? LangStore.template(orderTexts.itemCount, { count }) : undefined}
      end={
        data &&
        isPriced && (
          <Text style={styles.amount}>
            {money(amountOf(data), currencyOf(data.orderInfo), 'cents')}
          </Text>
        )
      }
    >
      <Answered answer={answer} isPart>
        {(known) => <Details order={known} />}
      </Answered>
      {count !== 1 && (
        <View style={styles.part}>
          <Text style={styles.question}>{orderTexts.refundPart}</Text>
          <CustomerServiceButton>
            <Button kind="second" size="small" text={texts.take_btn_contact_service} />
          </CustomerServiceButton>
        </View>
      )}
    </Block>
  );
});

const Details = observer(({ order }: { order: DrinksOrder }) => {
  const { orderInfo, drawn = 0 } = order;
  const { items, set_items: sets, order_status } = orderInfo;
  const currency = currencyOf(orderInfo);
  const names = [
    ...sets.map(({ set_name, quantity }) => together(set_name, quantityText(quantity))),
    ...items.map(({ name, quantity }) => together(name, quantityText(quantity))),
  ];
  return (
    <>
      <Text style={textStyles.text}>{listText(names)}</Text>
      {drawn > 0 && (
        <LabelValueRow
          leftText={orderTexts.refundDrawnBefore}
          rightText={money(-drawn, currency, 'cents')}
        />
      )}
      <WaysBack amount={amountOf(order)} currency={currency} order={order} />
      {order_status !== 'TRADE_CLOSED' && (
        <Text style={textStyles.note}>{orderTexts.refundEndsOrder}</Text>
      )}
    </>
  );
});

const styles = createStyles({
  amount: type.heading,
  part: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  question: { ...type.text, flexGrow: 1, flexShrink: 1 },
});
