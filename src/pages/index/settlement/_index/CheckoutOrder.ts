import { askModal, tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isLost } from '#/api/client';
import { getOrderDetail, postCreateOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import type { OrderDetail } from '#/api/records/order';
import { actions } from '#/api/turns';
import { longWait } from '#/framework/feedbackState';
import { restOrReconnect } from '#/framework/reconnect';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { type Units, withoutUnits } from '#/rules/bag/changes';
import { setIdIn } from '#/rules/bag/keys';
import { unitsOf } from '#/rules/bag/prices';
import {
  combinedOrder,
  getMallORderParams,
  getZolveaOrderParams,
  wishOf,
} from '#/rules/checkout/orderForms';
import { orderStates } from '#/rules/checkout/orderStates';
import { besideBalance } from '#/rules/orders/waysPaid';
import { numberOf } from '#/store/lostOrder';
import { isSameOrder, type OpenOrder, openOrders } from '#/store/openOrders';
import { giveUp, standingIn } from '#/store/orderStanding';
import type { Standing } from '#/store/payment/standing';
import { conclude, ifUnpaid } from '#/store/settleOrders';
import { checkoutTexts } from '#/texts/checkout';
import { askedNow } from './askedNow';
import { fateOf } from './fateOf';
import type { Outcome } from './Outcome';
import type { CheckoutParts } from './parts';
import type { Readiness } from './Readiness';

const without = (goods: readonly Units[], ordered: readonly Units[]) =>
  withoutUnits(goods, ordered, ({ choice }) => choice);

/** Whether gift cards or the wallet have paid a part of an order that is still unpaid. */
const isPartPaid = ({ orderInfo }: Partial<OrderDetail> = {}) =>
  orderInfo?.order_status === 'WAIT_BUYER_PAY' &&
  besideBalance(orderInfo.payment, orderInfo) < Number(orderInfo.payment);

/** Creates the order, or finds the one that an earlier tap has created for the same request. */
export class CheckoutOrder {
  /** The latest order that was made or paid here. */
  private own: OpenOrder | undefined;
  private cancelling: Promise<Standing> | undefined;
  private tappedAt = 0;

  constructor(
    private readonly parts: CheckoutParts,
    private readonly readiness: Readiness,
    private readonly outcome: Outcome,
    /** Receives an order whose response was lost, and that was found later. */
    private readonly onFoundLater: (order: OpenOrder) => void,
  ) {}

  // The order to pay

  /** Returns undefined if there is nothing to pay. */
  async findOrCreate(): Promise<OpenOrder | undefined> {
    this.tappedAt = Date.now();
    if ((await this.cancelling) === 'paid') return undefined;
    for (;;) {
      // Another window, or a checkout that the customer has left, may still be creating its order.
      const { order, isPaid } = await inTurn(this.resumeOrCreate);
      if (!order || !isPaid) return order;
      if (!(await this.isAnotherWanted(order))) return undefined;
    }
  }

  /**
   * Resumes an earlier order if the request is the same. Others that the new one replaces are cancelled
   * first, so that nobody pays both.
   */
  private resumeOrCreate = async (): Promise<{ order?: OpenOrder; isPaid?: boolean }> => {
    const { checkout } = this.parts;
    if (!checkout.isInView()) return {};
    const forms = await this.forms();
    for (const order of await openOrders.find()) {
      if (this.isSeparate(order)) continue;
      const isResumed = this.isSameRequest(order, forms);
      const standing = await (isResumed ? this.resumable(order) : giveUp(order));
      if (standing === 'paid') return { order, isPaid: true };
      if (standing === 'unpaid' && isResumed) return { order: await this.begin(order) };
      if (standing === 'over') {
        await openOrders.end(order, 'over');
        continue;
      }
      // The order may have been paid, or could still be, so there must be no second one.
      const { user } = checkout.stores;
      if (user.loginStatus) tell(LangStore.getLang(user.lang, 'settlement').common_network_error);
      return {};
    }
    return { order: await this.create(forms) };
  };

  /** The checkout can't show what gift cards have already paid, so such an order isn't resumed. */
  private async resumable(order: OpenOrder): Promise<Standing> {
    const answer = await getOrderDetail(order.orderNo);
    return isPartPaid(answer.data) ? giveUp(order) : standingIn(answer);
  }

  /**
   * Handles an order that turns out to be paid. Only the payment of this checkout is the answer to the
   * customer's tap. Returns whether they still want to order.
   */
  private async isAnotherWanted(order: OpenOrder): Promise<boolean> {
    if (this.own && isSameOrder(this.own)(order)) {
      await this.outcome.onFoundPaid(order);
      return false;
    }
    // What was paid leaves the bag and this page, which shows the rest, or leads to the orders.
    const isInBag = orderStates[order.state].isInBag && order.isFromBag && order.ordered.length > 0;
    if (isInBag) {
      await conclude(order, 'paid');
      return false;
    }
    await openOrders.end(order, 'paid');
    const { ordered } = this.outcome.contents;
    const isSame = unitsOf(without(ordered, order.ordered)) < unitsOf(ordered);
    if (!isSame && order.wish !== wishOf(await this.forms())) return true;
    // The goods were chosen after that order, perhaps because its payment seemed to have failed.
    UiFeedback.hideLoading();
    const isWanted = await askModal({
      content: checkoutTexts.paidAgain,
      confirmText: checkoutTexts.paidOrderAgain,
      cancelText: checkoutTexts.paidLook,
    });
    if (isWanted === false) await this.outcome.openOrders();
    return !!isWanted;
  }

  /** A customer who leaves at once doesn't want the order. One who had waited long may still do. */
  get isWanted() {
    return this.parts.checkout.isInView() || Date.now() - this.tappedAt >= longWait;
  }

  /** Notes that the order is being paid, unless nobody wants it. */
  private async begin(order: OpenOrder) {
    this.own = (this.isWanted && (await openOrders.report('opened', order))) || order;
    return this.own;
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
        phone: tea.phone,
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
  private async create(forms: CombinedOrder): Promise<OpenOrder | undefined> {
    const { checkout } = this.parts;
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
    const asking = postCreateOrder(forms);
    const order =
      (await this.foundBefore(asking, requested)) ??
      (await this.createdBy(await asking, requested));
    if (order?.orderNo) {
      this.outcome.reportOrder(order.orderId);
      return this.begin(order);
    }
    const response = await asking;
    if (asksForLogin(response.code) || !isStill(customerId)) return undefined;
    if (order) {
      // The customer is promised to hear of the order, so it must still be there then.
      await openOrders.report('unanswered', order);
      void this.followLost(order);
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
    { asked }: OpenOrder,
  ): Promise<OpenOrder | undefined> {
    let isAnswered = false;
    const answered = response.then(() => {
      isAnswered = true;
    });
    while (asked) {
      await Promise.race([answered, restOrReconnect(longWait)]);
      const number = isAnswered ? undefined : await Promise.race([answered, numberOf(asked)]);
      if (isAnswered) return undefined;
      if (!number) continue;
      // Otherwise a second order of the same drinks would get this late response.
      actions.clear();
      return openOrders.report('answered', { orderNo: '', asked }, number);
    }
    return undefined;
  }

  /** The server can't tell yet whether it has created the order. */
  private async followLost(lost: OpenOrder) {
    tell(checkoutTexts.orderUnknown, 4000);
    const order = await fateOf(lost);
    if (order) this.onFoundLater(order);
    else if (order === null) tell(checkoutTexts.notOrdered, 3000);
  }

  /**
   * Looks for the order in the customer's list if the response was lost. Its number is empty if the
   * server can't tell.
   */
  private async createdBy(
    { code, data }: Awaited<ReturnType<typeof postCreateOrder>>,
    requested: OpenOrder,
  ): Promise<OpenOrder | undefined> {
    if (code === 0 && data) {
      const number = { orderId: data.order_id, orderNo: data.order_no };
      return openOrders.report('answered', requested, number);
    }
    if (isLost(code)) await openOrders.find();
    else await openOrders.end(requested, 'over');
    return openOrders.now(requested);
  }

  // Earlier orders

  /** Whether an earlier order is the same request and still waits for its payment. */
  async isAlreadyMade() {
    const forms = await this.forms();
    const order = (await inTurn(openOrders.find)).find((one) => this.isSameRequest(one, forms));
    const isUnpaid = !!order && (await this.resumable(order)) === 'unpaid';
    if (isUnpaid) this.own = order;
    return isUnpaid;
  }

  /** Whether an unpaid order holds what the customer wants now: goods, a balance, or a limit of sets. */
  async isInTheWay(order: OpenOrder) {
    if (this.isSeparate(order)) {
      const wanted = this.outcome.contents.ordered.map(({ uniqueId }) => setIdIn(uniqueId));
      return order.ordered.some(({ uniqueId }) => wanted.includes(setIdIn(uniqueId) || 'none'));
    }
    if (!this.isSameRequest(order, await this.forms())) return true;
    return isPartPaid((await getOrderDetail(order.orderNo)).data);
  }

  private isSameRequest = ({ state, wish }: OpenOrder, forms: CombinedOrder) =>
    orderStates[state].isResumed && wish === wishOf(forms);

  /**
   * Orders are never cancelled for one of another kind: from the bag, of a group, or bought directly.
   * Those in the list of orders are only cancelled for one that contains all their goods.
   */
  private isSeparate({ state, isParty, isFromBag, ordered }: OpenOrder) {
    const { contents } = this.outcome;
    const isOtherKind = isParty !== this.parts.checkout.isParty || isFromBag !== contents.isFromBag;
    const isListed = !orderStates[state].isInBag;
    return isOtherKind || (isListed && without(ordered, contents.ordered).length > 0);
  }

  /** Frees what the unpaid order of this checkout holds, once the customer wants something else. */
  cancelUnpaid = () => {
    this.cancelling ??= this.cancel().finally(() => {
      this.cancelling = undefined;
    });
    return this.cancelling;
  };

  private async cancel(): Promise<Standing> {
    const own = this.own && (await openOrders.now(this.own));
    const isLeft = own && orderStates[own.state].isInBag && ifUnpaid(own) !== 'leave';
    return isLeft ? this.cancelOrder(own) : undefined;
  }

  /** Returns the payment status, because the order may have been paid meanwhile. */
  async cancelOrder(order: OpenOrder): Promise<Standing> {
    if (!order.orderNo) await inTurn(openOrders.find);
    const last = await openOrders.now(order);
    const standing = last ? await giveUp(last) : 'over';
    if (standing === 'over') await openOrders.end(order, standing);
    if (last && standing === 'paid') await this.outcome.onFoundPaid(last);
    return standing;
  }
}
