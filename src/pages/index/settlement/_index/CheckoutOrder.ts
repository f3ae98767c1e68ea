import { tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { asksForLogin, isBusy, isLost } from '#/api/client';
import { postCreateOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import { actions } from '#/api/turns';
import { longWait } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { withoutUnits } from '#/rules/bag/changes';
import {
  combinedOrder,
  getMallORderParams,
  getZolveaOrderParams,
} from '#/rules/checkout/orderForms';
import {
  askedNow,
  giveUp,
  identified,
  type MadeOrder,
  neverWanted,
  openOrder,
  standingOf,
  wishOf,
} from '#/store/openOrder';
import type { Standing } from '#/store/payment/standing';
import { checkoutTexts } from '#/texts/checkout';
import { soon } from '#/utils/asyncUtil';
import { fateOf } from './fateOf';
import type { Outcome } from './Outcome';
import type { CheckoutParts } from './parts';
import type { Readiness } from './Readiness';

/** Creates the order, or finds the one that an earlier tap has created for the same request. */
export class CheckoutOrder {
  /**
   * An order whose payment failed, or whose response was lost. Until it is cancelled, it may hold
   * coupons, a balance or the last item in stock.
   */
  private unpaid: MadeOrder | undefined;
  private cancelling: Promise<Standing> | undefined;
  private tappedAt = 0;

  constructor(
    private readonly parts: CheckoutParts,
    private readonly readiness: Readiness,
    private readonly outcome: Outcome,
    /** Receives an order whose response was lost, and that was found later. */
    private readonly onFoundLater: (order: MadeOrder) => void,
  ) {}

  // The order to pay

  /** Returns undefined if there is nothing to pay. */
  async findOrCreate(): Promise<MadeOrder | undefined> {
    this.tappedAt = Date.now();
    if ((await this.cancelling) === 'paid') return undefined;
    this.unpaid = undefined;
    // Another window, or a checkout that the customer has left, may still be creating its order.
    const { order, isPaid } = await inTurn(this.resumeOrCreate);
    if (!order || !isPaid) return order;
    await this.outcome.onFoundPaid(order);
    return undefined;
  }

  /** Resumes the last order if the request is the same. Otherwise cancels it and creates a new one. */
  private resumeOrCreate = async (): Promise<{ order?: MadeOrder; isPaid?: boolean }> => {
    const { checkout } = this.parts;
    if (!checkout.isInView()) return {};
    const forms = await this.forms();
    const last = await openOrder.find();
    if (!last || this.isSeparate(last)) return { order: await this.create(forms) };
    const isSameRequest = last.wish === wishOf(forms);
    const standing = await (isSameRequest ? standingOf(last) : giveUp(last));
    if (standing === 'over') return { order: await this.create(forms) };
    if (standing === 'paid') return { order: last, isPaid: true };
    if (standing === 'unpaid' && isSameRequest) return { order: await this.begin(last) };
    // The last order may have been paid, or could still be, so there must be no second one.
    const { user } = checkout.stores;
    if (user.loginStatus) tell(LangStore.getLang(user.lang, 'settlement').common_network_error);
    return {};
  };

  /** A customer who leaves at once doesn't want the order. One who had waited long may still do. */
  get isWanted() {
    return this.parts.checkout.isInView() || Date.now() - this.tappedAt >= longWait;
  }

  /** Protects the order from being cancelled, unless nobody wants it. */
  private async begin(order: MadeOrder) {
    return this.isWanted ? openOrder.retry(order) : order;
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
  private async create(forms: CombinedOrder): Promise<MadeOrder | undefined> {
    const { checkout, means } = this.parts;
    const { customerId } = checkout.stores.user;
    const { kind, ordered, isFromBag } = this.outcome.contents;
    if (!kind) return undefined;
    const { zolveaOrder, shoppingMallOrder } = forms;
    const hasCoupon = zolveaOrder?.coupon_library_id || shoppingMallOrder?.coupon?.length;
    const requested: MadeOrder = {
      orderId: '',
      orderNo: '',
      kind,
      ordered,
      isFromBag,
      isParty: checkout.isParty,
      wish: wishOf(forms),
      isHolding: !!hasCoupon || means.selectWallet,
      mayCancel: !checkout.isParty,
      asked: await askedNow(forms),
    };
    // Stored before the request, because the phone may close the app before the response arrives.
    await openOrder.keep(requested);
    const asking = postCreateOrder(forms);
    const order =
      (await this.foundBefore(asking)) ?? (await this.createdBy(await asking, requested));
    if (order?.orderNo) {
      this.outcome.reportOrder(order.orderId);
      return this.begin(order);
    }
    const response = await asking;
    if (asksForLogin(response.code) || !isStill(customerId)) return undefined;
    if (order) {
      // The customer is promised to hear of the order, so it must still be there then.
      await openOrder.change(order, { mayCancel: false });
      void this.followLost(order);
    } else if (checkout.isInView()) void this.readiness.tellRefusal(response);
    else tell(checkoutTexts.notOrdered, 3000);
    return undefined;
  }

  /** Looks for the order while its response is late. Returns undefined if the response comes first. */
  private async foundBefore(response: Promise<unknown>): Promise<MadeOrder | undefined> {
    const answered = response.then(() => undefined);
    while (!(await soon(response, undefined, longWait))) {
      const order = await Promise.race([answered, openOrder.identify()]);
      if (order?.orderNo) {
        // Otherwise a second order of the same drinks would get this late response.
        actions.clear();
        await openOrder.follow(order);
        return order;
      }
    }
    return undefined;
  }

  /** The server can't tell yet whether it has created the order. */
  private async followLost(lost: MadeOrder) {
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
    requested: MadeOrder,
  ): Promise<MadeOrder | undefined> {
    if (code === 0 && data) {
      const order = { ...requested, orderId: data.order_id, orderNo: data.order_no };
      await openOrder.follow(order);
      return order;
    }
    if (!isBusy(code)) {
      await openOrder.forget();
      return undefined;
    }
    const order = (isLost(code) && (await openOrder.find())) || undefined;
    if (!order?.orderNo) this.unpaid = requested;
    return order;
  }

  // Earlier orders

  /** Whether the last order is the same request and still waits for its payment. */
  async isAlreadyMade() {
    const last = await inTurn(openOrder.find);
    if (!last || !(await this.isSameRequest(last))) return false;
    const isUnpaid = (await standingOf(last)) === 'unpaid';
    if (isUnpaid) this.unpaid = last;
    return isUnpaid;
  }

  /** Whether the next tap on "pay" would not cancel the order. */
  async isKeptByNextTap(order: MadeOrder) {
    return this.isSeparate(order) || (await this.isSameRequest(order));
  }

  private async isSameRequest({ wish }: MadeOrder) {
    return wish === wishOf(await this.forms());
  }

  /**
   * Group orders and direct purchases are never cancelled for an order of another kind. Those in the
   * list of orders are only cancelled for one of their kind that contains all their goods.
   */
  private isSeparate({ isParty, isFromBag, isListed, ordered }: MadeOrder) {
    const { contents } = this.outcome;
    const isOtherKind = isParty !== this.parts.checkout.isParty || isFromBag !== contents.isFromBag;
    if (isOtherKind && (isParty || !isFromBag || isListed)) return true;
    return !!isListed && withoutUnits(ordered, contents.ordered, ({ choice }) => choice).length > 0;
  }

  /** Makes the next tap create a new order. This one stays stored to notice a late payment. */
  neverPayAgain(order: MadeOrder) {
    return openOrder.change(order, { wish: neverWanted });
  }

  /**
   * Notes that nobody is paying the order any more, for `cancelUnpaid`. Group orders have their own
   * page, where they can still be paid.
   */
  async rememberUnpaid(order: MadeOrder, mayPayAgain = false) {
    this.unpaid = order;
    const wish = mayPayAgain ? order.wish : neverWanted;
    await openOrder.change(order, { wish, mayCancel: !order.isParty });
  }

  /** Frees what the unpaid order holds, once the customer wants something else. */
  cancelUnpaid = () => {
    this.cancelling ??= this.cancel().finally(() => {
      this.cancelling = undefined;
    });
    return this.cancelling;
  };

  private async cancel(): Promise<Standing> {
    const order = this.unpaid && (await identified(this.unpaid));
    const standing = order && (await giveUp(order));
    // An order that couldn't be cancelled is kept for the next attempt.
    if (!order || standing === 'over' || standing === 'paid') this.unpaid = undefined;
    if (order && standing === 'paid') await this.outcome.onFoundPaid(order);
    return standing;
  }
}
