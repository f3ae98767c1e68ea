import { getOrderRefundCause } from '#/api/refund';
import { Answered } from '#/components/Answered';
import type { RouteParams } from '#/config/routes';
import { Blocks } from '#/kit/Blocks';
import { Page } from '#/pages/Page';
import { RefundFeedback } from './_parts/RefundFeedback';
import { RefundProductList } from './_parts/RefundProductList';
import { RefundReason } from './_parts/RefundReason';
import { RefundStateHeader } from './_parts/RefundStateHeader';

/** State of a refund for drinks. */
export default class RefundCausePage extends Page<RouteParams['/pages/code/refund_cause/index']> {
  static override settings = { disableScroll: true, backgroundColor: '#F6F6F6' };

  private readonly orderNo = this.params.orderNo ?? '';
  readonly refund = this.answerTo(() => getOrderRefundCause(this.orderNo));

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_detail_title);
    void this.refund.load();
  }

  render() {
    return (
      <Answered answer={this.refund}>
        {(refund) => (
          <Blocks>
            <RefundStateHeader status={refund.status} />
            <RefundFeedback reason={refund.refusedReason} date={refund.updatedAt} />
            <RefundProductList refund={refund} orderNo={this.orderNo} />
            <RefundReason refund={refund} />
          </Blocks>
        )}
      </Answered>
    );
  }
}
