import { action, autorun, computed, runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { track } from '#/api/analytics';
import type { MemberActivityRecord } from '#/api/records/activity';
import { IEventName } from '#/config/analyticsEvents';
import { eventNames } from '#/config/names';
import {
  changeCombo,
  changeProduct,
  hasDiscount,
  hasRedemption,
  type Items,
  mergeSame,
  ofMember,
  type Units,
  withAddOn,
  withdrawn,
  withoutUnits,
} from '#/rules/bag/changes';
import type { BagCheckResult, InvalidBagEntry } from '#/rules/bag/check';
import { mallGroups } from '#/rules/bag/mallGroups';
import { mallPriceOf, unitsOf } from '#/rules/bag/prices';
import {
  type BagSelection,
  type IComboMealItem,
  type IShoppingBagItem,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from '#/rules/bag/records';
import { goodsFields, reportedProducts } from '#/rules/bag/reports';
import type { MenuSection } from '#/rules/menu/menuData';
import { plus } from '#/utils/decimalMath';
import { TeaBag } from './bag/bag';
import { rememberBoughtAtOnce, rememberShop, restoreBags } from './bag/memory';
import { type CheckOptions, checkBag, judgeGoods } from './bag/menuCheck';
import { tellComboLimit, tellGone, tellRedemptionsEnded, tellTooManyCups } from './bag/notices';
import { takeWaitingOrder } from './bag/orderAgain';
import type { CurrentShop } from './currentShop';
import { MallBagStore } from './mallBag';
import { speakAsIn } from './shopLanguage';

interface BagChoice {
  /** The bag of the group order. */
  isParty?: boolean;
}

interface ProductOptions extends BagChoice {
  /** "SP": a tap in the menu's row. "RE": an add-on that goes into the drinks of `pIds`. */
  selectedType?: '' | 'SP' | 'RE';
  pIds?: string[];
}

const trigger: AppEvents['events']['trigger'] = (name, ...values) =>
  AppEvents.getInstance().events.trigger(name, ...values);

/**
 * The bags, and what of them goes to the checkout. The rules are functions in `rules/bag`, what is done with the
 * bags is in `bag/`; this keeps the results.
 */
export class ShoppingBagStore extends MallBagStore {
  private readonly tea = new TeaBag(this);
  private readonly party = new TeaBag(this);

  /** The bags of the last run are there. Before that, writing would lose them. */
  readonly restored = restoreBags(this);

  constructor() {
    super();
    rememberShop(this);
    rememberBoughtAtOnce(this);
    autorun(() => this.keep());
  }

  // The two bags of drinks

  bagOf(isParty = false) {
    return isParty ? this.party : this.tea;
  }

  get shoppingBagList() {
    return this.tea.list;
  }
  get partyBagList() {
    return this.party.list;
  }
  get shoppingBagSelectedItemUniqueIds() {
    return this.tea.selection;
  }
  get partyBagSelectedItemUniqueIds() {
    return this.party.selection;
  }
  get selectedShoppingBagList() {
    return this.tea.selected;
  }
  get selectedPartyShoppingBagList() {
    return this.party.selected;
  }
  get shoppingBagTotalCount() {
    return this.tea.totalCount;
  }
  get partyBagTotalCount() {
    return this.party.totalCount;
  }
  get selectedZolveaBagListCount() {
    return this.tea.selectedCount;
  }
  get selectedPartyBagListCount() {
    return this.party.selectedCount;
  }
  get shoppingBagNoPreMadeTotalCount() {
    return this.tea.noPreMadeTotalCount;
  }
  get partyBagNoPreMadeTotalCount() {
    return this.party.noPreMadeTotalCount;
  }
  get shoppingBagOriginTotalPrice() {
    return this.tea.originTotalPrice;
  }
  get partyBagTotalOriginPrice() {
    return this.party.originTotalPrice;
  }
  get partyBagTotalPrice() {
    return this.party.totalPrice;
  }
  get packingFee() {
    return this.tea.packingFeePrices.boxFee;
  }
  get unIncludePackingFee() {
    return this.tea.packingFeePrices.unIncludeTaxBoxFee;
  }
  get partyPackingFee() {
    return this.party.packingFeePrices.boxFee;
  }
  get isShowShoppingBagDetail() {
    return this.tea.isShowDetail;
  }
  get isShowPartyBagDetail() {
    return this.party.isShowDetail;
  }

  // Counts and sums of everything that goes to the checkout

  /** Drinks and department-store goods share one selection. */
  @computed get selectedMallFusionBagList() {
    return this.mallFusionBagList.filter(({ uniqueId }) => this.tea.selectedKeys.has(uniqueId));
  }

  @computed get selectedMallFusionBagListCount() {
    return unitsOf(this.selectedMallFusionBagList);
  }

  @computed get selectedBagListCount() {
    return this.tea.selectedCount + this.selectedMallFusionBagListCount;
  }

  /** The packing fee as this shop shows prices; -1: none. */
  @computed get shownPackingFee() {
    return this.isShowUnIncludeTaxPrice ? this.unIncludePackingFee : this.packingFee;
  }

  @computed get shoppingBagTotalPrice() {
    const isPacked = this.isSelectPackingFee && this.selectedBagListCount > 0;
    const packing = isPacked ? Math.max(0, this.shownPackingFee) : 0;
    return plus(this.tea.totalPrice, packing, mallPriceOf(this.selectedMallFusionBagList));
  }

  @computed get isShowBoxFeeItem() {
    if (this.shownPackingFee < 0 || this.selectedBagListCount <= 0) return false;
    return !!this.takeoutAddress || this.packingFeeSelfPickDefaultSelect || this.isSelectPackingFee;
  }

  @computed get isShowShoppingBag() {
    const isFilled = this.tea.list.length > 0 || this.mallFusionBagList.length > 0;
    return isFilled && this.takesOrders && !this.shopIsOnlyTakeaway;
  }

  @computed get isShowPartyBag() {
    return this.party.list.length > 0 && this.takesOrders && !this.shopIsOnlyTakeaway;
  }

  @computed get mallFusionDisplayBagList() {
    return mallGroups(this.mallFusionBagList, this.tea.selectedKeys);
  }

  /** Runs whenever something that it reads has changed. */
  private keep() {
    const { tea, party, mallFusionBagList, shop, takesOrders } = this;
    const { list } = tea;
    const isOverLimit =
      !this.ownPlace && this.shopIsServing && tea.noPreMadeTotalCount > Number(shop.limit_cup);
    const isEmpty = !list.length && !mallFusionBagList.length;
    const isPartyEmpty = !party.list.length;

    runInAction(() => {
      if (isOverLimit) tellTooManyCups();
      if (isEmpty || !takesOrders) tea.isShowDetail = false;
      if (isPartyEmpty || !takesOrders) party.isShowDetail = false;
    });
  }

  // The shop

  @action async setShop(
    shop: CurrentShop | null | undefined,
    options: { reFreshOpenScreen?: boolean; isParty?: boolean } = { reFreshOpenScreen: true },
  ) {
    if (!shop) return;
    if (options.isParty) this.enterParty();
    else if (this.ownPlace) return this.changeOwnPlace({ shop });
    const isOther = shop.id !== this.shop.id;
    if (isOther || options.isParty) trigger(eventNames.resetMenuList);
    if (isOther) {
      // Each bag follows its own shop: the checkout of the other one needn't ask anew for what it shows.
      const bag = this.bagOf(options.isParty);
      this.isSelectPackingFee = false;
      bag.distrust();
      bag.offers.clear();
    }
    this.checkPackingFeeChanging(shop);
    this.shop = { ...shop };
    if (!shop.support_takeaway) this.takeoutAddress = null;
    this.setAppointmentStatus(shop);
    if (options.reFreshOpenScreen) trigger(eventNames.openScreenCouponReFresh);
    void speakAsIn(shop);
  }

  /** The customer is back from a group order. */
  @action leaveParty() {
    const { ownPlace: own } = this;
    if (!own) return;
    this.ownPlace = null;
    this.takeoutAddress = own.takeoutAddress;
    if (own.shop.id) void this.setShop(own.shop, {});
    else this.shop = {};
    this.isSelectPackingFee = own.isSelectPackingFee;
  }

  /** Another customer has other prices. */
  distrustBags() {
    this.tea.distrust();
    this.party.distrust();
  }

  // Plain changes

  @action setShoppingBagList(list: TeaBagItem[]) {
    this.tea.list = list;
  }

  @action setShoppingBagSelectedItemUniqueIds(
    selection: readonly BagSelection[],
    { isParty }: BagChoice = {},
  ) {
    this.bagOf(isParty).setSelection(selection);
  }

  @action setIsShowShoppingBagDetail() {
    this.tea.isShowDetail = !this.tea.isShowDetail;
  }

  @action setIsShowPartyBagDetail() {
    this.party.isShowDetail = !this.party.isShowDetail;
  }

  /** Opens or closes the pop-up of a bag. */
  toggleDetail(isParty = false) {
    if (isParty) this.setIsShowPartyBagDetail();
    else this.setIsShowShoppingBagDetail();
  }

  // Drinks come and go

  /** Entries of a SKU in the bag: with different toppings they are several. */
  checkSingleProduct(skuId: number, isParty?: boolean) {
    return this.bagOf(isParty).entriesOfSku(skuId);
  }

  /** Adds units to an entry, or the new item when there is no such entry. */
  @action changeShoppingBagItem(
    activities: readonly MemberActivityRecord[],
    uniqueId: string,
    delta = 1,
    item: TeaBagItem | null = null,
    { isParty, selectedType, pIds }: ProductOptions = {},
  ) {
    if (selectedType === 'RE' && pIds?.length) {
      for (const target of pIds) {
        this.reverseElectionBagItem(activities, delta, item, target, { isParty });
      }
      return;
    }
    const bag = this.bagOf(isParty);
    const isFromRow = selectedType === 'SP';
    const changed = changeProduct(bag.list, { uniqueId, delta, item, isFromRow });
    if (changed.list === bag.list) return;
    bag.select(...(changed.selected ?? []));

    bag.change(changed.list, activities);
    const isOffer = !!item && isProduct(item) && isRedeemed(item);
    // Of two offers in one order the member price stays.
    if (!isOffer && hasRedemption(bag.selected) && hasDiscount(bag.selected)) {
      bag.replace(withdrawn(bag.list));
      bag.shareDiscount(activities);
      tellRedemptionsEnded();
    }
    if (changed.isAdded && hasRedemption(bag.list)) bag.offers.clear();
    else if (changed.isAdded || changed.isRemoved) void bag.offers.refresh();
  }

  /** Puts an add-on into one unit of a drink. */
  @action reverseElectionBagItem(
    activities: readonly MemberActivityRecord[],
    count = 1,
    addOn: TeaBagItem | null = null,
    target = '',
    { isParty }: BagChoice = {},
  ) {
    const bag = this.bagOf(isParty);
    const drink = bag.list.findLast(({ uniqueId }) => uniqueId === target);
    if (!addOn || !drink || !isProduct(addOn) || !isProduct(drink)) return;
    const mixed = withAddOn(drink, addOn, count);
    this.changeShoppingBagItem(activities, target, -1, null, { isParty });
    bag.select(mixed.uniqueId);
    this.changeShoppingBagItem(activities, mixed.uniqueId, 1, mixed, { isParty });
  }

  @action changeComboMealItem(
    uniqueId: string,
    delta = 1,
    item: IComboMealItem | null = null,
    { isParty }: BagChoice = {},
  ) {
    const bag = this.bagOf(isParty);
    const { list, limit } = changeCombo(bag.list, { uniqueId, delta, item });
    bag.change(list);
    if (limit !== undefined) tellComboLimit(limit);
  }

  /** A combo meal was put together anew. */
  @action modifyComboMealItem(uniqueId: string, item: IComboMealItem, { isParty }: BagChoice = {}) {
    const bag = this.bagOf(isParty);
    bag.select(item.uniqueId);
    bag.change(mergeSame(bag.list.map((old) => (old.uniqueId === uniqueId ? item : old))));
  }

  @action clearShoppingBag(isParty = false) {
    this.clearDrinks(isParty);
    // Nobody clears what they don't see.
    if (isParty || !this.sellsMallGoods) return;
    this.bagOf().selection = [];
    this.keptMallGoods = [];
    this.clearFailShoppingBag();
  }

  @action clearDrinks(isParty = false) {
    const bag = this.bagOf(isParty);
    for (const item of bag.list) {
      for (const product of reportedProducts(item)) this.reportCleared(product);
    }
    bag.list = [];
    bag.selection = bag.selection.filter(({ type }) => type === 'mallFusion');
    bag.offers.clear();
  }

  /** What lies there of the department store waits, and is no part of what is ordered next. */
  @action deselectMallGoods() {
    const bag = this.bagOf();
    bag.selection = bag.selection.filter(({ type }) => type !== 'mallFusion');
  }

  /** The goods of the group order's members, all of them selected. By `uId` each entry knows whose it is. */
  @action setPartyBagList(goods: Items) {
    const { party } = this;
    party.distrust();
    party.list = mergeSame(goods.map(ofMember));
    party.selection = [];
    party.select(...party.list.map(({ uniqueId }) => uniqueId));
  }

  private reportCleared(product: IShoppingBagItem) {
    const data = {
      ...goodsFields(product, this.buyWay),
      buyQuantity_var: product.quantity,
      ...(product.attrs && { attr_13_val: product.attrs }),
    };
    track(IEventName.GOODS_CLEAR, '清除购物袋', data);
  }

  /** What was ordered leaves the bag: these units, or all that is selected. */
  @action clearSelectedBagItems({
    isParty,
    ordered = [...this.bagOf(isParty).selected, ...(isParty ? [] : this.selectedMallFusionBagList)],
  }: BagChoice & { ordered?: readonly Units[] } = {}) {
    const bag = this.bagOf(isParty);
    bag.list = withoutUnits(bag.list, ordered);
    if (!isParty) this.keptMallGoods = withoutUnits(this.keptMallGoods, ordered);
    const left = new Set([...bag.list, ...this.keptMallGoods].map(({ uniqueId }) => uniqueId));
    bag.setSelection(bag.selection.filter(({ uniqueId }) => left.has(uniqueId)));
  }

  // The bag against the menu

  /**
   * Holds a bag against the menu of its shop, and says what had to leave it. With `bagList`, the goods of a group
   * order, these are only judged.
   */
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options?: CheckOptions,
  ): Promise<InvalidBagEntry[]>;
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: { bagList: Items },
  ): Promise<BagCheckResult>;
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: CheckOptions & { bagList?: Items } = {},
  ): Promise<InvalidBagEntry[] | BagCheckResult> {
    const { bagList } = options;
    return bagList
      ? judgeGoods(this, shopId, sections, bagList)
      : checkBag(this, shopId, sections, options);
  }

  /** These leave the bag, and the customer is told. */
  @action showInvalidProductsTip(
    invalid: readonly InvalidBagEntry[],
    callback?: () => void,
    { notJump = false, source = '' }: { notJump?: boolean; source?: '' | 'party' } = {},
  ) {
    const bag = this.bagOf(source === 'party');
    const gone = new Set(invalid.map(({ uniqueId }) => uniqueId));
    const left = bag.list.filter(({ uniqueId }) => !gone.has(uniqueId));
    if (left.length < bag.list.length) bag.change(left);
    const names = invalid.map(({ name }) => name);
    tellGone(names, { leadsToMenu: !notJump, onRead: callback });
  }

  /** Goods of a past order that wait for a menu go into the bag. */
  checkOneMoreOrder(
    shopId: number,
    sections: readonly MenuSection[],
    activities: readonly MemberActivityRecord[],
  ) {
    return takeWaitingOrder(this, { shopId, sections, activities });
  }

  /** Asks what the selection of a bag makes cheaper. */
  getRedemptionsActivity({ isParty }: BagChoice = {}) {
    return this.bagOf(isParty).offers.refresh();
  }
}
