import { action, observable, when } from 'mobx';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { askAgainIfBusy } from '#/api/client';
import { getOrderDetail } from '#/api/order';
import { asMember } from '#/components/login/asMember';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { type MadeOrder, openOrder, patience, standingIn, standingOf } from '#/store/openOrder';
import { pay } from '#/store/payment/cashier';
import { PaymentId } from '#/store/payment/methods';
import { checkoutTexts } from '#/texts/checkout';
import { debounce, soon } from '#/utils/asyncUtil';
import { timeFormat } from '#/utils/timeUtils';
import { askForRest } from './askForRest';
import { CheckoutOrder } from './CheckoutOrder';
import { CheckoutQuestions } from './CheckoutQuestions';
import { followAddressBook } from './followAddressBook';
import { Outcome } from './Outcome';
import type { CheckoutParts } from './parts';
import { Readiness } from './Readiness';

const page = 'src/pages/index/settlement/index';

/** Milliseconds after a tap on "pay" in which further taps are ignored. */
const tapRest = 1500;

/** Leads from the tap on "pay" through the questions and the order to the end of the payment. */
export class CheckoutPayment {
  /** Taps on "pay" do nothing meanwhile. */
  @observable accessor isUnderWay = false;

  readonly outcome: Outcome;
  readonly questions: CheckoutQuestions;
  readonly order: CheckoutOrder;
  private readonly readiness: Readiness;

  constructor(private readonly parts: CheckoutParts) {
    const { checkout, tea, mall } = parts;
    this.outcome = new Outcome(checkout, tea, mall);
    this.questions = new CheckoutQuestions(parts, this.outcome);
    this.readiness = new Readiness(checkout, tea, mall, () => this.questions.ask('nearbyShops'));
    this.order = new CheckoutOrder(parts, this.readiness, this.outcome, this.remindToPay);
  }

  private get texts() {
    return LangStore.getLang(this.parts.checkout.stores.user.lang, 'settlement');
  }

  // When the checkout opens

  /** The phone may have closed the app while the customer was paying in another one. */
  async checkLastOrder() {
    const last = await inTurn(openOrder.find);
    if (!last) return;
    const { isListed, isHolding } = last;
    const standing = await standingOf(last);
    if (standing === 'paid')
      await (isListed ? openOrder.forgetListed(last) : this.outcome.onFoundPaid(last));
    if (standing === 'unpaid' && (isListed || isHolding)) await this.askAboutUnpaid(last);
  }

  /**
   * The order contains what the customer orders again, or holds coupons or a balance. The customer can
   * pay it, or cancel it.
   */
  private async askAboutUnpaid(order: MadeOrder) {
    const { outcome } = this;
    const { checkout, tea, mall, sticker } = this.parts;
    // In a flash sale the customer queues instead of ordering, and is in a hurry.
    if (checkout.seckillNo !== undefined) return;
    await Promise.all([when(() => mall.isPriced && !sticker.isAwaited), tea.couponsChecked]);
    await checkout.comingIntoView();
    if (await this.order.isKeptByNextTap(order)) return;
    const last = await inTurn(openOrder.find);
    if (last?.orderNo !== order.orderNo || (await standingOf(order)) !== 'unpaid') return;
    if (this.isUnderWay || !checkout.isInView()) return;
    this.offerToPay(order, checkoutTexts.leftUnpaid, () => {
      outcome.freezeItems();
      void outcome.showUnpaid(order, true);
    });
  }

  private offerToPay(order: MadeOrder, content: string, onConfirmPress: () => void) {
    void UiFeedback.showModal({
      content,
      confirmText: checkoutTexts.leftPay,
      cancelText: checkoutTexts.partGiveBack,
      onConfirmPress,
      onCancelPress: () => void this.cancelAndRefund(order),
    });
  }

  /**
   * Says until when an order can be paid whose payment couldn't begin on a bad line. The customer
   * may have left the checkout.
   */
  private remindToPay = async (order: MadeOrder) => {
    const { outcome } = this;
    const { checkout } = this.parts;
    const { customerId } = checkout.stores.user;
    const asking = askAgainIfBusy(() => getOrderDetail(order.orderNo));
    const answer = await soon(asking, undefined, patience);
    // The customer may have begun to pay it meanwhile, or ordered something else.
    const last = await inTurn(openOrder.last);
    const isLast = last?.orderNo === order.orderNo && last.retries === order.retries;
    if (!isLast || !isStill(customerId)) return;
    const standing = answer && standingIn(answer);
    if (standing === 'paid') return outcome.onFoundPaid(order);
    if (standing === 'over') return tell(checkoutTexts.notOrdered, 3000);
    await openOrder.change(order, { mayCancel: false });
    const { orderInfo, storeOrderInfo } = answer?.data ?? {};
    const seconds = Number((orderInfo ?? storeOrderInfo)?.cancelCountdown ?? 0);
    const time = timeFormat(Date.now() + seconds * 1000, 'HH:mm');
    const content = seconds
      ? LangStore.template(checkoutTexts.payUntil, { time })
      : checkoutTexts.payWaits;
    // At the checkout, the same payment goes on.
    this.offerToPay(order, content, () => {
      if (checkout.isInView()) this.goOn();
      else void outcome.openOrders();
    });
  };

  // From the tap to the order

  private goOn = () => void asMember(this.parts.checkout.stores.user, () => this.start());

  onClickPayment = debounce(this.goOn, tapRest);

  private async start() {
    if (this.isUnderWay || this.parts.mall.isPricing) return;
    this.setUnderWay(true);
    try {
      await this.orderAndPay();
    } catch (error) {
      this.outcome.freezeItems(false);
      tell(this.texts.common_pay_error);
      void ErrorMonitor.pointScriptError({ error, page });
    }
    this.setUnderWay(false);
  }

  @action private setUnderWay(isUnderWay: boolean) {
    this.isUnderWay = isUnderWay;
  }

  private async orderAndPay() {
    if (!(await this.isReadyToOrder())) return;
    const { checkout } = this.parts;
    const { customerId } = checkout.stores.user;
    const order = await waiting(this.texts.common_paying, this.order.findOrCreate(), {
      lookingUp: checkoutTexts.orderLookedUp,
    });
    if (!order || !isStill(customerId)) return;
    if (checkout.isInView()) return this.payFor(order);
    // Unwanted orders are cancelled before the next menu (`freeLeftOrder`).
    if (this.order.isWanted) await this.remindToPay(order);
  }

  /** Asks and checks everything that must be settled before the order. */
  private async isReadyToOrder() {
    const { outcome, questions, readiness, texts } = this;
    const { checkout, tea, mall, means } = this.parts;
    if (!(await questions.offerPacking())) return false;
    const price = means.orderPayment;
    outcome.reportTap();
    if (mall.limits.areaList.length) {
      mall.limits.showAreaTips();
      return false;
    }
    if (!(await readiness.checkPayment())) return false;

    // Another window may have changed the addresses, the bank cards or the coupons.
    const areChoicesValid = Promise.all([
      followAddressBook(checkout, tea, mall),
      means.isCardThere(),
    ]);
    if ((await waiting(texts.common_paying, areChoicesValid)).includes(false)) return false;
    if (!checkout.isInView()) return false;
    if (tea.zolveaCoupons.length) await waiting(texts.common_paying, tea.couponsChecked);

    // The customer pays only the price that was shown at the tap.
    if (means.orderPayment !== price || !tea.isPriced || !mall.isPriced) return false;
    if (!checkout.isInView()) return false;
    if (await mall.joinQueue()) return false;
    return questions.confirmBalance();
  }

  // The payment

  private async payFor(order: MadeOrder): Promise<void> {
    const { outcome, texts } = this;
    const { checkout, tea, means } = this.parts;
    const { choice } = means;
    if (!choice) return tell(texts.common_pay_error);
    // The department store sells in yuan, also to customers who have no shop yet.
    const currency = tea.items.length
      ? Number(checkout.stores.shoppingBagStore.shop.currency)
      : 'CNY';
    outcome.freezeItems();
    // The next checkout can't show what the balance has already paid of this order.
    if (choice.selectWallet) await this.order.neverPayAgain(order);
    const end = await pay(
      {
        orderNo: order.orderNo,
        orderId: order.orderId,
        price: { amount: means.orderPayment, currency },
        lookUp: () => standingOf(order),
        isWanted: () => checkout.isInView(),
        unknown: checkoutTexts.payUnknown,
        cancelled: texts.common_pay_cancel,
        onPaid: (isByBalance) => outcome.onPaid(order, isByBalance ? 'Zolvea钱包' : undefined),
      },
      choice,
    );
    if (end === 'paid') return;

    if (end === 'cancelled' && choice.selectWallet) {
      const paysRest = await askForRest(order.orderNo, checkout);
      if (paysRest) return this.payFor(order);
      if (paysRest === false) return this.cancelAndRefund(order);
    }

    const { WECHAT, ALIPAY } = PaymentId;
    const isMainlandMethod = choice.method.id === WECHAT || choice.method.id === ALIPAY;
    const isPaidLater =
      end === 'unknown' || end === 'putOff' || (end === 'cancelled' && isMainlandMethod);
    if (isPaidLater) {
      const hasLeft = end !== 'unknown' && !checkout.isInView();
      if (hasLeft && this.order.isWanted) {
        outcome.freezeItems(false);
        return this.remindToPay(order);
      }
      if (hasLeft) await this.order.rememberUnpaid(order, !choice.selectWallet);
      return outcome.showUnpaid(order, end === 'putOff');
    }

    outcome.freezeItems(false);
    await this.order.rememberUnpaid(order, end !== 'cancelled' && !choice.selectWallet);
    if (choice.selectWallet) {
      // Cancelling returns what the balance has paid, so that it can be used again.
      const standing = await this.order.cancelUnpaid();
      if (end === 'unanswered' && !standing) tell(checkoutTexts.payUnknown, 3000);
    } else if (end === 'unanswered') return this.remindToPay(order);
    await means.getZolveaWallet(false);
  }

  /** Cancels the order, so that its coupons and what the gift cards have paid can be used again. */
  private async cancelAndRefund(order: MadeOrder) {
    const { texts } = this;
    const { tea, mall, means } = this.parts;
    this.outcome.freezeItems(false);
    await this.order.rememberUnpaid(order);
    const standing = await waiting(texts.common_loading, this.order.cancelUnpaid());
    if (standing !== 'paid')
      tell(standing === 'over' ? checkoutTexts.partGivenBack : texts.common_network_error, 3000);
    if (standing === 'over') {
      tea.checkCoupons();
      mall.retry();
    }
    await means.getZolveaWallet(false);
  }
}
