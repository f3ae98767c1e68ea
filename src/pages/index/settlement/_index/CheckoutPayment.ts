import { action, observable, when } from 'mobx';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { askAgainIfBusy } from '#/api/client';
import { getOrderDetail } from '#/api/order';
import { asMember } from '#/components/login/asMember';
import { offerToPay, payableUntil } from '#/components/payment/unpaidOrder';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { setIdIn } from '#/rules/bag/keys';
import { patience } from '#/store/lostOrder';
import { type OpenOrder, openOrders } from '#/store/openOrders';
import { standingIn, standingOf } from '#/store/orderStanding';
import { type PaymentEnd, pay } from '#/store/payment/cashier';
import { PaymentId } from '#/store/payment/methods';
import { ifUnpaid, settle } from '#/store/settleOrders';
import { checkoutTexts } from '#/texts/checkout';
import { debounce, soon } from '#/utils/asyncUtil';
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

/** If the customer may have paid, they read that their orders show it. */
const unpaidBy = (end: PaymentEnd) =>
  end === 'cancelled' ? 'declined' : end === 'unknown' ? 'told' : 'failed';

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

  /** Earlier orders may contain the same goods, or hold coupons, a balance or limits. */
  async checkEarlierOrders() {
    const { outcome } = this;
    const { checkout, tea, mall, sticker } = this.parts;
    if (!(await openOrders.all()).length) return;
    await Promise.all([when(() => mall.isPriced && !sticker.isAwaited), tea.couponsChecked]);
    await checkout.comingIntoView();
    for (const order of await inTurn(openOrders.find)) {
      if (this.isUnderWay) return;
      const isKept = !(await this.order.isInTheWay(order));
      const standing = await inTurn(() => settle(order, { isKept }));
      if (isKept) continue;
      const isFreed = standing === 'over' && ifUnpaid(order) === 'free';
      if (isFreed) void this.renewHeld(order);
      if (standing !== 'unpaid' || ifUnpaid(order) !== 'ask') continue;
      // In a flash sale the customer queues instead of ordering, and is in a hurry.
      if (this.isUnderWay || !checkout.isInView() || checkout.seckillNo !== undefined) return;
      void offerToPay(checkoutTexts.leftUnpaid, {
        onPay: () => {
          outcome.freezeItems();
          void outcome.showUnpaid(order, true);
        },
        onCancel: () => void this.cancelAndRefund(order),
      });
      return;
    }
  }

  /** Loads again what an order has held that is cancelled now. */
  private async renewHeld({ ordered }: OpenOrder) {
    const { checkout, tea, mall, means } = this.parts;
    // Sets may have the reduced price again.
    if (ordered.some(({ uniqueId }) => setIdIn(uniqueId))) await checkout.renewPrices?.();
    tea.checkCoupons();
    mall.retry();
    await means.getZolveaWallet(false);
  }

  /**
   * Says until when an order can be paid whose payment couldn't begin on a bad line. The customer
   * may have left the checkout by then.
   */
  private remindToPay = async (order: OpenOrder) => {
    const { outcome } = this;
    const { checkout } = this.parts;
    const { customerId } = checkout.stores.user;
    const asking = askAgainIfBusy(() => getOrderDetail(order.orderNo));
    const answer = await soon(asking, undefined, patience);
    // The customer may have begun to pay it meanwhile.
    const last = await inTurn(() => openOrders.now(order));
    if (last?.payments !== order.payments || !isStill(customerId)) return;
    const standing = answer && standingIn(answer);
    if (standing === 'paid') return outcome.onFoundPaid(order);
    if (standing === 'over') return tell(checkoutTexts.notOrdered, 3000);
    await openOrders.report('told', order);
    // At the checkout, the same payment goes on.
    void offerToPay(payableUntil(answer?.data), {
      onPay: () => {
        if (checkout.isInView()) this.goOn();
        else void outcome.openOrders();
      },
      onCancel: () => void this.cancelAndRefund(order),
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
    // Unwanted orders are cancelled before the next menu (`settleOrders`).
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

  private async payFor(order: OpenOrder): Promise<void> {
    const { outcome, texts } = this;
    const { checkout, tea, means } = this.parts;
    const { choice } = means;
    if (!choice) return tell(texts.common_pay_error);
    // The department store sells in yuan, also to customers who have no shop yet.
    const currency = tea.items.length
      ? Number(checkout.stores.shoppingBagStore.shop.currency)
      : 'CNY';
    outcome.freezeItems();
    const end = await pay(
      {
        orderNo: order.orderNo,
        orderId: order.orderId,
        price: { amount: means.orderPayment, currency },
        lookUp: () => standingOf(order),
        expires: true,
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
      if (!checkout.isInView()) await openOrders.report(unpaidBy(end), order);
      return outcome.showUnpaid(order, end === 'putOff');
    }

    outcome.freezeItems(false);
    await openOrders.report(unpaidBy(end), order);
    if (choice.selectWallet) {
      // Cancelling returns what the balance has paid, so that it can be used again.
      const standing = await this.order.cancelUnpaid();
      if (end === 'unanswered' && !standing) tell(checkoutTexts.payUnknown, 3000);
    } else if (end === 'unanswered') return this.remindToPay(order);
    await means.getZolveaWallet(false);
  }

  /** Cancels the order, so that its coupons and what the gift cards have paid can be used again. */
  private async cancelAndRefund(order: OpenOrder) {
    const { texts } = this;
    this.outcome.freezeItems(false);
    await openOrders.report('declined', order);
    const standing = await waiting(texts.common_loading, this.order.cancelOrder(order));
    if (standing !== 'paid')
      tell(standing === 'over' ? checkoutTexts.partGivenBack : texts.common_network_error, 3000);
    if (standing === 'over') await this.renewHeld(order);
    else await this.parts.means.getZolveaWallet(false);
  }
}
