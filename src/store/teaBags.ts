import { action, computed } from 'mobx';
import { track } from '#/api/analytics';
import type { MemberActivityRecord } from '#/api/records/activity';
import { IEventName } from '#/config/analyticsEvents';
import {
  changeCombo,
  changeProduct,
  choiceOf,
  hasRedemption,
  type Items,
  isOrdered,
  mergeSame,
  ofMember,
  type Units,
  withdrawn,
  withLimitOf,
  withoutUnits,
} from '#/rules/bag/changes';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { withAddOn } from '#/rules/bag/entry';
import { discountedKey } from '#/rules/bag/keys';
import { mallGroups } from '#/rules/bag/mallGroups';
import { mallPriceOf, priceOf, unitsOf } from '#/rules/bag/prices';
import {
  type BagSelection,
  type IComboMealItem,
  type IShoppingBagItem,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from '#/rules/bag/records';
import { goodsFields, reportedProducts } from '#/rules/bag/reports';
import { hasDiscount } from '#/rules/bag/shares';
import type { TaxIn } from '#/rules/bag/unitPrice';
import { plus } from '#/utils/decimalMath';
import { TeaBag } from './bag/bag';
import { tellGone, tellRedemptionsEnded } from './bag/notices';
import { MallBagStore } from './mallBag';

interface BagChoice {
  /** Selects the bag of the group order instead of the customer's own. */
  isParty?: boolean;
}

interface ProductOptions extends BagChoice {
  /** "SP": tapped in a row of the menu. "RE": an add-on for the drinks with the keys `pIds`. */
  selectedType?: '' | 'SP' | 'RE';
  pIds?: string[];
}

/** The contents, selection and totals of the customer's own bag and of the group order's bag. */
export class TeaBagsStore extends MallBagStore {
  protected readonly tea = new TeaBag(this);
  protected readonly party = new TeaBag(this, true);
  /** Number of the group order, while its bag holds what this customer chooses for it. */
  choosingFor: string | undefined;
  /** What was sent from this bag may have arrived, but the response is lost. */
  hasSentUnheard = false;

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
  get selectedShoppingBagList() {
    return this.tea.selected;
  }
  get selectedPartyShoppingBagList() {
    return this.party.selected;
  }
  get shoppingBagTotalCount() {
    return this.tea.totalCount;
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
  get shoppingBagOriginTotalPrice() {
    return this.tea.originTotalPrice;
  }
  get partyBagTotalPrice() {
    return this.party.totalPrice;
  }
  /** The fee that the checkout asks for; -1 if there is none. */
  get packingFee() {
    const { boxFee } = this.tea.packingFeePrices;
    return boxFee < 0 ? boxFee : this.tea.cost.packingFee;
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

  /** Packing fee as this shop displays it, with or without tax; -1 if there is none. */
  @computed get shownPackingFee() {
    return this.isShowUnIncludeTaxPrice ? this.unIncludePackingFee : this.packingFee;
  }

  private totalWith(tax: TaxIn) {
    const isPacked = this.isSelectPackingFee && this.selectedBagListCount > 0;
    const fee = tax === 'none' ? this.unIncludePackingFee : this.packingFee;
    const drinks = priceOf(this.tea.selected, tax);
    return plus(
      drinks,
      isPacked ? Math.max(0, fee) : 0,
      mallPriceOf(this.selectedMallFusionBagList),
    );
  }

  @computed get shoppingBagTotalPrice() {
    return this.totalWith(this.shownTax);
  }

  /** The total with tax, which the checkout begins with. That of a group order has no packing yet. */
  totalWithTax(isParty = false) {
    return isParty ? priceOf(this.party.selected, 'inShop') : this.totalWith('inShop');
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
    this.toggleDetail();
  }

  /** Opens or closes the pop-up that lists the contents of a bag. */
  @action toggleDetail(isParty = false) {
    const bag = this.bagOf(isParty);
    bag.isShowDetail = !bag.isShowDetail;
  }

  // Adding and removing

  /** Number of entries with this SKU. Each choice of toppings is an entry of its own. */
  checkSingleProduct(skuId: number, isParty?: boolean) {
    return this.bagOf(isParty).entriesOfSku(skuId);
  }

  /** Changes the quantity of an entry by `delta`, or adds `item` if there is no such entry. */
  @action changeShoppingBagItem(
    activities: readonly MemberActivityRecord[],
    uniqueId: string,
    delta = 1,
    item: TeaBagItem | null = null,
    { isParty, selectedType, pIds }: ProductOptions = {},
  ) {
    if (selectedType === 'RE' && pIds?.length) {
      for (const target of pIds) this.putIntoDrink(activities, delta, item, target, { isParty });
      return;
    }
    const bag = this.bagOf(isParty);
    const isOffer = !!item && isProduct(item) && isRedeemed(item);
    // The customer gets only one. If it was unticked, it is still in the bag.
    if (isOffer && bag.list.some((other) => other.uniqueId === uniqueId)) {
      bag.select(uniqueId);
      bag.shareOffers(activities);
      return;
    }
    const isFromRow = selectedType === 'SP';
    const changed = changeProduct(bag.list, { uniqueId, delta, item, isFromRow });
    if (changed.list === bag.list) return;
    bag.select(...(changed.selected ?? []));

    bag.change(changed.list, activities);
    // Redemptions taken next to discounted drinks end with the next change of the drinks.
    if (!isOffer && hasRedemption(bag.selected) && hasDiscount(bag.selected)) {
      bag.replace(withdrawn(bag.list));
      bag.shareOffers(activities);
      tellRedemptionsEnded();
    }
    if (changed.isAdded && hasRedemption(bag.list)) bag.offers.clear();
    else if (changed.isAdded || changed.isRemoved) void bag.offers.refresh();
  }

  /** Puts an add-on, `count` times, into one unit of the drink with the key `target`. */
  private putIntoDrink(
    activities: readonly MemberActivityRecord[],
    count: number,
    addOn: TeaBagItem | null,
    target: string,
    { isParty }: BagChoice,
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
    const { list } = changeCombo(bag.list, { uniqueId, delta, item });
    bag.change(list, undefined, true);
  }

  /** Replaces a combo meal after the customer has edited its products. */
  @action modifyComboMealItem(uniqueId: string, item: IComboMealItem, { isParty }: BagChoice = {}) {
    const bag = this.bagOf(isParty);
    bag.select(item.uniqueId);
    const edited = bag.list.map((old) => {
      if (old.uniqueId !== uniqueId) return old;
      const ids = choiceOf(old) === choiceOf(item) ? old.ids : undefined;
      return { ...item, quantity: old.quantity, ids };
    });
    bag.change(mergeSame(withLimitOf(item, edited)), undefined, true);
  }

  @action clearShoppingBag(isParty = false) {
    this.clearDrinks(isParty);
    // Department-store goods are hidden in a shop that doesn't sell them, and must survive this.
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

  /** Leaves department-store goods in the bag, but out of the next order. */
  @action deselectMallGoods() {
    const bag = this.bagOf();
    bag.selection = bag.selection.filter(({ type }) => type !== 'mallFusion');
  }

  /**
   * Fills the group order's bag, and selects `drinks`. With `choosingFor`, the customer goes on choosing for
   * that group order.
   */
  @action setPartyBagList(drinks: Items, choosingFor?: string, unselected: Items = []) {
    const { party } = this;
    this.choosingFor = choosingFor;
    this.hasSentUnheard = false;
    party.distrust();
    const chosen = mergeSame(drinks.map(ofMember));
    const keys = chosen.map(({ uniqueId }) => uniqueId);
    // Some cups of a drink can be selected and others not. With the same key, all of them would be.
    const others = mergeSame(unselected.map(ofMember)).map((item) =>
      keys.includes(item.uniqueId)
        ? { ...item, uniqueId: discountedKey(item.uniqueId, item.activityId) }
        : item,
    );
    party.list = [...chosen, ...others];
    party.selection = [];
    party.select(...keys);
  }

  private reportCleared(product: IShoppingBagItem) {
    const data = {
      ...goodsFields(product, this.buyWay),
      buyQuantity_var: product.quantity,
      ...(product.attrs && { attr_13_val: product.attrs }),
    };
    track(IEventName.GOODS_CLEAR, '清除购物袋', data);
  }

  /** Removes ordered units from the bag; without `ordered`, everything that is selected. */
  @action clearSelectedBagItems({
    isParty,
    ordered = [...this.bagOf(isParty).selected, ...(isParty ? [] : this.selectedMallFusionBagList)],
  }: BagChoice & { ordered?: readonly Units[] } = {}) {
    const bag = this.bagOf(isParty);
    bag.list = withoutUnits(bag.list, ordered, choiceOf);
    if (!isParty) this.keptMallGoods = withoutUnits(this.keptMallGoods, ordered);
    const left = new Set([...bag.list, ...this.keptMallGoods].map(({ uniqueId }) => uniqueId));
    bag.setSelection(bag.selection.filter(({ uniqueId }) => left.has(uniqueId)));
  }

  /** Selects what is left in the bag of an order that was cancelled. */
  @action selectOrdered({ isParty, ordered }: BagChoice & { ordered: readonly Units[] }) {
    const bag = this.bagOf(isParty);
    const again = bag.list.filter((item) => isOrdered(item, ordered));
    bag.select(...again.map(({ uniqueId }) => uniqueId));
  }

  /** Removes entries that can't be ordered any more, and tells the customer. */
  showInvalidProductsTip(
    invalid: readonly InvalidBagEntry[],
    callback?: () => void,
    { notJump = false, source = '' }: { notJump?: boolean; source?: '' | 'party' } = {},
  ) {
    const bag = this.bagOf(source === 'party');
    const gone = new Set(invalid.map(({ uniqueId }) => uniqueId));
    const left = bag.list.filter(({ uniqueId }) => !gone.has(uniqueId));
    if (left.length < bag.list.length) bag.adapt(() => bag.change(left));
    const names = invalid.map(({ name }) => name);
    tellGone(names, { leadsToMenu: !notJump, onRead: callback });
  }

  /** Updates the redemptions that the selected drinks earn. */
  getRedemptionsActivity({ isParty }: BagChoice = {}) {
    return this.bagOf(isParty).offers.refresh();
  }
}
