import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { getRefundTag, postOrderRefund } from '#/api/refund';
import { SubscribeMessage } from '#/api/subscribeMessage';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Block } from '#/kit/Block';
import { refundTypeRouter } from '#/store/orderConstants';
import { soon } from '#/utils/asyncUtil';
import { askWithDraw } from '../_refund/drinksOrder';
import { RefundFormPage } from '../_refund/RefundFormPage';
import { refundGoods } from '../_refund/refundGoods';
import { ReasonChips, ReasonRows } from './_parts/reasons';
import { WholeRefund } from './_parts/WholeRefund';

/** Id of refund notices in `requestSubscribeMessage`. */
const refundApplied = 5;
/** Milliseconds to wait for the server's reasons; after that the app uses its own. */
const reasonsTimeout = 3000;

/** Refund form for drinks, and for goods that the order page has passed. */
export default class RefundApplyPage extends RefundFormPage<
  RouteParams['/pages/code/refund_apply/index']
> {
  protected readonly place = 'src/pages/code/refund_apply/index';
  readonly orderId = this.params.orderId ?? '';
  readonly orderNo = this.params.orderNo ?? '';
  readonly isTea = this.params.pagefrom === refundTypeRouter.ZOLVEA;
  private readonly order = this.answerTo(() => askWithDraw(this.orderNo));

  /** Reasons from the server. Undefined while they load, empty if there are none. */
  @observableRef private accessor labels: string[] | undefined = this.isTea ? undefined : [];
  @observable accessor refundIndex = -1;

  override componentDidMount() {
    super.componentDidMount();
    if (this.isTea) {
      void this.order.load();
      void this.loadReasons();
    }
    this.chooseEarlier();
  }

  private chooseEarlier() {
    const reason = this.earlier?.refundReason;
    this.choose(this.refundTag.findLastIndex(({ name }) => name === reason));
  }

  private async loadReasons() {
    const asked = getRefundTag(this.params.isTake === 'true' ? 2 : 1);
    const answer = await soon(asked, undefined, reasonsTimeout);
    const labels = answer?.code === 0 ? answer.data : undefined;
    runInAction(() => {
      this.labels = labels?.map(({ labelName }) => labelName) ?? [];
      this.chooseEarlier();
    });
  }

  @computed get refundTag(): { name: string }[] {
    const texts = this.texts('refund');
    const { labels } = this;
    const own = this.isTea
      ? [
          texts.refund_store_error,
          texts.refund_buy_error,
          texts.refund_must_rfd,
          texts.refund_send_error,
          texts.refund_not_ice,
          texts.refund_not_bag,
        ]
      : [
          texts.refund_mall_untake,
          texts.refund_mall_untime,
          texts.refund_mall_unrecord,
          texts.refund_mall_other,
        ];
    const names = labels?.length ? labels : labels && own;
    return (names ?? []).map((name = '') => ({ name }));
  }

  private get reason() {
    return this.refundTag[this.refundIndex]?.name;
  }

  protected get choices() {
    return { refundReason: this.reason ?? '' };
  }

  @computed get btnDisable() {
    return !this.textAreaValue || !this.reason;
  }

  private submit = () => {
    if (this.btnDisable) return tell(this.texts('refund').refund_toast_cause);
    const send = () => (this.isTea ? this.sendTea() : this.sendGoods());
    void this.user.checkLoginPipeline({ loginCallBack: send });
  };

  private sendTea() {
    const request = {
      order_id: this.orderId,
      reason_tag: [this.reason ?? ''],
      reason: this.textAreaValue,
      image_id: this.imageList.map(({ id }) => id),
    };
    const target = url(routes.refundCause, { type: 'refundCause', orderNo: this.orderNo });
    void this.send(
      () => postOrderRefund(request),
      () => Navigator.redirect(target),
    );
    SubscribeMessage.requestSubscribeMessage(refundApplied);
  }

  private sendGoods() {
    const goods = refundGoods();
    const isMeant = this.params.isChange || !this.orderNo || goods?.refundOrderNo === this.orderNo;
    if (!goods || !isMeant) {
      this.report(new Error(`No goods of order ${this.orderNo}`));
      return tell(this.texts('refund').common_error);
    }
    this.sendMall(goods, this.choices);
    SubscribeMessage.requestSubscribeMessage(refundApplied);
  }

  @action private choose = (index: number) => {
    this.refundIndex = index;
  };

  render() {
    const texts = this.texts('refund');
    const Reasons = this.isTea ? ReasonChips : ReasonRows;
    return this.form({
      children: (
        <>
          {this.isTea && <WholeRefund order={this.order} />}
          <Block title={texts.refund_cause}>
            <Reasons reasons={this.refundTag} chosen={this.refundIndex} onChoose={this.choose} />
          </Block>
        </>
      ),
      answer: this.order,
      hint: texts.refund_supplement_reson,
      mostPictures: this.isTea ? 3 : 6,
      isIncomplete: this.btnDisable,
      submit: this.submit,
    });
  }
}
