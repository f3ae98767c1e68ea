import { action, computed, observable, observableRef } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { getRefundTag, postOrderRefund } from '#/api/order';
import { SubscribeMessage } from '#/api/subscribeMessage';
import { ImageChooseView } from '#/components/ImageChooseView';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { refundTypeRouter } from '#/store/orderConstants';
import { like, listIn, parse } from '#/utils/shape';
import { Explanation } from '../_refund/Explanation';
import { earlierRefund, picturesOf } from '../_refund/earlierRefund';
import { RefundFormPage } from '../_refund/RefundFormPage';
import { refundGoods } from '../_refund/refundGoods';
import { SubmitButton } from '../_refund/SubmitButton';
import { ReasonChips, ReasonRows } from './_parts/reasons';

/** Of the messenger's notices. */
const refundApplied = 5;
/** Reasons that take longer are not waited for. */
const patience = 3000;

const soundLabel = like<{ labelName: string }>({ labelName: '' });

/** Asks for the money of drinks back, or of goods whose order page has left them. */
export default class RefundApplyPage extends RefundFormPage<
  RouteParams['/pages/code/refund_apply/index']
> {
  protected readonly place = 'src/pages/code/refund_apply/index';
  readonly orderId = this.params.orderId ?? '';
  readonly orderNo = this.params.orderNo ?? '';
  readonly isTea = this.params.pagefrom === refundTypeRouter.ZOLVEA;

  /** As the server names them; empty: it names none. */
  @observableRef private accessor labels: string[] | undefined = this.isTea ? undefined : [];
  @observable accessor refundIndex = -1;

  override componentDidMount() {
    super.componentDidMount();
    if (this.isTea) void this.loadReasons();
    if (this.params.isChange) this.takeOver(this.params.changeStatus ?? '');
  }

  private async loadReasons() {
    const isAwaited = this.awaits('reasons');
    // What the customer has begun to choose from stays.
    const show = action((labels: string[]) => {
      if (isAwaited()) this.labels ??= labels;
    });
    this.after(patience, () => show([]));
    const { code, data } = await getRefundTag(this.params.isTake === 'true' ? 2 : 1);
    const labels = code === 0 ? listIn(data, soundLabel) : undefined;
    show(labels?.map(({ labelName }) => labelName) ?? []);
  }

  /** An earlier application is changed. */
  @action private takeOver(changeStatus: string) {
    const earlier = parse(changeStatus, earlierRefund);
    if (!earlier) return;
    const { refundReason, refundGist } = earlier;
    this.refundIndex = this.refundTag.findLastIndex(({ name }) => name === refundReason);
    this.textAreaValue = String(refundGist ?? '');
    this.imageList = picturesOf(earlier);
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
    this.sendMall(goods, { refundReason: this.reason ?? '' });
    SubscribeMessage.requestSubscribeMessage(refundApplied);
  }

  @action private choose = (index: number) => {
    this.refundIndex = index;
  };

  render() {
    const texts = this.texts('refund');
    const Reasons = this.isTea ? ReasonChips : ReasonRows;
    const count = this.isTea ? 3 : 6;
    return (
      <LoginWrapper>
        <ScrollView
          automaticallyAdjustKeyboardInsets
          keyboardShouldPersistTaps="handled"
          style={styles.page}
          contentContainerStyle={styles.content}
        >
          <View>
            <Text role="heading" style={styles.heading}>
              {texts.refund_cause}
            </Text>
            <Reasons reasons={this.refundTag} chosen={this.refundIndex} onChoose={this.choose} />
          </View>
          <Explanation
            label={texts.refund_explain}
            hint={texts.refund_supplement_reson}
            value={this.textAreaValue}
            onChange={this.write}
          />
          <View>
            <Text style={styles.heading}>
              {LangStore.template(texts.refund_up_tips, { count })}
            </Text>
            <ImageChooseView max={count} onImgsChoose={this.choosePictures} />
          </View>
          <Text style={styles.next}>{texts.refund_next_step}</Text>
        </ScrollView>
        <View style={styles.foot}>
          <SubmitButton isIdle={this.btnDisable} idleOpacity={0.6} onPress={this.submit} />
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1 },
  content: { gap: 20, padding: 16 },
  heading: { marginBottom: 12, fontSize: 13, lineHeight: 18, color: colors.quiet },
  next: { fontSize: 12, lineHeight: 18, color: colors.quiet },
  foot: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 20, backgroundColor: '#fff' },
});
