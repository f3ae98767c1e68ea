import { askModal, tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import type { ModalOptions } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { isBusy } from '#/api/client';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import { isProduct } from '#/rules/bag/records';
import { type Prompt, settPrompt } from '#/rules/checkout/constants';
import { isDelivered, type Obstacle, obstaclesTo } from '#/rules/checkout/obstacles';
import { orderRefusal } from '#/rules/checkout/refusals';
import { refreshMallGoods } from '#/store/bag/mallGoods';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import type { Reply } from './CheckoutQuestions';
import type { Checkout } from './context';
import { follow, showPrompt } from './lead';
import type { MallShare } from './MallShare';
import type { TeaShare } from './TeaShare';

/** Checks whether the order can be made, and helps the customer with what stands in the way. */
export class Readiness {
  private isShopConfirmed = false;

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
    private readonly askForShop: () => Promise<Reply>,
  ) {}

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  private get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  /** Returns whether the order can be made. If not, the customer is told why. */
  async checkPayment() {
    const { bags, tea, mall } = this;
    const obstacles = obstaclesTo({
      items: tea.items,
      selectMode: tea.selectMode,
      needsTime: bags.shopClosedAndSupportAppoint || this.checkout.isAppoint,
      hasTime: !!tea.times.pickupTimePeriod.timeValue,
      hasAddress: !!tea.zolveaAddress,
      phone: tea.phone,
      shop: bags.shop,
      isAirportShop: bags.isAirportShop,
      isHighTrainShop: bags.isHighTrainShop,
      hasMallGoods: mall.items.length > 0,
      hasMallAddress: !!mall.mallAddress,
    });
    for (const obstacle of obstacles) {
      if (!(await this.overcome(obstacle))) return false;
    }
    return true;
  }

  private overcome(obstacle: Obstacle): Promise<boolean> | boolean {
    const { texts } = this;
    switch (obstacle) {
      case 'noTime':
        return this.stop(texts.sett_null_appoint_time_toast);
      case 'noAddress':
        return this.stop(texts.sett_null_address_toast);
      case 'noPhone':
        return this.stop(texts.sett_null_phone_toast);
      case 'notDelivered':
        return this.unDeliveryGoods();
      case 'manyShops':
        return this.unStoreDensity();
      case 'airport':
        return this.confirmShop(settPrompt(texts).isAirportStore);
      case 'highTrain':
        return this.confirmShop(settPrompt(texts).isHighTrainShop);
      case 'noMallAddress':
        return this.askForMallAddress();
    }
  }

  private stop(title?: string) {
    tell(title);
    return false;
  }

  private async unDeliveryGoods() {
    const { texts, tea, checkout, bags } = this;
    const left = tea.items.filter((item) => !isDelivered(item));
    const [first] = left;
    if (!first) return true;
    const part = isProduct(first)
      ? first
      : (first.items.find(({ supportTakeaway }) => supportTakeaway === false) ?? first);
    const isRemoved = await askModal({
      content: LangStore.template(texts.sett_tip_no_delivery, { name: part.name }),
      confirmText: texts.common_ok,
      cancelText: texts.common_isok,
    });
    if (!isRemoved) return false;
    bags.clearSelectedBagItems({ isParty: checkout.isParty, ordered: left });
    Navigator.back();
    return false;
  }

  /** Has the customer confirm the shop where several are close together. */
  private async unStoreDensity() {
    if (this.isShopConfirmed) return true;
    const { SHOW_SURE_SHOP_MODAL, SHOW_SURE_SHOP_MODAL_BUTTON } = IEventName;
    track(SHOW_SURE_SHOP_MODAL, '弹起门店密集提示框');
    const answer = await this.askForShop();
    if (answer === 'close') return false;
    const buttonType = answer === 'yes' ? 'b' : 'a';
    track(SHOW_SURE_SHOP_MODAL_BUTTON, '点击门店密集提示框的按钮', { buttonType });
    this.isShopConfirmed = answer === 'yes';
    if (answer === 'no') follow('otherShop', this.checkout, this.tea.times);
    return this.isShopConfirmed;
  }

  private confirmShop(prompt: Prompt) {
    return showPrompt(prompt, this.checkout, this.tea.times);
  }

  /** Tells the customer why the server refused the order, and offers a way on. */
  async tellRefusal(answer: Parameters<typeof orderRefusal>[0]) {
    const refusal = orderRefusal(answer, this.texts);
    const { mall } = this;
    // Refreshing the goods shows the remaining stock of each in the bag.
    if (mall.items.length && !isBusy(answer.code)) {
      await refreshMallGoods(this.bags, { areOffersWanted: true });
      if (mall.limits.checkBagLimits()) return;
      // The price of a flash sale doesn't change.
      const isDirect = mall.isBoughtAtOnce && this.checkout.seckillNo === undefined;
      if (isDirect && 'modal' in refusal && (refusal.confirm || !mall.items.length)) {
        return this.tellDirectBuyer(refusal.modal);
      }
      const isShort = mall.items.some(({ quantity, stock = quantity }) => quantity > stock);
      if (isShort && 'modal' in refusal && refusal.confirm === 'menu') {
        if (await askModal(refusal.modal)) mall.limits.onClickCloseTips();
        return;
      }
    }
    // The coupon may have been used elsewhere. If the server is busy, the order itself may hold it.
    if (!isBusy(answer.code)) {
      this.tea.checkCoupons();
      void mall.checkCoupons();
    }
    if ('toast' in refusal) tell(refusal.toast);
    else void showPrompt(refusal, this.checkout, this.tea.times);
  }

  /**
   * Goods that are bought directly are in no bag, so the customer keeps them here at their new price. If
   * that isn't the reason, the message leads back to the product.
   */
  private async tellDirectBuyer(modal: ModalOptions) {
    const { mall } = this;
    if (await mall.hasNewTotal()) {
      void askModal({ ...modal, title: undefined, content: menuTexts.pricesChanged });
    } else if (await askModal(modal)) mall.limits.onClickCloseTips();
  }

  private async askForMallAddress() {
    const isWanted = await askModal({
      title: checkoutTexts.noMallAddress,
      confirmText: checkoutTexts.addAddress,
      cancelText: checkoutTexts.noAddressNow,
      confirmColor: colors.gold,
    });
    if (isWanted) this.mall.chooseAddress();
    return false;
  }
}
