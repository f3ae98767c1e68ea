import { action, observableRef } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getOrderPeriod } from '#/api/checkout';
import { checkProductsStock } from '#/api/mall';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { hasRedemption } from '#/rules/bag/changes';
import { freeCupDeal } from '#/rules/bag/freeCups';
import { isCombo } from '#/rules/bag/records';
import { findOffers } from '#/store/bag/mallGoods';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { settleOrders } from '#/store/orders/settleOrders';
import type { Stores } from '#/store/registry';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { handOverDrinks } from './handOver';
import { reportCheckout } from './reports';

export interface GateOptions {
  isParty?: boolean;
  /** Runs before the checkout opens. */
  onSettleAction?: () => void;
  /** The group order was opened from the web, and continues there. */
  needCode?: boolean;
}

/** Cup limit of an order if the shop sets none. */
const noLimit = 999;
const shortStockToast = 2800;

export interface FreeCupTip {
  /** Cups that are missing for the deal. */
  shortCups: number;
  /** The deal: this many paid cups earn `free` ones. */
  cup: number;
  free: number;
  isCanGoSettlementPage: boolean;
  isAppointStatus: boolean;
}

/** Checks whether the selection can be ordered, and opens the checkout. */
export class CheckoutGate {
  private isRunning = false;
  /** Free cups that the customer could still earn, offered before the checkout. */
  @observableRef accessor freeCupTip: FreeCupTip | null = null;

  constructor(private readonly stores: Stores) {}

  /** Ignores taps while a check is running. */
  async goSettlement(options: GateOptions = {}) {
    if (this.isRunning) return;
    this.isRunning = true;
    try {
      await this.run(options);
    } finally {
      this.isRunning = false;
    }
  }

  @action offer(tip: FreeCupTip | null) {
    this.freeCupTip = tip;
  }

  private get texts() {
    return LangStore.getLang(this.stores.user.lang, 'index');
  }

  private async run(options: GateOptions): Promise<void> {
    const { shoppingBagStore: bags } = this.stores;
    const { texts } = this;
    const count = options.isParty ? bags.selectedPartyBagListCount : bags.selectedBagListCount;
    if (count <= 0) return tell(texts.index_select_one_tip);
    const hasTea = bags.selectedZolveaBagListCount > 0;
    const hasMallGoods = bags.selectedMallFusionBagListCount > 0;
    const isOnlyMall = !hasTea || (!bags.isShowShoppingBag && hasMallGoods);
    if (options.isParty || !isOnlyMall) {
      if (!(await this.isBagChecked(!!options.isParty))) return;
    }
    if (options.isParty) return handOverDrinks(this.stores, options);

    const { shop, takeoutAddress } = bags;
    const isBelowMinimum = bags.bagOf().cost.missing > 0;
    const offers = soon(findOffers(bags, bags.selectedMallFusionBagList), undefined);
    const isShort = hasMallGoods && (await this.checkMallProductsStock());
    await offers;
    const canPay = !isBelowMinimum && !isShort;

    // A shop that takes no orders has no free cups to offer.
    const deal = bags.isShowShoppingBag ? this.judgeMaiZengActivity() : null;
    if (deal) {
      const { canGoNext, isAppointStatus } = await this.checkOrderAppointStatusGoNext();
      this.offer({ ...deal, isCanGoSettlementPage: canPay && canGoNext, isAppointStatus });
    }
    // `checkMallProductsStock` has deselected the goods that are out of stock.
    const hasGoodsLeft = bags.selectedMallFusionBagListCount > 0;
    if (!bags.isShowShoppingBag && hasGoodsLeft && shop.id && hasTea) {
      return this.offerMallGoodsOnly(options);
    }
    if (!canPay || deal) return;

    const limit = shop.limit_cup ?? noLimit;
    if (bags.shoppingBagNoPreMadeTotalCount > limit) {
      tell(LangStore.template(texts.index_over_cups, { limit_cup: limit }));
      if (!bags.isShowShoppingBagDetail) bags.setIsShowShoppingBagDetail();
      return;
    }
    void UiFeedback.showLoading({ title: texts.common_loading });
    const { canGoNext, isAppointStatus } = await this.checkOrderAppointStatusGoNext();
    UiFeedback.hideLoading();
    // Another window of the app may have changed the bag meanwhile.
    if (!isOnlyMall && !bags.bagOf().isChecked) return this.run(options);
    if (canGoNext) return this.openSettlement(isAppointStatus, options);
    const { go_sett_no_appointment } = LangStore.getLang('', 'settlement');
    const type = takeoutAddress ? texts.index_takeaway : texts.index_self_pick;
    void UiFeedback.showModal({
      isAboutShop: true,
      title: texts.common_hint,
      content: LangStore.template(go_sett_no_appointment, { type }),
      showCancel: false,
      confirmText: texts.common_know,
    });
  }

  /**
   * Checks the bag against the shop's current menu and redemption rules. If the price changes, the
   * customer has to confirm by another tap.
   */
  private async isBagChecked(isParty: boolean) {
    const { shoppingBagStore: bags } = this.stores;
    const bag = bags.bagOf(isParty);
    bag.renew();
    if (bag.isChecked && !hasRedemption(bag.selected)) return true;
    const { texts } = this;
    const before = bag.totalPrice;
    void UiFeedback.showLoading({ title: texts.common_loading });
    const invalid = bag.isChecked ? [] : await holdAgainstMenu(this.stores, isParty);
    // The selection may no longer earn its redemptions.
    if (hasRedemption(bag.selected)) await bags.getRedemptionsActivity({ isParty });
    UiFeedback.hideLoading();
    if (invalid.length) return false;
    if (!bag.isChecked) tell(menuTexts.pricesUnknown);
    else if (bag.totalPrice === before) return true;
    else tell(menuTexts.pricesChanged);
    return false;
  }

  private openSettlement(isAppoint: boolean, { onSettleAction }: GateOptions) {
    const { shoppingBagStore: bags } = this.stores;
    if (bags.mallFusionImmediatelyBuyBagList.length) bags.setMallFusionImmediatelyBuyBagList([]);
    onSettleAction?.();
    Navigator.to(url(routes.settlement, { isAppoint: isAppoint ? 1 : 0 }));
    reportCheckout(bags);
    if (bags.isShowShoppingBagDetail) bags.setIsShowShoppingBagDetail();
  }

  /** Offers to order the department store's goods alone while the shop makes no drinks. */
  private offerMallGoodsOnly(options: GateOptions) {
    const { shoppingBagStore: bags } = this.stores;
    const { texts } = this;
    const name = bags.shop.name || menuTexts.shop;
    const isBusy = bags.shopIsBusy;
    void UiFeedback.showModal({
      isAboutShop: true,
      title: isBusy ? menuTexts.busyTitle : menuTexts.closedTitle,
      content: isBusy ? menuTexts.busyText : LangStore.template(menuTexts.closedText, { name }),
      confirmText: texts.index_settle_accounts,
      cancelText: menuTexts.keepChoosing,
      onConfirmPress: () => {
        this.cancelSelectAllZolveaProducts();
        this.openSettlement(false, options);
      },
    });
  }

  cancelSelectAllZolveaProducts() {
    const { shoppingBagStore: bags } = this.stores;
    bags.setShoppingBagSelectedItemUniqueIds(
      bags.shoppingBagSelectedItemUniqueIds.filter(({ type }) => type === 'mallFusion'),
    );
  }

  /** Whether the selected drinks have to be scheduled, and whether a time is available. */
  async checkOrderAppointStatusGoNext() {
    const { shoppingBagStore: bags } = this.stores;
    const { isAppointmentStatus, shopClosedAndSupportAppoint, shopIsInService, shop } = bags;
    const drinks = bags.selectedShoppingBagList;
    const mustBeBooked = drinks
      .filter(isCombo)
      .some(
        ({ appointable, on_sale_time }) =>
          appointable &&
          (shopClosedAndSupportAppoint || (!on_sale_time && shop.appointable && shopIsInService)),
      );
    const isBooked = mustBeBooked || (isAppointmentStatus && drinks.length > 0);
    if (!isBooked) return { isAppointStatus: false, canGoNext: true };
    return { isAppointStatus: true, canGoNext: !(await this.checkNoAppointOrderQuota()) };
  }

  async checkNoAppointOrderQuota() {
    const { shop, takeoutAddress, selectedShoppingBagList } = this.stores.shoppingBagStore;
    const { code, data } = await getOrderPeriod({
      shopId: shop.id ?? 0,
      takeType: takeoutAddress ? 2 : 1,
      comboMealBusniessTime: selectedShoppingBagList.filter(isCombo).map((combo) => ({
        limitDays: combo.limit_days,
        startTime: combo.start_time,
        endTime: combo.end_time,
        activityNo: combo.activityNo,
        comboNo: combo.comboMealNo,
      })),
    });
    const days = (code === 0 && data) || [];
    return !days.some(({ timeDetailVos }) => timeDetailVos.some(({ orderFlag }) => orderFlag));
  }

  /** Deselects goods that are out of stock. Returns whether there were any. */
  async checkMallProductsStock() {
    const { shoppingBagStore: bags } = this.stores;
    const goods = bags.selectedMallFusionBagList;
    const barCodeListStr = goods.map(({ barcode }) => barcode).join(',');
    await settleOrders();
    const { code, data } = await checkProductsStock({ barCodeListStr });
    const stock = code === 0 && data ? data : {};
    // The bag shows how many are left.
    bags.setMallStock(stock);
    const short = goods
      .filter((item, index) => goods.findIndex(({ barcode }) => barcode === item.barcode) === index)
      .filter(({ barcode, quantity }) => Number(stock[barcode] ?? quantity) < quantity)
      .map(({ uniqueId }) => uniqueId);
    if (!short.length) return false;
    tell(this.texts.index_mall_bag_partial_no_stock, shortStockToast);
    bags.setShoppingBagSelectedItemUniqueIds(
      bags.shoppingBagSelectedItemUniqueIds.filter(({ uniqueId }) => !short.includes(uniqueId)),
    );
    return true;
  }

  /** What is missing for free cups. Null if nothing is missing or no cup counts yet. */
  judgeMaiZengActivity() {
    const bag = this.stores.shoppingBagStore.bagOf();
    const deal = freeCupDeal(bag.freeCupActivity, bag.selected);
    if (!deal || deal.counted === 0 || deal.counted >= deal.cup) return null;
    const { cup, free, counted } = deal;
    return { shortCups: cup - counted, cup: cup - free, free };
  }
}
