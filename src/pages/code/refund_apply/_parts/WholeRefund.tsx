import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Answered } from '#/components/Answered';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { listText, quantityText, together } from '#/lang/phrases';
import type { DrinksOrder } from '#/pages/code/_refund/drinksOrder';
import { WaysBack } from '#/pages/code/_refund/WaysBack';
import { currencyOf, pieceCount } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { currencyCode, money } from '#/utils/money';

const yuan = 1;

/** What a refund of drinks includes. The form can be sent without knowing it. */
export const WholeRefund = observer(({ order: answer }: { order: Answer<DrinksOrder> }) => {
  const texts = useLang('code');
  const order = answer.data?.orderInfo;
  const count = order && pieceCount(order);
  return (
    <Block
      title={order && orderTexts[order.orderType === 'M' ? 'refundDrinks' : 'refundWhole']}
      tip={count ? LangStore.template(orderTexts.itemCount, { count }) : undefined}
      end={
        order && (
          <Text style={styles.amount}>{money(order.payment, currencyOf(order), 'sent')}</Text>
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
  const { orderInfo } = order;
  const { items = [], set_items: sets = [], order_status, spell_unique_id, payment } = orderInfo;
  const names = [
    ...sets.map(({ set_name, quantity }) => together(set_name, quantityText(quantity))),
    ...items.map(({ name, quantity }) => together(name, quantityText(quantity))),
  ];
  const isDone = order_status === 'TRADE_CLOSED';
  // Only shops in mainland China issue invoices.
  const mayHaveInvoice = isDone && currencyCode(currencyOf(orderInfo)) === yuan;
  const notes = [
    !isDone && orderTexts.refundEndsOrder,
    mayHaveInvoice && orderTexts.refundVoidsInvoice,
    !!spell_unique_id && orderTexts.refundLessDrawn,
  ].filter((note): note is string => !!note);
  return (
    <>
      <Text style={textStyles.text}>{listText(names)}</Text>
      <WaysBack amount={payment} currency={currencyOf(orderInfo)} order={order} />
      {notes.map((note) => (
        <Text key={note} style={textStyles.note}>
          {note}
        </Text>
      ))}
    </>
  );
});

const styles = createStyles({
  amount: type.heading,
  part: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  question: { ...type.text, flexGrow: 1, flexShrink: 1 },
});
