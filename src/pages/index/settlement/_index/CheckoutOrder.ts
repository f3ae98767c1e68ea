import { askModal, tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isLost } from '#/api/client';
import { postCreateOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import { actions } from '#/api/turns';
import type { EarlierOrders } from '#/components/payment/EarlierOrders';
import { openCurrentOrders } from '#/components/payment/paidOrder';
import { feedbackState, longWait } from '#/framework/feedbackState';
import { restOrReconnect } from '#/framework/reconnect';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { type Units, withoutIds, withoutUnits } from '#/rules/bag/changes';
import { setIdIn } from '#/rules/bag/keys';
import { unitsOf } from '#/rules/bag/prices';
import type { AskedOrder } from '#/rules/checkout/askedOrder';
import type { OrderStanding } from '#/rules/checkout/nextStep';
import {
  combinedOrder,
  couponsIn,
  getMallORderParams,
  getZolveaOrderParams,
  wishOf,
} from '#/rules/checkout/orderForms';
import { orderStates } from '#/rules/checkout/orderStates';
import { orderedNumber } from '#/rules/shop/phoneNumbers';
import { numberNow, numberOf } from '#/store/orders/findNumber';
import {
  isSameOrder,
  type NumberedOrder,
  numbered,
  type OpenOrder,
  openOrders,
  pendingPayment,
} from '#/store/orders/openOrders';
import { lookAt } from '#/store/orders/orderStanding';
import {
  cancelOrder,
  checkOrder,
  type Present,
  stepAt,
  tellEnd,
} from '#/store/orders/settleOrders';
import { moneyPause } from '#/store/payment/standing';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { paymentTexts } from '#/texts/payment';
import { rest, soon } from '#/utils/asyncUtil';
import { askedNow } from './askedNow';
import type { Outcome } from './Outcome';
import type { CheckoutParts } from './parts';
import type { Readiness } from './Readiness';

const without = (goods: readonly Units[], ordered: readonly Units[]) =>
  withoutUnits(withoutIds(goods), ordered, ({ choice }) => choice);

const isPartPaid = ({ look }: Present) => look.is === 'unpaid' && look.isPartPaid;

/** What earlier orders mean for a tap on "pay". */
type Way =
  /** Nothing is in the way of a new order. */
  | 'free'
  /** Something has changed, so that all has to be looked at again. */
  | 'changed'
  /** There is nothing to pay now, and the customer knows why. */
  | 'closed'
  | { order: NumberedOrder };

/** Milliseconds before the app looks for a lost order again. */
const lostPause = 5000;

/** Creates the order, or finds the one that an earlier tap has created for the same request. */
export class CheckoutOrder {
  /** The latest order that was made or paid here. */
  private own: OpenOrder | undefined;
  private cancelling: Promise<OrderStanding | undefined> | undefined;
  private waitingSince = 0;
  /** The customer knows that this tap waits for the money of an earlier payment. */
  private isWaiting = false;

  constructor(
    private readonly parts: CheckoutParts,
    private readonly readiness: Readiness,
    private readonly outcome: Outcome,
    private readonly earlier: EarlierOrders,
  ) {}

  // The order to pay

  /** Returns undefined if there is nothing to pay. */
  async findOrCreate(): Promise<NumberedOrder | undefined> {
    // Checks before the order are a part of the wait.
    this.waitingSince = feedbackState.waitingSince ?? Date.now();
    this.isWaiting = false;
    if ((await this.cancelling) === 'paid') return undefined;
    const units = unitsOf(this.outcome.contents.ordered);
    while (this.parts.checkout.isInView()) {
      const forms = await this.forms();
      const earlier = await openOrders.all();
      const way = await this.clearWay(earlier, forms, units);
      if (way === 'closed') return undefined;
      if (way === 'changed') continue;
      if (way !== 'free') return way.order;
      // A part was paid with another order, so that the customer has to see the new total first.
      if (unitsOf(this.outcome.contents.ordered) < units) return undefined;
      const isNew = (order: OpenOrder) => !earlier.some(isSameOrder(order));
      const made = await inTurn(async () => {
        // Another window, or a checkout that the customer has left, may have made one meanwhile.
        const hasChanged = (await openOrders.all()).some(isNew);
        return hasChanged ? 'changed' : { order: await this.create(forms) };
      });
      if (made !== 'changed') return made.order;
    }
    return undefined;
  }

  /**
   * Finds an earlier order for the same request. Others that the new one replaces are cancelled first, so
   * that nobody pays both. `units` are the goods at the tap: what is paid leaves them.
   */
  private async clearWay(earlier: OpenOrder[], forms: CombinedOrder, units: number): Promise<Way> {
    for (const last of earlier) {
      const now = this.isSeparate(last) ? undefined : await checkOrder(last);
      if (!now) continue;
      const step = stepAt(this.isSameAgain(now, forms) ? 'same' : 'other', now);
      // Whoever has left may still want this order, unless they are paying it elsewhere by now.
      const isStillWanted = step === 'pay' && now.order.payments === last.payments;
      if (!this.parts.checkout.isInView() && !isStillWanted) {
        await tellEnd(now);
        return 'closed';
      }
      switch (step) {
        case 'pay': {
          const order = await inTurn(() => this.begin(now.order));
          return order ? { order } : 'changed';
        }
        case 'wait':
          await this.waitForMoney();
          return 'changed';
        case 'ask':
          void this.earlier.ask(now, true);
          return 'closed';
        case 'cancel': {
          if (this.isDearer(now, forms)) {
            void this.earlier.ask(now, true);
            return 'closed';
          }
          const standing = await cancelOrder(now);
          if (standing === 'over') break;
          if (standing !== 'paid') this.tellUnknown(standing);
          return standing === 'paid' ? 'changed' : 'closed';
        }
        case 'refuse':
          this.tellUnknown(now.look.is);
          return 'closed';
        case 'lead': {
          const isGone = unitsOf(this.outcome.contents.ordered) < units;
          if (!(await this.isAnotherWanted(now, forms, isGone))) return 'closed';
          break;
        }
        case 'tell':
          await tellEnd(now);
          break;
        case 'warn':
          if (!this.isDearer(now, forms)) break;
          this.earlier.named.add(now.order.orderNo ?? '');
          tell(menuTexts.pricesChanged, 3000);
          return 'closed';
        case 'forget':
          await openOrders.report('heard', now.order);
          break;
        case 'leave':
          break;
        default:
          step satisfies never;
      }
    }
    return 'free';
  }

  /**
   * Whether a new order would cost more than is left to pay of the earlier one that it replaces, and the
   * customer hasn't read so.
   */
  private isDearer({ order, look }: Present, forms: CombinedOrder) {
    const { left, isPartPaid } = look.is === 'unpaid' ? look : (order.beforeCancel ?? {});
    const isRead = this.earlier.named.has(order.orderNo ?? '');
    if (left === undefined || isRead || this.parts.means.toPay <= left) return false;
    if (isPartPaid) return true;
    // What has been changed at this checkout since has changed the total before the customer's eyes.
    if (this.own && isSameOrder(this.own)(order)) return false;
    const hasMore = without(this.outcome.contents.ordered, order.ordered).length > 0;
    const couponsOf = (wish: string) => Object.values(couponsIn(wish)).flat();
    const chosen = couponsOf(wishOf(forms));
    return !hasMore || couponsOf(order.wish).some((coupon) => !chosen.includes(coupon));
  }

  /** The money of an earlier payment may be on its way. */
  private async waitForMoney() {
    if (!this.parts.checkout.isInView()) return;
    if (!this.isWaiting) tell(paymentTexts.arriving, 3000);
    this.isWaiting = true;
    void UiFeedback.showLoading({ title: paymentTexts.lookingUp, mask: true });
    await rest(moneyPause);
  }

  /** An earlier order may exist, have been paid, or could still be, so there must be no second one. */
  private tellUnknown(standing: OrderStanding) {
    const { user } = this.parts.checkout.stores;
    const { common_network_error } = LangStore.getLang(user.lang, 'settlement');
    if (standing === 'nameless') tell(checkoutTexts.orderUnknown, 4000);
    else if (user.loginStatus) tell(common_network_error);
  }

  /**
   * Handles an earlier order that turns out to be paid. Only the payment of this checkout is the answer to
   * the customer's tap. Returns whether they still want to order.
   */
  private async isAnotherWanted(now: Present, forms: CombinedOrder, isGone: boolean) {
    const { order } = now;
    const paid = numbered(order);
    if (paid && this.own && isSameOrder(this.own)(paid)) {
      await this.outcome.onFoundPaid(paid);
      return false;
    }
    const isSame = this.hasSameGoods(order) || order.wish === wishOf(forms);
    // What was paid has left the bag. This page shows the rest, or leads to the orders.
    if (isGone || (order.state === 'paid' && !isSame)) {
      await tellEnd(now);
      return false;
    }
    if (!isSame) return true;
    await openOrders.report('heard', order);
    // The goods were chosen after that order, perhaps because its payment seemed to have failed.
    UiFeedback.hideLoading();
    const isWanted = await askModal({
      content: checkoutTexts.paidAgain,
      confirmText: checkoutTexts.paidOrderAgain,
      cancelText: checkoutTexts.paidLook,
    });
    if (isWanted === false) await openCurrentOrders();
    return !!isWanted;
  }

  /** A customer who leaves at once doesn't want the order. One who had waited long may still do. */
  get isWanted() {
    return this.parts.checkout.isInView() || Date.now() - this.waitingSince >= longWait;
  }

  /** Notes that the order is being paid, unless nobody wants it. Undefined if it has ended meanwhile. */
  private async begin(order: OpenOrder): Promise<NumberedOrder | undefined> {
    const now = this.isWanted ? await openOrders.report('opened', order) : order;
    if (!now || orderStates[now.state].ended) return undefined;
    this.own = now;
    return numbered(now);
  }

  private async forms() {
    const { checkout, tea, mall, sticker } = this.parts;
    const { shoppingBagStore: bags, user } = checkout.stores;
    const cupSticker = await sticker.printInfo();
    return combinedOrder(
      getZolveaOrderParams({
        cost: tea.zolveaGoods,
        shopId: bags.shop.id ?? 0,
        mode: tea.priceMode,
        slot: tea.times.pickupTimePeriod,
        phone: orderedNumber(tea.phone, bags.shop),
        address: tea.zolveaAddress,
        remark: tea.zolveaRemark,
        estimate: tea.orderMakeWaitInfo,
        location: user.userLocation,
        partyId: checkout.isParty ? (user.partyOrder?.uniqueId ?? '') : undefined,
        cupSticker,
      }),
      getMallORderParams(mall.mallGoods, mall.shoppingMallRemark),
    );
  }

  /** Sends the request only once: the server would create a second order for a second request. */
  private async create(forms: CombinedOrder): Promise<NumberedOrder | undefined> {
    const { checkout } = this.parts;
    if (!checkout.isInView()) return undefined;
    const { customerId } = checkout.stores.user;
    const { kind, ordered, isFromBag } = this.outcome.contents;
    if (!kind) return undefined;
    // Stored before the request, because the phone may close the app before the response arrives.
    const requested = await openOrders.begin({
      kind,
      ordered,
      isFromBag,
      isParty: checkout.isParty,
      wish: wishOf(forms),
      asked: await askedNow(forms),
    });
    this.own = requested;
    const { asked } = requested;
    const asking = postCreateOrder(forms);
    const order =
      (await this.foundBefore(asking, asked)) ?? (await this.createdBy(await asking, asked));
    if (order?.orderNo) {
      this.outcome.reportOrder(order.orderId);
      await this.forgetFreed();
      this.parts.tea.again = [];
      this.parts.mall.again = [];
      return this.begin(order);
    }
    const response = await asking;
    if (asksForLogin(response.code) || !isStill(customerId)) return undefined;
    if (order) {
      tell(checkoutTexts.orderUnknown, 4000);
      void restOrReconnect(lostPause).then(() => this.earlier.follow(order));
    } else if (checkout.isInView()) void this.readiness.tellRefusal(response);
    else tell(checkoutTexts.notOrdered, 3000);
    return undefined;
  }

  /**
   * Looks for the order while its response is late, or when the phone has changed its network. Returns
   * undefined if the response comes first.
   */
  private async foundBefore(
    response: Promise<unknown>,
    asked: AskedOrder,
  ): Promise<OpenOrder | undefined> {
    let isAnswered = false;
    const answered = response.then(() => {
      isAnswered = true;
    });
    for (;;) {
      await Promise.race([answered, restOrReconnect(longWait)]);
      const number = isAnswered ? undefined : await Promise.race([answered, numberOf(asked, true)]);
      if (isAnswered) return undefined;
      if (!number) continue;
      // Otherwise a second order of the same drinks would get this late response.
      actions.clear();
      return openOrders.report('answered', { asked }, number);
    }
  }

  /**
   * Looks for the order in the customer's list if the response was lost. The order has no number if the
   * server can't tell whether it exists. The customer will then hear of it.
   */
  private async createdBy(
    { code, data }: Awaited<ReturnType<typeof postCreateOrder>>,
    asked: AskedOrder,
  ): Promise<OpenOrder | undefined> {
    if (code === 0 && data) {
      const number = { orderId: data.order_id, orderNo: data.order_no };
      return openOrders.report('answered', { asked }, number);
    }
    const number = await this.numberAfter(code, asked);
    if (number) return openOrders.report('answered', { asked }, number);
    if (number === undefined) return openOrders.report('unanswered', { asked });
    await openOrders.report(isLost(code) ? 'unfound' : 'over', { asked });
    return undefined;
  }

  /**
   * Browsers send a request again if its connection breaks. The server may refuse the second one for the
   * coupon or the stock that the first has taken, or a gateway turns it away, so a refused order is looked
   * for as well.
   */
  private async numberAfter(code: unknown, asked: AskedOrder) {
    if (isLost(code)) return numberOf(asked, true);
    if (asksForLogin(code)) return null;
    return (await soon(numberNow(asked, true), null)) ?? null;
  }

  // Earlier orders

  /** Takes over an unpaid order that was made before for this same request. Returns whether there is one. */
  async takeOver() {
    const made = await this.findSame();
    const isUnpaid = !!made && (await lookAt(made)).is === 'unpaid';
    if (isUnpaid) this.own ??= made;
    return isUnpaid;
  }

  private async findSame() {
    const forms = await this.forms();
    return (await openOrders.all()).find((order) => this.isSameRequest(order, forms));
  }

  /** Whether this checkout has goods of an order, and may replace it. */
  isForSame = (order: OpenOrder) => !this.isSeparate(order) && this.hasSameGoods(order);

  /** Choices for earlier orders count no more once the customer has chosen anew, or has ordered. */
  async forgetFreed() {
    const freed = (await openOrders.all()).filter(({ state }) => state === 'freed');
    for (const order of freed.filter(this.isForSame)) await openOrders.report('heard', order);
  }

  /** Whether a tap on "pay" would pay this order. */
  isWantedAgain = async (now: Present) => this.isSameAgain(now, await this.forms());

  /** Whether an unpaid order holds what the customer wants now: goods, a balance, or a limit of sets. */
  async isInTheWay(now: Present) {
    const { order } = now;
    if (this.isSeparate(order)) {
      const wanted = this.outcome.contents.ordered.map(({ uniqueId }) => setIdIn(uniqueId));
      return order.ordered.some(({ uniqueId }) => wanted.includes(setIdIn(uniqueId) || 'none'));
    }
    return !this.isSameRequest(order, await this.forms()) || isPartPaid(now);
  }

  private isSameRequest = ({ state, wish }: OpenOrder, forms: CombinedOrder) =>
    orderStates[state].isResumed && wish === wishOf(forms);

  private hasSameGoods({ ordered }: OpenOrder) {
    const { contents } = this.outcome;
    return unitsOf(without(contents.ordered, ordered)) < unitsOf(contents.ordered);
  }

  /**
   * Whether a tap on "pay" asks for this order again. The checkout can't show what gift cards have already
   * paid, so that such an order is replaced.
   */
  private isSameAgain(now: Present, forms: CombinedOrder) {
    if (now.look.is !== 'unpaid') return this.hasSameGoods(now.order);
    return this.isSameRequest(now.order, forms) && !isPartPaid(now);
  }

  /**
   * Orders are never cancelled for one of another kind: from the bag, of a group, or bought directly.
   * Those in the list of orders are only cancelled for one that contains all their goods.
   */
  private isSeparate({ state, isParty, isFromBag, ordered }: OpenOrder) {
    const { contents } = this.outcome;
    const isOtherKind = isParty !== this.parts.checkout.isParty || isFromBag !== contents.isFromBag;
    const isListed = state === 'listed' || state === 'paidLate';
    return isOtherKind || (isListed && without(ordered, contents.ordered).length > 0);
  }

  /** Frees what the unpaid order of this checkout holds, once the customer wants something else. */
  cancelUnpaid = () => {
    this.cancelling ??= this.cancel().finally(() => {
      this.cancelling = undefined;
    });
    return this.cancelling;
  };

  /** The same before coupons are chosen, also for an order that was made before a reload. */
  async freeCoupons() {
    this.own ??= await this.findSame();
    return this.cancelUnpaid();
  }

  private async cancel(): Promise<OrderStanding | undefined> {
    const own = this.own && (await openOrders.now(this.own));
    if (!own) return undefined;
    const { isInBag, ifUnpaid } = orderStates[own.state];
    if (!isInBag || ifUnpaid === 'leave' || pendingPayment(own)) return undefined;
    const now = await checkOrder(own);
    if (!now) return 'over';
    // The customer has begun to pay it meanwhile, here or elsewhere.
    if (now.order.payments !== own.payments) return 'unpaid';
    const standing = await cancelOrder(now);
    const paid = standing === 'paid' && numbered(now.order);
    if (paid) await this.outcome.onFoundPaid(paid);
    return standing;
  }
}
