import { action, observable, observableRef, runInAction } from 'mobx';
import { ErrorMonitor } from '../../../../adapter/errorMonitor';
import { UiFeedback } from '../../../../adapter/uiFeedback';
import { postCreateOrder } from '../../../../api/order';
import type { CombinedOrder, CreatedOrder } from '../../../../api/records/checkout';
import { AppConfig } from '../../../../config/appConfig';
import { setStorage } from '../../../../platform/storageUtil';
import { LangStore } from '../../../../store/lang';
import { tell } from '../_utils/feedback';
import { combinedOrder, getMallORderParams, getZolveaOrderParams } from '../_utils/orderForms';
import type { CupSticker } from './CupSticker';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import { type MadeOrder, Outcome } from './Outcome';
import type { PayMeans } from './PayMeans';
import { type ChannelAnswer, payBy } from './payBy';
import { Readiness } from './Readiness';
import type { TeaShare } from './TeaShare';

const page = 'src/pages/index/settlement/index';
const keys = AppConfig.localStorageKeys;

/** A tap that follows the last one so soon is not meant. */
const tapRest = 1500;
/** The customer sees the new total before the payment goes on. */
const packingShown = 1900;

export type QuestionKind = 'packing' | 'nearbyShops' | 'balance' | 'walletPassword';
export type Answer = 'yes' | 'no' | 'close';

/** An order that was made here and may still be paid: the same goods don't become another one. */
interface OpenOrder extends MadeOrder {
  /** What was ordered, in words. */
  content: string;
}

/** What of the forms the customer has decided. */
const contentOf = ({ zolveaOrder, shoppingMallOrder }: CombinedOrder) => {
  const { predict_time, predict_cups, predict_orders, efficiency, ...tea } = zolveaOrder ?? {};
  const { efficiency_time, shop_limit_time, ...decided } = tea as Partial<typeof zolveaOrder & {}>;
  return JSON.stringify([decided, shoppingMallOrder]);
};

/** From the tap on "pay" to the end of the payment. */
export class PayChain {
  /** A payment is under way; taps do nothing. */
  @observable accessor isOrderPayment = false;
  /** What the page asks before it goes on. */
  @observableRef accessor question: {
    kind: QuestionKind;
    answer: (answer: Answer) => void;
  } | null = null;
  /** The wallet's share, which the customer confirms with the password. */
  tradeNo: number | string = 0;

  private lastTap = Number.NEGATIVE_INFINITY;
  private openOrder?: OpenOrder;

  private readonly readiness: Readiness;
  private readonly outcome: Outcome;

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
        this.question = null;
        resolve(given);
      });
      runInAction(() => {
        this.question = { kind, answer };
      });
    });
  }

  onClickPayment = async () => {
    const isRepeated = Date.now() - this.lastTap < tapRest;
    this.lastTap = Date.now();
    if (isRepeated || this.isOrderPayment || this.mall.isPricing) return;
    this.setPaying(true);
    try {
      await this.pay();
    } catch (error) {
      UiFeedback.hideLoading();
      tell(this.texts.common_pay_error);
      void ErrorMonitor.pointScriptError({ error, page });
    }
    this.setPaying(false);
  };

  @action private setPaying(isPaying: boolean) {
    this.isOrderPayment = isPaying;
  }

  private async pay() {
    if (!(await this.offerPacking())) return;
    this.outcome.reportTap();
    if (this.mall.limits.areaList.length) return this.mall.limits.showAreaTips();
    if (!(await this.readiness.checkPayment())) return;
    if (!(await this.isPriceCertain())) return;
    if (await this.mall.partIn()) return;
    if (this.means.isGiftCardChosen && (await this.ask('balance')) !== 'yes') return;
    const order = await this.makingOrder();
    if (order) await this.postPaymentOrder(order);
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
    const title = this.texts.sett_box_fee_modal_loading;
    void UiFeedback.showToast({ title: title ?? '', duration: 2000, mask: true });
    // Whoever leaves meanwhile orders nothing.
    await new Promise<void>((resolve) => this.checkout.after(packingShown, resolve));
    return true;
  }

  /** A coupon may just turn out not to fit the order any more: the customer looks again. */
  private async isPriceCertain() {
    const { paymentPrice } = this.tea.zolveaGoods;
    await this.tea.couponsChecked;
    return this.mall.isPriced && this.tea.zolveaGoods.paymentPrice === paymentPrice;
  }

  // The order

  private async forms() {
    const { checkout, tea, mall, sticker } = this;
    const { shoppingBagStore: bags, activityStore, user } = checkout.stores;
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
        memberActivities: activityStore.memberActivities,
        starLevel: user.userInfo.star_level,
        partyId: checkout.isParty ? (user.partyOrder?.uniqueId ?? '') : undefined,
        cupSticker: await sticker.printInfo(),
      }),
      getMallORderParams(mall.mallGoods, mall.shoppingMallRemark),
    );
  }

  private async makingOrder(): Promise<MadeOrder | undefined> {
    const forms = await this.forms();
    const content = contentOf(forms);
    if (this.openOrder?.content === content) return this.openOrder;
    this.openOrder = undefined;
    void UiFeedback.showLoading({ title: this.texts.common_paying, mask: true });
    const response = await postCreateOrder(forms);
    UiFeedback.hideLoading();
    if (response.code !== 0) {
      this.readiness.tellRefusal(response);
      return undefined;
    }
    const created = (response.data ?? {}) as CreatedOrder;
    const order: OpenOrder = {
      orderId: created.order_id ?? created.id ?? '',
      orderNo: created.order_no ?? created.no ?? '',
      ordered: { tea: this.tea.items, mall: this.mall.items },
      content,
    };
    this.openOrder = order;
    await Promise.all([
      setStorage(keys.makeOrderInfo, {
        orderId: order.orderId,
        orderNo: order.orderNo,
        isPaySuccess: false,
      }),
      setStorage(keys.cupSticker, null),
      setStorage(keys.isCurrentOrders, true),
    ]);
    return order;
  }

  // The payment

  private async postPaymentOrder(order: MadeOrder): Promise<void> {
    const method = this.means.currentPayment;
    // Whoever has left finds the order among the others.
    if (!method || !this.checkout.isInView()) return;
    void UiFeedback.showLoading({ title: this.texts.common_paying, mask: true });
    const answer = await payBy(method, order, {
      checkout: this.checkout,
      means: this.means,
      confirmTrade: async (tradeNo) => {
        this.tradeNo = tradeNo;
        return (await this.ask('walletPassword')) === 'yes';
      },
    });
    UiFeedback.hideLoading();
    return this.appPaymentResult(answer, order);
  }

  private async appPaymentResult(answer: ChannelAnswer, order: MadeOrder) {
    switch (answer.end) {
      case 'paid':
        this.openOrder = undefined;
        return this.outcome.paymentOrderSuccess(order, answer.payType);
      case 'unpaid':
        this.openOrder = undefined;
        tell(answer.msg || this.texts.common_pay_cancel);
        return this.outcome.unpaidRedirectTo(order, answer.opensOrder);
      case 'cancelled':
        // The next tap makes another order.
        this.openOrder = undefined;
        return tell(this.texts.common_pay_cancel);
      case 'refused':
        // It is over, or was paid elsewhere: the orders tell.
        this.openOrder = undefined;
        return tell(answer.msg || this.texts.common_pay_error);
      case 'failed':
        return tell(answer.msg || this.texts.common_pay_error);
    }
  }
}
