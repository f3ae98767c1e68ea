import { observableRef, runInAction } from 'mobx';
import { ScrollView } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { getOrderRefundCause } from '#/api/order';
import type { RefundCauseRecord } from '#/api/records/refund';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Page } from '#/pages/Page';
import { like } from '#/utils/shape';
import { RefundFeedback } from './_parts/RefundFeedback';
import { RefundProductList } from './_parts/RefundProductList';
import { RefundReason } from './_parts/RefundReason';
import { RefundStateHeader } from './_parts/RefundStateHeader';

const sound = like<Partial<RefundCauseRecord>>({});

/** Where the refund of an order of drinks has got to. */
export default class RefundCausePage extends Page<RouteParams['/pages/code/refund_cause/index']> {
  static override settings = { disableScroll: true, backgroundColor: '#F6F6F6' };

  readonly orderNo = this.params.orderNo ?? '';
  @observableRef accessor refund: Partial<RefundCauseRecord> | undefined;
  /** The answer that brought no refund. */
  @observableRef private accessor obstacle: ApiResponse | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_detail_title);
    this.onCustomerChange(() => {
      this.refund = undefined;
      void this.load();
    });
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('refund');
    const texts = this.texts('refund');
    try {
      const answer = await waiting(texts.common_loading, getOrderRefundCause(this.orderNo));
      if (!isAwaited()) return;
      const refund = answer.code === 0 ? sound(answer.data) : undefined;
      runInAction(() => {
        this.refund = refund;
        this.obstacle = refund ? undefined : answer;
      });
      if (!refund && !asksForLogin(answer.code)) tell(texts.common_request_error);
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: 'pages/code/refund_cause' });
    }
  };

  render() {
    const { refund, obstacle } = this;
    return (
      <LoginWrapper resMainData={obstacle} onReLoad={this.load}>
        {obstacle && <FailedPage retry={this.load} />}
        {refund && (
          <ScrollView contentContainerStyle={styles.blocks}>
            <RefundStateHeader status={refund.status} />
            <RefundFeedback reason={refund.refusedReason} date={refund.updatedAt} />
            <RefundProductList refund={refund} />
            <RefundReason refund={refund} />
          </ScrollView>
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ blocks: { gap: 8, paddingBottom: 34 } });
