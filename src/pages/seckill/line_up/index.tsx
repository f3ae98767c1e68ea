import { action, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, noAnswer } from '#/api/client';
import { ORDER_TYPE } from '#/api/records/seckill';
import { lineUpOrderPolling } from '#/api/seckill';
import { slowAfter } from '#/api/turns';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { tabMemory } from '#/platform/tabMemory';
import { seckillTexts } from '#/texts/seckill';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { backToSale } from '../_won/wonOrder';
import { LineUpCountdown } from './_line_up/LineUpCountdown';
import { MovingQueue } from './_line_up/MovingQueue';

const second = 1000;
const pace = 2 * second;
const usualWait = 32;

const won = 2;
const bought = 3;

const key = 'seckillQueue';
const keptPlace = like<{ traceId: string; until: number }>({ traceId: '', until: 0 });

/**
 * End of the waiting time. It is stored, because after a reload the address still has the original
 * duration.
 */
function endOf(traceId: string, wait: number) {
  const kept = tabMemory.read(key, keptPlace);
  if (kept?.traceId === traceId) return kept.until;
  const until = Date.now() + (wait > 0 ? wait : usualWait) * second;
  tabMemory.write(key, { traceId, until });
  return until;
}

const orderPages: Record<
  string,
  typeof routes.seckillSettlement | typeof routes.seckillMallDetail
> = { 0: routes.seckillSettlement, 1: routes.seckillMallDetail };

/** The queue of a flash sale. The server keeps the customer's place if they leave the page. */
export default class SeckillLineUpPage extends Page<RouteParams['/pages/seckill/line_up/index']> {
  static override settings = { disableScroll: true };

  @observable private accessor hasLost = false;
  /** Response that ended the session. The result can only be requested after a login. */
  @observableRef private accessor sessionEnd: ApiResponse | undefined;
  private readonly place = {
    secKillToken: this.params.secKillToken ?? '',
    traceId: this.params.traceId ?? '',
    skuId: this.params.skuNo ?? '',
    activityNo: this.params.activityNo ?? '',
    productType: Number(this.params.productType),
  };
  /** End of the waiting time in milliseconds, by the phone's clock. */
  private readonly until = endOf(this.place.traceId, Number(this.params.lintUpWaitTime));
  private isAsking = false;
  /** The server has rejected the request, so it isn't repeated. */
  private isRefused = false;
  private hasLeft = false;

  override componentDidMount() {
    this.setTitle(() => {
      return this.hasLost ? seckillTexts.lostTitle : seckillTexts.queueTitle;
    });
    // The place in the queue belongs to the previous customer.
    this.onCustomerChange(() => this.openOrders(ORDER_TYPE.ALL));
    const { secKillToken, traceId, skuId } = this.place;
    if (!secKillToken || !traceId || !skuId) return this.lose();
    this.every(pace, () => void this.ask());
  }

  /** Requests the result right away if the waiting time has passed. */
  override componentDidShow() {
    if (this.sessionEnd) this.askAnew();
    else if (Date.now() > this.until) void this.ask();
  }

  @action private askAnew = () => {
    this.sessionEnd = undefined;
    this.isRefused = false;
    void this.ask();
  };

  @action private lose() {
    this.hasLost = true;
  }

  /**
   * The first response after the waiting time is final, because the server has released the place
   * by then.
   */
  private async ask() {
    if (this.isAsking || this.hasLost || this.hasLeft) return;
    this.isAsking = true;
    const isLast = Date.now() >= this.until;
    const isAnswered = !this.isRefused && (await soon(this.hear(), false, slowAfter));
    this.isAsking = false;
    if (!isLast || this.hasLost || this.hasLeft) return;
    if (isAnswered) this.lose();
    else this.openOrders(ORDER_TYPE.ALL);
  }

  /**
   * Requests the result. A success counts even if it arrives late. Returns whether there was a
   * response.
   */
  private async hear() {
    const answer = await lineUpOrderPolling(this.place);
    const { code, data } = answer;
    if (code !== 0 || !data) {
      this.isRefused = code !== 0 && code !== noAnswer;
      if (asksForLogin(code)) this.endSession(answer);
      return false;
    }
    if (data.isCheck === won) this.openOrder(data.seckillOrderNo);
    if (data.isCheck === bought) void this.tellBought();
    return true;
  }

  @action private endSession(answer: ApiResponse) {
    this.sessionEnd = answer;
  }

  /** Tells the customer that they have already bought the product, usually in another window. */
  private async tellBought() {
    if (this.hasLeft || !this.isInView) return;
    this.hasLeft = true;
    const { common_tips, common_know } = this.texts('seckill');
    await askModal({
      title: common_tips,
      content: seckillTexts.bought,
      showCancel: false,
      confirmText: common_know,
    });
    if (this.isInView) leavePage();
  }

  private openOrder(seckillOrderNo = '') {
    const page = orderPages[this.params.productType ?? ''];
    if (page && seckillOrderNo) this.leaveFor(url(page, { seckillOrderNo }));
    else this.openOrders(ORDER_TYPE.WAIT_PAY);
  }

  /** Opens the orders, where the customer can see the outcome. */
  private openOrders(tabIndex: number) {
    const { activityNo } = this.params;
    this.leaveFor(url(routes.seckillHome, { activityNo, tabType: 'orders', tabIndex }));
  }

  private leaveFor(address: string) {
    if (this.hasLeft || !this.isInView) return;
    this.hasLeft = true;
    Navigator.redirect(address);
  }

  private renderLoss() {
    return (
      <View style={styles.page}>
        <Icon src="/img/seckill/line_up_fail.png" style={styles.picture} />
        <Text role="heading" style={styles.text}>
          {seckillTexts.lost}
        </Text>
        <Button
          text={seckillTexts.toSale}
          size="medium"
          style={styles.button}
          onPress={() => backToSale(this.params.activityNo)}
        />
      </View>
    );
  }

  render() {
    if (this.hasLost) return this.renderLoss();
    return (
      <LoginWrapper resMainData={this.sessionEnd} onReLoad={this.askAnew}>
        <View style={styles.page}>
          <MovingQueue />
          <Text style={styles.text}>{seckillTexts.queueText}</Text>
          <LineUpCountdown until={this.until} />
          <Text style={styles.hint}>{seckillTexts.queueHint}</Text>
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', paddingTop: 64, gap: 16 },
  picture: { width: 240, height: 200 },
  text: { ...type.item, marginTop: 12, paddingHorizontal: 32, textAlign: 'center' },
  hint: { ...type.text, paddingHorizontal: 32, textAlign: 'center' },
  button: { minWidth: 180, marginTop: 12 },
});
