import { action, observable, observableRef, reaction, runInAction, when } from 'mobx';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isBusy, noAnswer } from '#/api/client';
import { postCreateOrder } from '#/api/order';
import type { CombinedOrder, CreatedOrder } from '#/api/records/checkout';
import { asMember } from '#/components/login/asMember';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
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
  openOrder,
  standingOf,
  wishOf,
} from '#/store/openOrder';
import { pay } from '#/store/payment/cashier';
import { PaymentId } from '#/store/payment/methods';
import type { Standing } from '#/store/payment/standing';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { debounce } from '#/utils/asyncUtil';
import { askForRest } from './askForRest';
import type { CupSticker } from './CupSticker';
import type { Checkout } from './context';
import { followAddressBook } from './followAddressBook';
import type { MallShare } from './MallShare';
import { Outcome } from './Outcome';
import type { PayMeans } from './PayMeans';
import { Readiness } from './Readiness';
import type { TeaShare } from './TeaShare';

const page = 'src/pages/index/settlement/index';

/** A tap that follows the last one so soon is not meant. */
const tapRest = 1500;
/** The customer sees the new total before the payment goes on. */
const packingShown = 1900;

type QuestionKind = 'packing' | 'nearbyShops' | 'balance';
/** "no" decides something, "close" puts it off. */
export type Answer = 'yes' | 'no' | 'close';

/** From the tap on "pay" to the end of the payment. */
export class PayChain {
  /** A payment is under way; taps do nothing. */
  @observable accessor isOrderPayment = false;
  /** What the page asks before it goes on. */
  @observableRef accessor question: {
    kind: QuestionKind;
    answer: (answer: Answer) => void;
  } | null = null;
  /** It couldn't be paid, or heard of, a moment ago, and may hold coupons, a balance or the last piece. */
  private tried: MadeOrder | undefined;
  /** Everybody who needs what it holds waits for the same end. */
  private givingUp: Promise<Standing> | undefined;

  private readonly readiness: Readiness;
  readonly outcome: Outcome;

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
    private readonly means: PayMeans,
    private readonly sticker: CupSticker,
  ) {
    this.outcome = new Outcome(checkout, tea, mall);
    this.readiness = new Readiness(checkout, tea, mall, () => this.ask('nearbyShops'));
  }

  private get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  private ask(kind: QuestionKind) {
    return new Promise<Answer>((resolve) => {
      const answer = action((given: Answer) => {
        stop();
        this.question = null;
        resolve(given);
      });
      // Ordered in another window, say: there is nothing left to ask about.
      const stop = reaction(
        () => !this.outcome.contents.kind,
        () => answer('close'),
      );
      runInAction(() => {
        this.question = { kind, answer };
      });
    });
  }

  /** The phone may have closed the app while the customer paid in another one. */
  async open() {
    const last = await inTurn(openOrder.find);
    const standing = last && (await standingOf(last));
    if (last && standing === 'paid') await this.outcome.heardLate(last);
    if (last?.isHolding && standing === 'unpaid') await this.askForLeft(last);
  }

  /** What an order holds of coupons and balance is missing here: the customer pays it as it is, or has that back. */
  private async askForLeft(order: MadeOrder) {
    const { checkout, outcome, tea, mall, sticker } = this;
    // Who lines up for a flash sale orders nothing here, and has no time.
    if (checkout.seckillNo !== undefined) return;
    await Promise.all([when(() => mall.isPriced && !sticker.isAwaited), tea.couponsChecked]);
    await checkout.comingIntoView();
    // The next tap pays the same order, or leaves it alone.
    if (this.isBeside(order) || order.wish === wishOf(await this.forms())) return;
    const last = await inTurn(openOrder.find);
    if (last?.orderNo !== order.orderNo || (await standingOf(order)) !== 'unpaid') return;
    if (this.isOrderPayment || !checkout.isInView()) return;
    void UiFeedback.showModal({
      content: checkoutTexts.leftUnpaid,
      confirmText: checkoutTexts.leftPay,
      cancelText: checkoutTexts.partGiveBack,
      onConfirmPress: () => {
        outcome.hold();
        void outcome.unpaidRedirectTo(order, true);
      },
      onCancelPress: (isPressed) => isPressed && void this.giveBack(order),
    });
  }

  onClickPayment = debounce(
    () => void asMember(this.checkout.stores.user, () => this.start()),
    tapRest,
  );

  private async start() {
    if (this.isOrderPayment || this.mall.isPricing) return;
    this.setPaying(true);
    try {
      await this.pay();
    } catch (error) {
      this.outcome.hold(false);
      tell(this.texts.common_pay_error);
      void ErrorMonitor.pointScriptError({ error, page });
    }
    this.setPaying(false);
  }

  @action private setPaying(isPaying: boolean) {
    this.isOrderPayment = isPaying;
  }

  private async pay() {
    const { checkout, tea, mall, means } = this;
    if (!(await this.offerPacking())) return;
    const price = means.orderPayment;
    this.outcome.reportTap();
    if (mall.limits.areaList.length) return mall.limits.showAreaTips();
    if (!(await this.readiness.checkPayment())) return;
    const isThere = Promise.all([followAddressBook(checkout, tea, mall), means.isCardThere()]);
    if ((await waiting(this.texts.common_paying, isThere)).includes(false)) return;
    await this.checkCoupons();
    // Nobody pays another price than the one they tapped on, and whoever has left orders nothing.
    if (means.orderPayment !== price || !tea.isPriced || !mall.isPriced) return;
    if (!checkout.isInView()) return;
    if (await mall.partIn()) return;
    if (!(await this.confirmBalance())) return;
    const order = await waiting(this.texts.common_paying, this.makingOrder());
    // Whoever has left since finds it among their orders.
    if (order && checkout.isInView()) await this.postPaymentOrder(order);
  }

  /** Drinks that travel get a bag that keeps them cool, if the customer wants it. Without an answer nothing is paid. */
  private async offerPacking() {
    const { tea } = this;
    if (tea.selectMode !== 'take_out' || tea.boxFee > 0 || tea.packingFee <= 0) return true;
    this.outcome.reportPacking();
    const answer = await this.ask('packing');
    if (answer === 'close') return false;
    this.outcome.reportPacking(answer === 'yes');
    if (answer === 'no') return true;
    this.checkout.stores.shoppingBagStore.setIsSelectPackingFee(true);
    const title = this.texts.sett_box_fee_modal_loading ?? '';
    void UiFeedback.showToast({ title, duration: 2000, mask: true });
    await this.checkout.rest(packingShown);
    return true;
  }

  /** One that doesn't fit the order any more is put back, and the customer told. */
  private async checkCoupons() {
    const { couponsChecked, zolveaCoupons } = this.tea;
    if (zolveaCoupons.length) await waiting(this.texts.common_paying, couponsChecked);
  }

  /** It may have paid for something else meanwhile: the customer says yes to what it pays now. */
  private async confirmBalance() {
    const { means, texts } = this;
    if (!means.selectWallet) return true;
    const { toPay } = means;
    await waiting(texts.common_paying, means.getZolveaWallet());
    // Their session is over: they log in first.
    if (!this.checkout.stores.user.loginStatus) return false;
    if (means.isGiftCardChosen) return (await this.ask('balance')) === 'yes';
    if (means.toPay === toPay) return true;
    tell(menuTexts.pricesChanged);
    return false;
  }

  // The order

  private async forms() {
    const { checkout, tea, mall, sticker } = this;
    const { shoppingBagStore: bags, user } = checkout.stores;
    const cupSticker = await sticker.printInfo();
    return combinedOrder(
      getZolveaOrderParams({
        goods: tea.zolveaGoods,
        shop: { ...bags.shop, id: bags.shop.id ?? 0 },
        mode: tea.priceMode,
        boxFee: tea.boxFee,
        slot: tea.times.pickupTimePeriod,
        phone: tea.phone,
        address: tea.zolveaAddress,
        remark: tea.zolveaRemark,
        estimate: tea.orderMakeWaitInfo,
        location: user.userLocation,
        memberActivities: bags.bagOf(checkout.isParty).activities.memberActivities,
        starLevel: user.userInfo.star_level,
        partyId: checkout.isParty ? (user.partyOrder?.uniqueId ?? '') : undefined,
        cupSticker,
      }),
      getMallORderParams(mall.mallGoods, mall.shoppingMallRemark),
    );
  }

  /** The customer wants something else than what they have just tried to pay. */
  giveUpTried = () => {
    this.givingUp ??= this.endTried().finally(() => {
      this.givingUp = undefined;
    });
    return this.givingUp;
  };

  /** After a reload: it holds its coupons, and the next tap pays it, unless the customer wants something else. */
  async isMade() {
    const last = await inTurn(openOrder.find);
    if (!last || last.wish !== wishOf(await this.forms())) return false;
    const isLeft = (await standingOf(last)) === 'unpaid';
    if (isLeft) this.tried = last;
    return isLeft;
  }

  private async endTried(): Promise<Standing> {
    const tried = this.tried && (await identified(this.tried));
    const standing = tried && (await giveUp(tried));
    // Until it is over it holds what it held: whoever asks next gives it up again.
    if (!tried || standing === 'over' || standing === 'paid') this.tried = undefined;
    if (tried && standing === 'paid') await this.outcome.heardLate(tried);
    return standing;
  }

  private async makingOrder(): Promise<MadeOrder | undefined> {
    if ((await this.givingUp) === 'paid') return undefined;
    this.tried = undefined;
    // A checkout that the customer has left, or another window, may still wait for its order.
    const { order, isPaid } = await inTurn(this.orderToPay);
    if (!order || !isPaid) return order;
    await this.outcome.heardLate(order);
    return undefined;
  }

  /** The order made last, if it is paid, or waits for that and is what the customer wants; else a new one in its place. */
  private orderToPay = async (): Promise<{ order?: MadeOrder; isPaid?: boolean }> => {
    if (!this.checkout.isInView()) return {};
    const forms = await this.forms();
    const last = await openOrder.find();
    if (!last || this.isBeside(last)) return { order: await this.createOrder(forms) };
    const isWanted = last.wish === wishOf(forms);
    const standing = await (isWanted ? standingOf(last) : giveUp(last));
    if (standing === 'over') return { order: await this.createOrder(forms) };
    if (standing === 'paid') return { order: last, isPaid: true };
    if (standing === 'unpaid' && isWanted) return { order: last };
    // It may have been paid, or could still be.
    if (this.checkout.stores.user.loginStatus) tell(this.texts.common_network_error);
    return {};
  };

  /** What friends chose, or was bought past the bag, waits for its payment whatever else the customer orders. */
  private isBeside({ isParty, isFromBag }: MadeOrder) {
    const { contents } = this.outcome;
    const isOther = isParty !== this.checkout.isParty || isFromBag !== contents.isFromBag;
    return isOther && (isParty || !isFromBag);
  }

  /** Asks once: whoever asks twice has two orders. */
  private async createOrder(forms: CombinedOrder): Promise<MadeOrder | undefined> {
    const { kind, ordered, isFromBag } = this.outcome.contents;
    if (!kind) return undefined;
    const { isParty } = this.checkout;
    const { zolveaOrder, shoppingMallOrder } = forms;
    const hasCoupon = zolveaOrder?.coupon_library_id || shoppingMallOrder?.coupon?.length;
    const asked = {
      ...{ orderId: '', orderNo: '', kind, ordered, isFromBag, isParty, wish: wishOf(forms) },
      isHolding: !!hasCoupon || this.means.selectWallet,
      asked: await askedNow(forms),
    };
    // The app may end before the answer comes.
    await openOrder.keep(asked);
    const response = await postCreateOrder(forms);
    const order = await this.madeOf(asked, response);
    if (order) this.outcome.reportOrder(order.orderId);
    else if (this.checkout.isInView() && !asksForLogin(response.code)) {
      void this.readiness.tellRefusal(response);
    }
    return order;
  }

  /** Where nobody said so, the customer's orders tell whether it was made. */
  private async madeOf(
    asked: MadeOrder,
    { code, data }: Awaited<ReturnType<typeof postCreateOrder>>,
  ): Promise<MadeOrder | undefined> {
    if (code === 0) {
      const { order_id: orderId, order_no: orderNo } = data as CreatedOrder;
      const order = { ...asked, orderId, orderNo };
      await openOrder.follow(order);
      return order;
    }
    if (!isBusy(code)) {
      await openOrder.forget();
      return undefined;
    }
    // A busy server isn't asked at once. A gateway that gave up waiting for it is no answer.
    const order = Number(code) <= noAnswer ? await openOrder.find() : undefined;
    if (order?.orderNo) return order;
    this.tried = asked;
    return undefined;
  }

  // The payment

  private async postPaymentOrder(order: MadeOrder): Promise<void> {
    const { means, outcome, texts } = this;
    const { choice } = means;
    if (!choice) return tell(texts.common_pay_error);
    const { shop } = this.checkout.stores.shoppingBagStore;
    // The department store sells in yuan, also to whoever has no shop yet.
    const currency = this.tea.items.length ? Number(shop.currency) : 'CNY';
    outcome.hold();
    // What the balance has paid of it isn't seen in the next checkout, which therefore makes another one.
    if (choice.selectWallet) await openOrder.keep({ ...order, wish: '' });
    const end = await pay(
      {
        ...order,
        price: { amount: means.orderPayment, currency },
        lookUp: () => standingOf(order),
        isWanted: () => this.checkout.isInView(),
        unknown: checkoutTexts.payUnknown,
        cancelled: texts.common_pay_cancel,
        onPaid: (isByBalance) =>
          outcome.paymentOrderSuccess(order, isByBalance ? 'Zolvea钱包' : undefined),
      },
      choice,
    );
    if (end === 'paid') return;
    if (end === 'cancelled' && choice.selectWallet) {
      const answer = await askForRest(order.orderNo, this.checkout);
      if (answer === 'yes') return this.postPaymentOrder(order);
      if (answer === 'no') return this.giveBack(order);
    }
    const isAtHome = choice.method.id === PaymentId.WECHAT || choice.method.id === PaymentId.ALIPAY;
    const isLeft = end === 'unknown' || end === 'putOff' || (end === 'cancelled' && isAtHome);
    if (isLeft) return outcome.unpaidRedirectTo(order, end === 'putOff');
    outcome.hold(false);
    this.tried = order;
    // The next tap makes another order. That this one was paid among the orders is heard all the same.
    if (end === 'cancelled') await openOrder.keep({ ...order, wish: '' });
    // What the balance has paid of it is shown, and can be used, again.
    if (choice.selectWallet) await this.giveUpTried();
    await means.getZolveaWallet();
  }

  /** The coupons of an order that is cancelled, and what the gift cards have paid of it, can be used again. */
  private async giveBack(order: MadeOrder) {
    const { texts, means, tea, mall } = this;
    this.outcome.hold(false);
    this.tried = order;
    const standing = await waiting(texts.common_loading, this.giveUpTried());
    if (standing !== 'paid')
      tell(standing === 'over' ? checkoutTexts.partGivenBack : texts.common_network_error, 3000);
    if (standing === 'over') {
      tea.checkCoupons();
      mall.retry();
    }
    await means.getZolveaWallet();
  }
}
