import { action } from 'mobx';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import {
  type SeckillCardOrder,
  SeckillOrderStatus,
  SeckillProductType,
} from '#/api/records/seckill';
import type { Timed } from '#/api/seckill';
import { Answered } from '#/components/Answered';
import { CardFace } from '#/components/giftCard/CardFace';
import { sparing } from '#/components/seckill/sparing';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Bar } from '#/kit/SkeletonBars';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { seckillTexts } from '#/texts/seckill';
import { CardValue } from '../_won/CardValue';
import { PayWonOrder } from '../_won/PayWonOrder';
import { TimeToPay } from '../_won/TimeToPay';
import { WayOn } from '../_won/WayOn';
import { askWonOrder, endOf, statusOf, type Told } from '../_won/wonOrder';

type CardOrder = Timed<SeckillCardOrder> & Told;

const { SUCCESS, WAIT_PAY, FAIL } = SeckillOrderStatus;

/** The payment page for a gift card from a flash sale. */
export default class SeckillSettlementPage extends Page<
  RouteParams['/pages/seckill/settlement/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly orderNo = this.params.seckillOrderNo ?? '';
  private readonly order = this.answerTo(
    sparing(() => askWonOrder(this.orderNo, ({ giftCardOrder }) => giftCardOrder)),
  );

  override componentDidMount() {
    this.setTitle(() => seckillTexts.payTitle);
  }

  /** The order may have been paid in another window. */
  override componentDidShow() {
    void this.order.load();
  }

  private refresh = () => void this.order.load();

  /**
   * Ends the time to pay by the phone's clock. The server is asked shortly after, because the order
   * may have been paid in another window.
   */
  @action private endTime(order: CardOrder) {
    this.order.data = { ...order, orderWaitTime: 0, orderClientType: FAIL };
    this.after(1000, this.refresh);
  }

  private renderTip(order: CardOrder) {
    const status = statusOf(order);
    if (status === WAIT_PAY) {
      return (
        <TimeToPay
          text={seckillTexts.payWithin}
          order={order}
          onEnd={() => this.endTime(order)}
          style={styles.tip}
        />
      );
    }
    return (
      <Text role="status" style={[styles.tip, status !== SUCCESS && styles.over]}>
        {endOf(order)}
      </Text>
    );
  }

  private renderWay(order: CardOrder) {
    const { payment, items, activityNo } = order;
    const amount = (payment || items[0]?.saleFee) ?? '';
    const won = { orderNo: this.orderNo, productType: SeckillProductType.giftCard, amount };
    const status = statusOf(order);
    if (status === FAIL && !order.orderWaitTime) {
      return <Button disabled text={seckillTexts.payLate} />;
    }
    if (status !== WAIT_PAY) {
      return <WayOn order={won} isPaid={status === SUCCESS} activityNo={activityNo} />;
    }
    const text = LangStore.template(seckillTexts.payAmount, {
      amount: money(amount, 'CNY'),
    });
    return (
      <PayWonOrder order={won} onEnd={this.refresh}>
        {(choose) => <Button text={text} onPress={choose} />}
      </PayWonOrder>
    );
  }

  private content = (order: CardOrder) => {
    const [card] = order.items;
    return (
      <>
        {this.renderTip(order)}
        <View style={styles.page}>
          <Blocks>
            <Block style={styles.card}>
              <CardFace src={card?.productUrl} style={styles.face} />
              <View style={styles.row}>
                <Text style={styles.label}>{seckillTexts.cardName}</Text>
                <Text style={styles.value}>{card?.name}</Text>
              </View>
              <View style={styles.row}>
                <Text style={styles.label}>{seckillTexts.cardAmount}</Text>
                <Text style={styles.value}>
                  <CardValue {...card} />
                </Text>
              </View>
            </Block>
          </Blocks>
        </View>
        <Foot>{this.renderWay(order)}</Foot>
      </>
    );
  };

  render() {
    return (
      <Answered answer={this.order} skeleton={<SeckillSettlementSkeleton />}>
        {this.content}
      </Answered>
    );
  }
}

const SeckillSettlementSkeleton = () => (
  <Block style={styles.card}>
    <CardFace style={styles.face} />
    <Bar width={300} />
    <Bar width={240} />
  </Block>
);

const styles = createStyles({
  page: { flex: 1 },
  tip: {
    ...type.label,
    paddingVertical: 10,
    paddingHorizontal: 16,
    textAlign: 'center',
    backgroundColor: colors.hint,
  },
  over: { color: colors.red, backgroundColor: '#FEF6F5' },
  card: { gap: 14, paddingVertical: 20 },
  face: { marginBottom: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  label: type.text,
  value: { ...type.label, flexShrink: 1, textAlign: 'right' },
});
