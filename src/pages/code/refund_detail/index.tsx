import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { isTurnedAway, readAs } from '#/api/client';
import type { ReturnShipment } from '#/api/records/logistics';
import type { MallOrderItem } from '#/api/records/order';
import type { MallRefundDetail } from '#/api/records/refund';
import { getMallRefundDetail, postMallCancelRefund } from '#/api/refund';
import { Answered } from '#/components/Answered';
import { asMember } from '#/components/login/asMember';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { buttonId, refundTypeRouter } from '#/store/orderConstants';
import { CopyButton, copy } from '../_order/CopyButton';
import { courierName } from '../_order/couriers';
import { LabelValueRow } from '../_order/LabelValueRow';
import { OrderSkeleton } from '../_order/OrderSkeleton';
import { RefundedGoods } from '../_refund/RefundedGoods';
import { refundGoods } from '../_refund/refundGoods';
import { returnShipments } from '../_refund/returnShipments';
import { MallRefundStatusHeader } from './_parts/MallRefundStatusHeader';

/** Milliseconds to read that the refund was withdrawn. */
const readingTime = 1000;

/** Shipped (40), received (50) or completed (60). */
const isOnItsWay = ({ orderStatus }: MallRefundDetail) => [40, 50, 60].includes(orderStatus);

/** Goods of the refund in the format of an order's goods. */
const goodsOf = ({ refundOrderRequestItemDTOS: items }: MallRefundDetail): MallOrderItem[] =>
  items.map(({ orderItemId, salePrice, ...item }) => ({
    ...item,
    id: orderItemId,
    payFee: salePrice,
  }));

/** If the refund covers several items, only the one that was opened is shown. */
function ofOpenedGoods(refund: MallRefundDetail): MallRefundDetail {
  const { refundOrderRequestItemDTOS: items } = refund;
  const opened = refundGoods()?.goods[0]?.itemNo;
  const found = items.filter(({ itemNo }) => itemNo === opened);
  return found.length ? { ...refund, refundOrderRequestItemDTOS: found } : refund;
}

/** Refund of an item from a department store order. */
export default class RefundDetailPage extends Page<RouteParams['/pages/code/refund_detail/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly refundOrderNo = this.params.refundOrderNo ?? '';
  readonly refund = this.answerTo(() =>
    getMallRefundDetail({ refundOrderNo: this.refundOrderNo }).then(readAs(ofOpenedGoods)),
  );
  /** The parcel in which the customer returns the goods. */
  @observableRef private accessor shipment: ReturnShipment | undefined;
  private isWithdrawing = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_detail_title);
  }

  override componentDidShow() {
    void this.refund.load();
    void returnShipments.of(this.refundOrderNo).then(
      action((shipment) => {
        this.shipment = shipment;
      }),
    );
  }

  private changeRefund(refund: MallRefundDetail) {
    const { refundOrderNo, refundType, refundReason, refundGist, refundReasonImgPaths } = refund;
    const sent = refundType === 1 ? 1 : 3;
    GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo, goods: goodsOf(refund) };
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
    GetRoutePassParamSingleton().mallRefundGoods = {
      refundOrderNo: orderNo,
      goods: goodsOf(refund),
    };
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
      // The refund may have been decided meanwhile, or withdrawn although the response was lost.
      return isTurnedAway(code) ? undefined : this.refund.load();
    }
    tell(texts.refund_cancel_success, 2000);
    this.after(readingTime, this.goBack);
  }

  onHeaderHandle = (id: string) => {
    const refund = this.refund.data;
    if (!refund) return;
    const { refundOrderNo } = refund;
    if (id === buttonId.WRITE_LOGISTICS || id === buttonId.CHANGE_LOGISTICS)
      Navigator.to(url(routes.logisticsWrite, { refundOrderNo }));
    if (id === buttonId.CHANGE_REFUND) this.changeRefund(refund);
    if (id === buttonId.CANCEL_REFUND) void asMember(this.user, () => this.withdraw(refund));
    if (id === buttonId.APPLY_REFUND_AGAIN) this.refundAgain(refund);
  };

  private address(refund: MallRefundDetail) {
    const texts = this.texts('refund');
    const { refundAddress, consignee, consigneePhone } = refund;
    if (!refundAddress) return null;
    return (
      <Block
        title={texts.refund_address_title}
        end={
          <Tappable
            hitSlop={12}
            onPress={() => copy(refundAddress, texts.refund_success_address_copy)}
          >
            <Text style={styles.link}>{texts.refund_address_copy}</Text>
          </Tappable>
        }
      >
        <View>
          <LabelValueRow
            leftText={texts.refund_addres_addressee}
            rightText={[consignee, consigneePhone].filter(Boolean).join(' ')}
          />
          <LabelValueRow leftText={texts.refund_address} rightText={refundAddress} />
        </View>
      </Block>
    );
  }

  private body = (refund: MallRefundDetail) => {
    const texts = this.texts('refund');
    const { refundOrderNo, refundFee, refund_status, confirmTime, refundReason } = refund;
    const { shipment } = this;
    return (
      <Blocks>
        <MallRefundStatusHeader order={refund} onHeaderHandle={this.onHeaderHandle} />
        {this.address(refund)}
        <Block title={texts.refund_info}>
          <RefundedGoods goods={goodsOf(refund)} />
        </Block>
        <Block>
          <View>
            {/* The server may not know the amount until the request is accepted. */}
            {Number(refundFee) > 0 && (
              <LabelValueRow
                leftText={texts.refund_order_price}
                rightText={money(refundFee, 'CNY', 'cents')}
              />
            )}
            <LabelValueRow
              leftText={texts.refund_order_no}
              rightText={refundOrderNo}
              renderRight={<CopyButton text={refundOrderNo} />}
            />
            <LabelValueRow leftText={texts.history_order_time} rightText={confirmTime} />
            <LabelValueRow leftText={texts.refund_cause} rightText={refundReason} />
            {shipment && refund_status !== 'AGREE_REFUND_REQUEST' && (
              <LabelValueRow
                leftText={this.texts('logistics').logistics_no}
                rightText={[courierName(shipment.shippingCompany), shipment.shippingNo].join(' ')}
                renderRight={<CopyButton text={shipment.shippingNo} />}
              />
            )}
          </View>
        </Block>
      </Blocks>
    );
  };

  render() {
    return (
      <Answered answer={this.refund} skeleton={<OrderSkeleton />}>
        {this.body}
      </Answered>
    );
  }
}

const styles = createStyles({ link: { ...type.text, color: colors.link } });
