import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import {
  type SeckillMallOrder,
  SeckillOrderStatus,
  SeckillProductType,
} from '#/api/records/seckill';
import type { Timed } from '#/api/seckill';
import { Answered } from '#/components/Answered';
import { GoodsItem } from '#/components/GoodsItem';
import { sparing } from '#/components/seckill/sparing';
import { TotalLine } from '#/components/TotalLine';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { placeText } from '#/lang/receiver';
import { CopyButton } from '#/pages/code/_order/CopyButton';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { OrderSkeleton } from '#/pages/code/_order/OrderSkeleton';
import { ContactService } from '#/pages/code/mall_order/_parts/MallOrderServiceBar';
import { MallAddressRow } from '#/pages/code/mall_order/_parts/rows';
import { Page } from '#/pages/Page';
import { seckillTexts } from '#/texts/seckill';
import { cancelWonOrder } from '../_won/cancelling';
import { PayWonOrder } from '../_won/PayWonOrder';
import { serviceText } from '../_won/serviceText';
import { TimeToPay } from '../_won/TimeToPay';
import { WayOn } from '../_won/WayOn';
import { askWonOrder, endOf, statusOf, type Told } from '../_won/wonOrder';

type GoodsOrder = Timed<SeckillMallOrder> & Told;

const { SUCCESS, WAIT_PAY } = SeckillOrderStatus;
const tagOfSale = 3;

/** An order of department store goods from a flash sale. */
export default class SeckillMallDetailPage extends Page<
  RouteParams['/pages/seckill/seckill_mall_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly orderNo = this.params.seckillOrderNo ?? '';
  private readonly order = this.answerTo(
    sparing(() => askWonOrder(this.orderNo, ({ mallOrder }) => mallOrder)),
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('code').order_detail_title);
  }

  /** The order may have been paid in another window. */
  override componentDidShow() {
    void this.order.load();
  }

  private refresh = () => void this.order.load();

  private async cancel({ items }: GoodsOrder) {
    const [goods] = items;
    if (!goods) return;
    const isCancelled = await cancelWonOrder(this.orderNo, goods.skuId);
    if (isCancelled && this.isInView) leavePage();
  }

  private renderStatus(order: GoodsOrder) {
    const { take_order_cancel } = this.texts('code');
    const { payment, items, activityNo } = order;
    const amount = (payment || items[0]?.totalFee) ?? '';
    const won = { orderNo: this.orderNo, productType: SeckillProductType.goods, amount };
    const status = statusOf(order);
    if (status !== WAIT_PAY) {
      return (
        <DetailCard style={styles.status}>
          <Text role="heading" style={styles.over}>
            {endOf(order)}
          </Text>
          <WayOn size="medium" order={won} isPaid={status === SUCCESS} activityNo={activityNo} />
        </DetailCard>
      );
    }
    return (
      <DetailCard style={styles.status}>
        <Text role="heading" style={styles.title}>
          <MarkedText
            text={LangStore.template(seckillTexts.toPay, { amount: money(amount, 'CNY', 'cents') })}
            marks={{ amount: { style: styles.amount } }}
          />
        </Text>
        <TimeToPay
          text={seckillTexts.payOrLose}
          order={order}
          onEnd={this.refresh}
          style={styles.time}
        />
        <View style={styles.buttons}>
          <Button
            kind="second"
            size="medium"
            text={take_order_cancel}
            onPress={() => void this.cancel(order)}
          />
          <PayWonOrder asksFirst order={won} onEnd={this.refresh}>
            {(choose) => <Button size="medium" text={seckillTexts.payNow} onPress={choose} />}
          </PayWonOrder>
        </View>
      </DetailCard>
    );
  }

  private renderGoods({ items, orderAddress, payment }: GoodsOrder) {
    const [goods] = items;
    const { price, quantity = 1 } = goods ?? {};
    const total = money(goods?.totalFee || payment, 'CNY', 'cents');
    const { consignee, mobile, address, roomNumber: description } = orderAddress;
    const shipping = Number(orderAddress.deliveryFee);
    return (
      <DetailCard title={this.texts('code').take_zolvea_mall}>
        <View>
          <MallAddressRow
            name={consignee}
            phone={mobile}
            address={placeText({ address, description })}
          />
          <CardLine />
          <GoodsItem
            image={goods?.productUrl}
            name={goods?.name || '***'}
            desc={goods?.label}
            currency="CNY"
            price={Number(price).toFixed(2)}
            quantity={quantity}
            showTag={tagOfSale}
          />
          <CardLine />
          <LabelValueRow leftText={seckillTexts.orderPrice} rightText={total} />
          {shipping > 0 && (
            <LabelValueRow
              leftText={seckillTexts.shipping}
              rightText={LangStore.template(seckillTexts.courier, {
                amount: money(shipping, 'CNY', 'cents'),
              })}
            />
          )}
          {/* An order contains a single kind of goods. */}
          <TotalLine title={seckillTexts.orderSum} amount={total} />
          <CardLine />
          <ContactService sessionFrom={(customer) => serviceText(customer, this.orderNo)} />
        </View>
      </DetailCard>
    );
  }

  private content = (order: GoodsOrder) => {
    return (
      <Blocks>
        {this.renderStatus(order)}
        {this.renderGoods(order)}
        <DetailCard>
          <View>
            <LabelValueRow
              leftText={seckillTexts.orderNo}
              rightText={this.orderNo}
              renderRight={<CopyButton text={this.orderNo} told={seckillTexts.orderNoCopied} />}
            />
            <LabelValueRow
              leftText={this.texts('code').take_foot_place_time}
              rightText={order.orderDate}
            />
          </View>
        </DetailCard>
      </Blocks>
    );
  };

  render() {
    return (
      <Answered answer={this.order} skeleton={<OrderSkeleton />}>
        {this.content}
      </Answered>
    );
  }
}

const styles = createStyles({
  status: { alignItems: 'center', gap: 6, paddingVertical: 20 },
  // Phones may take the height of a line from its first words, and would cut off the amount.
  title: { ...type.heading, lineHeight: type.figure.lineHeight },
  over: { ...type.heading, marginBottom: 8, textAlign: 'center' },
  amount: type.figure,
  time: { ...type.text, textAlign: 'center' },
  buttons: {
    alignSelf: 'stretch',
    marginTop: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 12,
  },
});
