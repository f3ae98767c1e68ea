import { getOrderDetail, getOrderRefundCause } from '#/api/order';
import type { RefundCauseRecord } from '#/api/records/refund';
import { Answered } from '#/components/Answered';
import type { RouteParams } from '#/config/routes';
import { Blocks } from '#/kit/Blocks';
import { Page } from '#/pages/Page';
import { recordOf, text } from '#/utils/shape';
import { drinksOrder } from '../_refund/drinksOrder';
import { RefundFeedback } from './_parts/RefundFeedback';
import { RefundProductList } from './_parts/RefundProductList';
import { RefundReason } from './_parts/RefundReason';
import { RefundStateHeader } from './_parts/RefundStateHeader';

/** State of a refund for drinks. */
export default class RefundCausePage extends Page<RouteParams['/pages/code/refund_cause/index']> {
  static override settings = { disableScroll: true, backgroundColor: '#F6F6F6' };

  readonly refund = this.answerTo(
    () => getOrderRefundCause(this.params.orderNo ?? ''),
    recordOf<RefundCauseRecord>({
      payment: text,
      refundOrderItemList: [{ name: '', quantity: 0 }],
      reasonTags: '',
      reason: '',
      refundImages: [{ imageUrl: '' }],
    }),
  );

  /** For the rows of the price and the ways by which it was paid. The page can do without. */
  private readonly order = this.answerTo(
    () => getOrderDetail(this.params.orderNo ?? ''),
    drinksOrder,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_detail_title);
    void this.refund.load();
    void this.order.load();
    this.onReconnect(() => {
      if (this.order.hasFailed) void this.order.reload();
    });
  }

  render() {
    return (
      <Answered answer={this.refund}>
        {(refund) => (
          <Blocks>
            <RefundStateHeader status={refund.status} />
            <RefundFeedback reason={refund.refusedReason} date={refund.updatedAt} />
            <RefundProductList refund={refund} order={this.order} />
            <RefundReason refund={refund} />
          </Blocks>
        )}
      </Answered>
    );
  }
}
