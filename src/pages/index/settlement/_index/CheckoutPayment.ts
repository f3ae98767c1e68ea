import { action, observable, when } from 'mobx';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import type { Currency } from '#/adapter/money';
import { isStill } from '#/adapter/session';
import { asMember } from '#/components/login/asMember';
import { EarlierOrders } from '#/components/payment/EarlierOrders';
import { openCurrentOrders } from '#/components/payment/paidOrder';
import { orderPage } from '#/components/payment/unpaidOrder';
import { LangStore } from '#/lang/langStore';
import { setIdIn } from '#/rules/bag/keys';
import { afterPayment } from '#/rules/checkout/afterPayment';
import { couponsIn } from '#/rules/checkout/orderForms';
import { getLang } from '#/store/orderConstants';
import { type NumberedOrder, type OpenOrder, openOrders } from '#/store/orders/openOrders';
import { isPayableInList, standingOf } from '#/store/orders/orderStanding';
import { cancelOrder, checkOrder, stepAt, tellEnd } from '#/store/orders/settleOrders';
import { type PaymentEnd, pay, prepay } from '#/store/payment/cashier';
import { isOfMainland } from '#/store/payment/channels';
import type { PaymentChoice } from '#/store/payment/purchase';
import { isSilent, moneyPause } from '#/store/payment/standing';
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

/** A payment that hasn't succeeded, as far as the app knows. */
interface EndedPayment {
  end: Exclude<PaymentEnd, 'paid'>;
  /** The server has refused to begin it. */
  isRefused: boolean;
  choice: PaymentChoice;
  currency: Currency;
}

const unpaidBy = (end: PaymentEnd) =>
  end === 'cancelled' ? 'declined' : end === 'unknown' ? 'interrupted' : 'failed';

/** Leads from the tap on "pay" through the questions and the order to the end of the payment. */
export class CheckoutPayment {
  /** Taps on "pay" do nothing meanwhile. */
  @observable accessor isUnderWay = false;

  readonly outcome: Outcome;
  readonly questions: CheckoutQuestions;
  readonly order: CheckoutOrder;
  private readonly readiness: Readiness;
  /** Number of the order whose payments have all ended here without money. */
  private unpaidNo?: string;

  constructor(private readonly parts: CheckoutParts) {
    const { checkout, tea, mall } = parts;
    this.outcome = new Outcome(checkout, tea, mall);
    this.questions = new CheckoutQuestions(parts, this.outcome);
    this.readiness = new Readiness(checkout, tea, mall, () => this.questions.ask('nearbyShops'));
    this.order = new CheckoutOrder(parts, this.readiness, this.outcome, this.earlier);
  }

  private get texts() {
    return LangStore.getLang(this.parts.checkout.stores.user.lang, 'settlement');
  }

  // When the checkout opens

  /** Earlier orders may contain the same goods, or hold coupons, a balance or limits. */
  async checkEarlierOrders() {
    const { checkout, tea, mall, sticker } = this.parts;
    const earlier = await openOrders.all();
    if (!earlier.length) return;
    await Promise.all([when(() => mall.isPriced && !sticker.isAwaited), tea.couponsChecked]);
    await checkout.comingIntoView();
    await Promise.all(earlier.map((order) => this.checkEarlier(order)));
  }

  private async checkEarlier(last: OpenOrder): Promise<unknown> {
    const { checkout } = this.parts;
    const now = await checkOrder(last);
    // A tap on "pay" settles earlier orders by itself.
    if (!now || this.isUnderWay || !checkout.isInView()) return undefined;
    if (now.look.is === 'unpaid' && !(await this.order.isInTheWay(now))) return undefined;
    const step = stepAt('checkout', now);
    switch (step) {
      case 'leave':
        return undefined;
      case 'tell':
        return tellEnd(now);
      case 'choose':
        return this.chooseAgain(now.order);
      case 'cancel':
        if ((await cancelOrder(now)) !== 'over') return undefined;
        await this.renewHeld(now.order);
        break;
      case 'ask':
        // In a flash sale the customer queues instead of ordering, and is in a hurry.
        if (checkout.seckillNo !== undefined) return undefined;
        if (await this.earlier.ask(now, true)) return undefined;
        break;
      case 'wait':
        await checkout.rest(moneyPause);
        break;
      default:
        step satisfies never;
    }
    return this.checkEarlier(last);
  }

  /** What was chosen for an order that the app has cancelled for this one counts again. */
  private chooseAgain(last: OpenOrder) {
    if (!this.order.isForSame(last)) return;
    const { tea, mall, means } = this.parts;
    const coupons = couponsIn(last.wish);
    tea.chooseAgain(coupons.tea);
    mall.chooseAgain(coupons.mall);
    if (last.beforeCancel?.isPartPaid) means.chooseAgain();
  }

  /** Loads again what an order has held that is cancelled now. */
  private async renewHeld({ ordered }: OpenOrder) {
    const { checkout, tea, mall, means } = this.parts;
    this.outcome.freezeItems(false);
    // Sets may have the reduced price again.
    if (ordered.some(({ uniqueId }) => setIdIn(uniqueId))) await checkout.renewPrices();
    tea.checkCoupons();
    mall.retry();
    await means.getZolveaWallet(false);
  }

  private readonly earlier = new EarlierOrders({
    isFree: () => this.parts.checkout.isInView() && !this.isUnderWay,
    pay: async (now) => {
      if (!this.parts.checkout.isInView()) return false;
      const isSame = await this.order.isWantedAgain(now);
      if (isSame) this.goOn();
      else this.outcome.leaveOut(now.order);
      return isSame;
    },
    setUnderWay: (isUnderWay) => this.setUnderWay(isUnderWay),
    takesPaid: async (order) => {
      const isHere = this.parts.checkout.isInView();
      if (isHere) await this.outcome.onFoundPaid(order);
      return isHere;
    },
    renewHeld: (order) => {
      const isHere = this.parts.checkout.isInView();
      // The customer has answered a question since the last tap on "pay", so the next one counts at once.
      this.onClickPayment = debounce(this.goOn, tapRest);
      if (isHere) void this.renewHeld(order);
      return isHere;
    },
  });

  /**
   * Says until when an order can be paid whose payment couldn't begin on a bad line. The customer
   * may have left the checkout by then.
   */
  private async remindToPay(order: OpenOrder) {
    const told = await openOrders.report('told', order);
    if (told) void this.earlier.follow(told);
  }

  /** Nobody knows whether the order is paid, or the list of orders lacks the ways to pay it. */
  private async leaveInBag(order: OpenOrder) {
    this.outcome.freezeItems(false);
    const left = await openOrders.report('interrupted', order);
    if (left) void this.earlier.follow(left);
    await openCurrentOrders();
  }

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
    void outcome.reportTap();
    if (mall.limits.areaList.length) {
      mall.limits.showAreaTips();
      return false;
    }
    if (!(await readiness.checkPayment())) return false;

    // Another window may have changed the addresses, the bank cards or the coupons, and the menu its prices.
    const areChoicesValid = Promise.all([
      followAddressBook(checkout, tea, mall),
      means.isCardThere(),
      tea.drinksChecked,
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

  private async payFor(order: NumberedOrder): Promise<void> {
    const { outcome, texts } = this;
    const { checkout, tea, means } = this.parts;
    const { choice } = means;
    if (!choice) return tell(texts.common_pay_error);
    // The department store sells in yuan, also to customers who have no shop yet.
    const { shop } = checkout.stores.shoppingBagStore;
    const currency = tea.items.length ? shop.currency : 'CNY';
    const { orderNo, orderId } = order;
    const price = { amount: means.orderPayment, currency };
    let isRefused = false;
    outcome.freezeItems();
    const end = await pay(
      {
        orderNo,
        orderId,
        price,
        shares: async () => {
          const answer = await prepay({ orderNo, price }, choice);
          isRefused = answer.code !== 0 && !isSilent(answer.code);
          return answer;
        },
        lookUp: () => standingOf(order),
        page: orderPage(order),
        isWanted: () => checkout.isInView(),
        unknown: checkoutTexts.payUnknown,
        cancelled: texts.common_pay_cancel,
        onPaid: (isByBalance) => outcome.onPaid(order, isByBalance ? 'Zolvea钱包' : undefined),
      },
      choice,
    );
    if (end === 'paid') return;
    if (end === 'cancelled' && choice.selectWallet) {
      const paysRest = await askForRest(orderNo, checkout);
      if (paysRest) return this.payFor(order);
      if (paysRest === false) {
        outcome.freezeItems(false);
        return this.earlier.cancel(order);
      }
    }
    return this.followUp(order, { end, isRefused, choice, currency });
  }

  /** Does what follows a payment that hasn't succeeded. */
  private async followUp(order: NumberedOrder, payment: EndedPayment): Promise<void> {
    const { outcome } = this;
    const { end, choice } = payment;
    if (end === 'unknown') this.unpaidNo = undefined;
    const isMainland = isOfMainland(choice.method);
    const isHere = this.parts.checkout.isInView();
    const place = isHere ? 'checkout' : this.order.isWanted ? 'leftLate' : 'left';
    const step = afterPayment({ end, isMainland, usesBalance: !!choice.selectWallet }, place);
    switch (step) {
      case 'list':
        return this.leaveInList(order, payment);
      case 'look': {
        const standing = await soon(standingOf(order), undefined);
        if (standing === 'paid') return outcome.onPaid(order);
        if (standing === 'unpaid') return this.leaveInList(order, payment);
        if (!standing) return this.leaveInBag(order);
        outcome.freezeItems(false);
        await openOrders.hear(order, standing);
        return tell(getLang().take_pay_tips_1160, 3000);
      }
      case 'remind':
        outcome.freezeItems(false);
        return this.remindToPay(order);
      case 'keep':
        await openOrders.report(unpaidBy(end), order);
        return outcome.showUnpaid(order);
      case 'retry':
        return this.letRetry(order, payment);
      default:
        step satisfies never;
    }
  }

  private async leaveInList(order: NumberedOrder, { end, currency }: EndedPayment) {
    if (this.parts.tea.items.length > 0 && !isPayableInList(currency))
      return this.leaveInBag(order);
    await openOrders.report(unpaidBy(end), order);
    return this.outcome.showUnpaid(order, end === 'putOff');
  }

  private async letRetry(order: NumberedOrder, { end, isRefused, choice }: EndedPayment) {
    this.outcome.freezeItems(false);
    // The server may let an order be paid only once. Unless money may still come, the next tap makes another.
    const isBarred = isRefused && this.unpaidNo === order.orderNo;
    if (order.payments === 1) this.unpaidNo = order.orderNo;
    await openOrders.report(isBarred ? 'declined' : unpaidBy(end), order);
    if (choice.selectWallet) {
      // Cancelling returns what the balance has paid, so that it can be used again.
      const standing = await this.order.cancelUnpaid();
      if (end === 'unanswered' && !standing) tell(checkoutTexts.payUnknown, 3000);
    } else if (end === 'unanswered') return this.remindToPay(order);
    await this.parts.means.getZolveaWallet(false);
  }
}
