import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { setClipboardData } from '#/adapter/systemUtil';
import { getMallRefundDetail, postMallCancelRefund } from '#/api/order';
import type { MallRefundDetail, MallRefundItem } from '#/api/records/refund';
import { Answered } from '#/components/Answered';
import { GoodsItem } from '#/components/GoodsItem';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { buttonId, orderButton, refundTypeRouter } from '#/store/orderConstants';
import { money } from '#/utils/money';
import { like, listIn } from '#/utils/shape';
import { LabelValueRow } from '../_order/LabelValueRow';
import { OrderButton } from '../_order/OrderButton';
import { leaveRefundGoods, refundGoods } from '../_refund/refundGoods';
import { MallRefundDetailSkeleton } from './_parts/MallRefundDetailSkeleton';
import { MallRefundStatusHeader } from './_parts/MallRefundStatusHeader';

const soundRefund = like<MallRefundDetail>({ refundOrderNo: '' });
const soundItem = like<MallRefundItem>({ itemNo: '' });

/** Time to read that it is withdrawn. */
const farewell = 1000;

/** The goods were sent, or have arrived. */
const isOnItsWay = ({ orderStatus = 0 }: MallRefundDetail) => [40, 50, 60].includes(orderStatus);

/** One of the goods of an order, on its way back to money. */
export default class RefundDetailPage extends Page<RouteParams['/pages/code/refund_detail/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly refund = this.answerTo(
    () => getMallRefundDetail({ refundOrderNo: this.params.refundOrderNo ?? '' }),
    (sent) => this.ofOpenedGoods(soundRefund(sent)),
  );
  private isWithdrawing = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_detail_title);
  }

  override componentDidShow() {
    void this.refund.load();
  }

  /** Of several goods the customer sees the one whose refund they opened. */
  private ofOpenedGoods(refund: MallRefundDetail | undefined): MallRefundDetail | undefined {
    if (!refund) return undefined;
    const items = listIn(refund.refundOrderRequestItemDTOS, soundItem) ?? [];
    const opened = refundGoods()?.goods[0]?.itemNo;
    const isKnown = items.some(({ itemNo }) => itemNo === opened);
    return {
      ...refund,
      refundOrderRequestItemDTOS: isKnown ? items.filter(({ itemNo }) => itemNo === opened) : items,
    };
  }

  /** The refund's goods, as the application reads them. */
  private leaveGoods(refund: MallRefundDetail, refundOrderNo: string) {
    const goods = refund.refundOrderRequestItemDTOS.map((item) => ({
      id: item.orderItemId,
      itemNo: item.itemNo,
      itemName: item.itemName,
      itemAttribute: item.itemAttribute,
      thumbnail: item.thumbnail,
      itemCount: item.itemCount,
      payFee: item.salePrice,
    }));
    leaveRefundGoods({ refundOrderNo, goods });
  }

  private changeRefund(refund: MallRefundDetail) {
    const { refundOrderNo, refundType, refundReason, refundGist, refundReasonImgPaths } = refund;
    const sent = refundType === 1 ? 1 : 3;
    this.leaveGoods(refund, refundOrderNo);
    Navigator.to(
      url(routes.refundApplyMall, {
        pagefrom: refundTypeRouter.SHOPPING_MALL,
        refundType,
        isChange: true,
        goodStateN: isOnItsWay(refund) ? sent : 2,
        changeStatus: JSON.stringify({ refundReason, refundReasonImgPaths, refundGist }),
      }),
    );
  }

  private refundAgain(refund: MallRefundDetail) {
    const { outTransactionId: orderNo } = refund;
    this.leaveGoods(refund, orderNo);
    if (isOnItsWay(refund)) return Navigator.to(url(routes.refundType, { orderNo, isAgain: true }));
    Navigator.to(
      url(routes.refundApplyMall, {
        pagefrom: refundTypeRouter.SHOPPING_MALL,
        refundType: 2,
        isAgain: true,
        goodStateN: 2,
      }),
    );
  }

  private async withdraw({ refundOrderNo }: MallRefundDetail) {
    if (this.isWithdrawing) return;
    this.isWithdrawing = true;
    const texts = this.texts('refund');
    const { code, msg } = await waiting(texts.common_loading, postMallCancelRefund(refundOrderNo));
    if (code !== 0) {
      this.isWithdrawing = false;
      tell(msg || texts.refund_cancel_fail);
      // It may be withdrawn, and only the answer was lost.
      return this.refund.load();
    }
    tell(texts.refund_cancel_success, 2000);
    this.after(farewell, this.goBack);
  }

  onHeaderHandle = (id: string) => {
    const refund = this.refund.data;
    if (!refund) return;
    const { refundOrderNo } = refund;
    if (id === buttonId.WRITE_LOGISTICS)
      Navigator.to(url(routes.logisticsWrite, { refundOrderNo }));
    if (id === buttonId.CHANGE_REFUND) this.changeRefund(refund);
    if (id === buttonId.CANCEL_REFUND) void this.withdraw(refund);
    if (id === buttonId.APPLY_REFUND_AGAIN) this.refundAgain(refund);
  };

  private async copy(data: string, told?: string) {
    await setClipboardData({ data });
    tell(told);
  }

  private address({ refundAddress, consignee, consigneePhone }: MallRefundDetail) {
    const texts = this.texts('refund');
    if (!refundAddress) return null;
    const copy = () => this.copy(refundAddress, texts.refund_success_address_copy);
    return (
      <View style={styles.block}>
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            {texts.refund_address_title}
          </Text>
          <Tappable hitSlop={12} onPress={copy}>
            <Text style={styles.link}>{texts.refund_address_copy}</Text>
          </Tappable>
        </View>
        <LabelValueRow
          leftText={texts.refund_addres_addressee}
          rightText={[consignee, consigneePhone].filter(Boolean).join(' ')}
        />
        <LabelValueRow leftText={texts.refund_address} rightText={refundAddress} />
      </View>
    );
  }

  private body = (refund: MallRefundDetail) => {
    const texts = this.texts('refund');
    const { refundOrderNo, refundFee, confirmTime, refundReason } = refund;
    const copied = this.texts('code').take_toast_order_copy;
    return (
      <ScrollView contentContainerStyle={styles.blocks}>
        <MallRefundStatusHeader order={refund} onHeaderHandle={this.onHeaderHandle} />
        {this.address(refund)}
        <View style={styles.block}>
          <Text role="heading" style={styles.title}>
            {texts.refund_info}
          </Text>
          {refund.refundOrderRequestItemDTOS.map((item) => (
            <GoodsItem
              key={item.orderItemId}
              image={item.thumbnail}
              name={item.itemName}
              desc={item.itemAttribute}
              currency="CNY"
              price={item.salePrice}
              quantity={item.itemCount}
            />
          ))}
        </View>
        <View style={styles.block}>
          <LabelValueRow
            leftText={texts.refund_order_price}
            rightText={money(refundFee, 'CNY')}
            rightColor={colors.ink}
          />
          <LabelValueRow
            leftText={texts.refund_order_no}
            renderRight={
              <View style={styles.number}>
                <Text selectable style={styles.numberText}>
                  {refundOrderNo}
                </Text>
                <OrderButton
                  {...orderButton.copy}
                  height={44}
                  fontSize={22}
                  color={colors.text}
                  onClick={() => void this.copy(refundOrderNo, copied)}
                />
              </View>
            }
          />
          <LabelValueRow leftText={texts.history_order_time} rightText={confirmTime} />
          <LabelValueRow leftText={texts.refund_cause} rightText={refundReason} />
        </View>
      </ScrollView>
    );
  };

  render() {
    return (
      <Answered answer={this.refund} skeleton={<MallRefundDetailSkeleton />}>
        {this.body}
      </Answered>
    );
  }
}

const styles = createStyles({
  blocks: { gap: 8, paddingBottom: 34 },
  block: { paddingHorizontal: 16, paddingVertical: 12, backgroundColor: '#fff' },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: 16, marginBottom: 4 },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: colors.ink },
  link: { fontSize: 13, lineHeight: 21, color: colors.gold },
  number: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  numberText: { fontSize: 13, color: '#5D5D5D' },
});
