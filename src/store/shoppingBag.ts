import { action, autorun, computed, observable, observableRef, reaction, runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import type { BoxFee } from '#/api/records/shop';
import { getComboMealDetail, getProductDetail, getRedemptionActivity } from '#/api/shop';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import {
  type Changed,
  changeCombo,
  changeProduct,
  hasDiscount,
  hasRedemption,
  type Items,
  mergeSame,
  ofMember,
  shareDiscount,
  type Units,
  withAddOn,
  withdrawn,
  withoutUnits,
} from '#/rules/bag/changes';
import {
  type BagCheckResult,
  candidatesFor,
  checkItems,
  combosOf,
  type InvalidBagEntry,
  type PresentMenu,
  type ShopHours,
  withDetails,
} from '#/rules/bag/check';
import { entryFromOrder } from '#/rules/bag/orderAgain';
import { mallPriceOf, unitsOf } from '#/rules/bag/prices';
import {
  type BagSelection,
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type MallShoppingBagItem,
  type RedemptionOffer,
  type TeaBagItem,
} from '#/rules/bag/records';
import { goodsFields, reportedProducts } from '#/rules/bag/reports';
import type { MenuSection } from '#/rules/menu/menuData';
import { plus } from '#/utils/decimalMath';
import { like, type Shape } from '#/utils/shape';
import { productDiscountOf } from './activity';
import { TeaBag } from './bag/bag';
import { type CurrentShop, CurrentShopStore } from './currentShop';
import { MenuProductCache } from './menu/menuProductCache';
import { storedFailed, storedGoods, storedSelection, storedTea } from './storedBags';

const { isHKshop, isSingapore, isJapan, isAomen, eventNames, localStorageKeys: keys } = AppConfig;

interface BagChoice {
  /** The bag of the group order. */
  isParty?: boolean;
}

interface CheckOptions extends BagChoice {
  activities?: readonly MemberActivityRecord[];
}

interface ProductOptions extends BagChoice {
  /** "SP": a tap in the menu's row. "RE": an add-on that goes into the drinks of `pIds`. */
  selectedType?: '' | 'SP' | 'RE';
  pIds?: string[];
}

/** Department-store goods as the bag shows them: those of an activity stand together. */
export interface MallBagGroup {
  mallActivityId: string;
  activities: MallShoppingBagItem['activities'];
  items: (MallShoppingBagItem & { isSelect: boolean })[];
}

const addressMemory = 'takeoutAddress';
const packingMemory = 'isSelectPackingFee';
const tellCountAfter = 500;
const tellOffersAfter = 1200;
const comboLimitToast = 3800;

const trigger: AppEvents['events']['trigger'] = (name, ...values) =>
  AppEvents.getInstance().events.trigger(name, ...values);

const texts = () => LangStore.getLang('', 'index');

function shopLanguage({ city_code, country_code }: CurrentShop) {
  if (isHKshop(city_code)) return 'zh-HK';
  if (isSingapore(country_code)) return 'en-US';
  if (isJapan(country_code)) return 'ja-JP';
  if (isAomen(city_code)) return 'zh-MO';
  return 'zh-CN';
}

/** An answer of the shop, also that it hasn't got something: its own codes have four digits. */
const isAnswered = ({ code, data }: ApiResponse) =>
  Number(code) === 0 ? !!data : Number(code) >= 1000 && Number(code) < 10_000;

/** Whether packing is chosen beforehand, for delivery and for pickup. */
const packsDelivery = (fee: BoxFee | undefined) => !!fee && (fee.goShowFlag ?? true);
const packsPickup = (fee: BoxFee | undefined) => !!fee && (fee.selfShowFlag ?? false);

/** What was put into a bag before the stored one was read joins it. */
const joined = <Item extends { uniqueId: string; quantity: number }>(
  stored: readonly Item[],
  added: readonly Item[],
): Item[] => {
  const isNew = ({ uniqueId }: Item) => !stored.some((item) => item.uniqueId === uniqueId);
  const raised = stored.map((item) => {
    const same = added.find(({ uniqueId }) => uniqueId === item.uniqueId);
    return same ? { ...item, quantity: item.quantity + same.quantity } : item;
  });
  return [...added.filter(isNew), ...raised];
};

/**
 * The bags, and what of them goes to the checkout. The rules are functions in `bag/`; this keeps their
 * results, stores them on the phone and tells the rest of the app.
 */
export class ShoppingBagStore extends CurrentShopStore {
  private readonly tea = new TeaBag(this);
  private readonly party = new TeaBag(this);

  @observableRef accessor mallFusionBagList: MallShoppingBagItem[] = [];
  /** Goods that are bought at once, past the bag. */
  @observableRef accessor mallFusionImmediatelyBuyBagList: MallShoppingBagItem[] = [];
  /** Goods that can't be bought any more. */
  @observableRef accessor departmentfailBagList: MallShoppingBagItem[] = [];
  /** By item number. */
  @observableRef accessor departmentSaleStrategy: Record<string, MallSaleStrategy> = {};
  @observable accessor isSelectPackingFee = false;

  /** The bags of the last run are there. Before that, writing would lose them. */
  readonly restored = this.initialShoppingBagData();
  private readonly offerRequests = new Map<TeaBag, number>();

  constructor() {
    super();
    this.rememberShop();
    autorun(() => this.keep());
    reaction(
      () => this.shoppingBagTotalCount + this.mallBagTotalCount,
      () => setTimeout(() => trigger(eventNames.shoppingBagCountChange), tellCountAfter),
    );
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

  @computed get mallBagTotalCount() {
    return unitsOf(this.mallFusionBagList);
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

  get packingFeeTakeawayDefaultSelect() {
    return packsDelivery(this.shop.box_fee_vo);
  }

  get packingFeeSelfPickDefaultSelect() {
    return packsPickup(this.shop.box_fee_vo);
  }

  @computed get isShowShoppingBag() {
    const isFilled = this.tea.list.length > 0 || this.mallFusionBagList.length > 0;
    return isFilled && this.takesOrders && !this.shopIsOnlyTakeaway;
  }

  @computed get isShowPartyBag() {
    return this.party.list.length > 0 && this.takesOrders;
  }

  @computed private get takesOrders() {
    return this.shopIsServing || this.isAppointmentStatus;
  }

  @computed get mallFusionDisplayBagList(): MallBagGroup[] {
    const groups: Record<string, MallBagGroup> = {};
    const others: MallBagGroup = { mallActivityId: '', activities: null, items: [] };
    for (const item of this.mallFusionBagList) {
      const { mallActivityId, activities } = item;
      let group = others;
      if (mallActivityId) {
        groups[mallActivityId] ??= { mallActivityId, activities, items: [] };
        group = groups[mallActivityId];
      }
      group.items.push({ ...item, isSelect: this.tea.selectedKeys.has(item.uniqueId) });
    }
    return [...Object.values(groups), ...(others.items.length ? [others] : [])];
  }

  // On the phone

  private async initialShoppingBagData() {
    const [mall, tea, selection, fail] = await Promise.all([
      getStorage(keys.mallFusionBag, storedGoods),
      getStorage(keys.shoppingBag, storedTea),
      getStorage(keys.selectedBagItemUniqueIds, storedSelection),
      getStorage(keys.failBagList, storedFailed),
    ]);
    const { tea: bag } = this;
    this.share<readonly TeaBagItem[]>(
      keys.shoppingBag,
      storedTea,
      () => bag.list,
      (list) => {
        bag.list = list;
        bag.distrust();
      },
    );
    this.share<readonly BagSelection[]>(
      keys.selectedBagItemUniqueIds,
      storedSelection,
      () => bag.selection,
      (list) => {
        bag.selection = list;
      },
    );
    this.share(
      keys.mallFusionBag,
      storedGoods,
      () => this.mallFusionBagList,
      (list) => {
        this.mallFusionBagList = list;
      },
    );
    this.share(
      keys.failBagList,
      storedFailed,
      () => ({ failBagList: this.departmentfailBagList }),
      ({ failBagList }) => {
        this.departmentfailBagList = failBagList;
      },
    );
    runInAction(() => {
      bag.selection = [...(selection ?? []), ...bag.selection];
      bag.list = joined(tea ?? [], bag.list);
      this.mallFusionBagList = joined(mall ?? [], this.mallFusionBagList);
      this.departmentfailBagList = fail?.failBagList ?? [];
    });
  }

  /** Stores a list when it has changed here, and takes it over when another window has changed it. */
  private share<Value>(
    key: string,
    shape: Shape<Value>,
    read: () => Value,
    take: (value: Value) => void,
  ) {
    let isTaking = false;
    reaction(read, (value) => {
      // Written back, it would undo what the other window has stored since.
      if (!isTaking) void setStorage(key, value);
    });
    onStoredElsewhere(key, shape, (value) => {
      isTaking = true;
      runInAction(() => take(value));
      isTaking = false;
    });
  }

  /** A reload leaves the customer in the shop of the open pages. */
  private rememberShop() {
    const shop = tabMemory.read(keys.shop, like<CurrentShop>({ id: 0 }));
    if (shop?.id) {
      this.shop = shop;
      this.takeoutAddress = tabMemory.read(addressMemory, like<DeliveryAddress>({ id: 0 })) ?? null;
      this.isSelectPackingFee = !!tabMemory.read(packingMemory, like<boolean>(true));
      this.setAppointmentStatus(shop);
    }
    reaction(
      () => this.shop,
      (now) => {
        tabMemory.write(keys.shop, now);
        if (now.id) void setStorage(keys.shop, now);
      },
    );
    reaction(
      () => this.takeoutAddress,
      (address) => tabMemory.write(addressMemory, address),
    );
    reaction(
      () => this.isSelectPackingFee,
      (isChosen) => tabMemory.write(packingMemory, isChosen),
    );
  }

  /** Runs whenever something that it reads has changed. */
  private keep() {
    const { tea, party, mallFusionBagList, shop, takesOrders } = this;
    const { list } = tea;
    const isOverLimit = this.shopIsServing && tea.noPreMadeTotalCount > Number(shop.limit_cup);
    const isEmpty = !list.length && !mallFusionBagList.length;
    const isPartyEmpty = !party.list.length;

    runInAction(() => {
      if (isOverLimit) void UiFeedback.showToast({ title: texts().index_over_cups_plus ?? '' });
      if (isEmpty || !takesOrders) tea.isShowDetail = false;
      if (isPartyEmpty || !takesOrders) party.isShowDetail = false;
      if (isEmpty) trigger(eventNames.clearShoppingBagItems);
    });
  }

  // The shop

  @action async setShop(
    shop: CurrentShop | null | undefined,
    options: { reFreshOpenScreen?: boolean; isParty?: boolean } = { reFreshOpenScreen: true },
  ) {
    if (!shop) return;
    const isOther = shop.id !== this.shop.id;
    if (isOther || options.isParty) trigger(eventNames.resetMenuList);
    if (isOther) {
      this.isSelectPackingFee = false;
      this.distrustBags();
    }
    this.checkPackingFeeChanging(shop);
    this.shop = { ...shop };
    if (!shop.support_takeaway) this.takeoutAddress = null;
    this.setAppointmentStatus(shop);
    this.checkUnsupportedMallShopProducts();
    if (options.reFreshOpenScreen) trigger(eventNames.openScreenCouponReFresh);
    void this.changeLang(shop);
  }

  /** Another shop, or another customer, has other prices. */
  distrustBags() {
    this.tea.distrust();
    this.party.distrust();
  }

  /** Mainland shops speak the mainland's language; elsewhere the customer's choice counts. */
  private async changeLang(shop: CurrentShop) {
    const language = shopLanguage(shop);
    if (language !== 'zh-CN') return LangStore.setLang(await getUserSettingLanguage());
    await Promise.all([setStorage(keys.userLang, language), LangStore.setLang(language)]);
  }

  /** Department-store goods aren't sold abroad, nor at some airports. */
  @action checkUnsupportedMallShopProducts() {
    if (this.isOverseasShop || this.isAirportPay) this.mallFusionBagList = [];
  }

  @action setTakeoutAddress(address: DeliveryAddress | null) {
    this.takeoutAddress = address;
    const fee = this.shop.box_fee_vo;
    if (fee) this.isSelectPackingFee = address ? packsDelivery(fee) : packsPickup(fee);
  }

  /** The customer has corrected an address: what was chosen has its new phone number, too. */
  @action followAddresses(book: readonly DeliveryAddress[]) {
    const latest = ({ id }: DeliveryAddress) => book.find((address) => address.id === id);
    const { takeoutAddress: delivery, departmentAddress: parcel } = this;
    if (delivery) this.takeoutAddress = latest(delivery) ?? delivery;
    if (parcel) this.departmentAddress = latest(parcel) ?? parcel;
  }

  /** It was deleted: nothing goes there any more. */
  @action forgetAddress(id: number) {
    if (this.takeoutAddress?.id === id) this.setTakeoutAddress(null);
    if (this.departmentAddress?.id === id) this.setDepartmentAddress(null);
  }

  /** The choice stays as long as the new shop proposes the same as the old one. */
  private checkPackingFeeChanging({ box_fee_vo: fee }: CurrentShop) {
    if (!fee) return;
    const delivery = packsDelivery(fee);
    const pickup = packsPickup(fee);
    const isAlike =
      delivery === this.packingFeeTakeawayDefaultSelect &&
      pickup === this.packingFeeSelfPickDefaultSelect;
    if (!isAlike) this.isSelectPackingFee = this.takeoutAddress ? delivery : pickup;
  }

  @action setIsSelectPackingFee(flag = !this.isSelectPackingFee) {
    this.isSelectPackingFee = flag;
  }

  // Plain changes

  @action setShoppingBagList(list: TeaBagItem[]) {
    this.tea.list = list;
  }

  @action setMallFusionBagList(list: MallShoppingBagItem[]) {
    this.mallFusionBagList = list;
  }

  @action setMallFusionImmediatelyBuyBagList(list: MallShoppingBagItem[]) {
    this.mallFusionImmediatelyBuyBagList = list;
  }

  @action setShoppingBagSelectedItemUniqueIds(
    selection: readonly BagSelection[],
    { isParty }: BagChoice = {},
  ) {
    this.bagOf(isParty).selection = selection;
  }

  @action clearFailShoppingBag() {
    this.departmentfailBagList = [];
  }

  @action setFailBagList(list: MallShoppingBagItem[] = []) {
    const known = this.departmentfailBagList.map(({ itemNo }) => itemNo);
    const added = list.filter(({ itemNo }) => !known.includes(itemNo));
    if (added.length) this.departmentfailBagList = [...this.departmentfailBagList, ...added];
  }

  @action setDepartmentSaleStrategy(list: (MallSaleStrategy | null)[]) {
    const found = list.flatMap((strategy) =>
      strategy ? [[String(strategy.itemNo || 0), strategy] as const] : [],
    );
    this.departmentSaleStrategy = {
      ...this.departmentSaleStrategy,
      ...Object.fromEntries(found),
    };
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
    const originTotal = bag.originTotalPrice;
    const isFromRow = selectedType === 'SP';
    const changed = changeProduct(bag.list, { uniqueId, delta, item, isFromRow });
    if (changed.list === bag.list) return;
    bag.select(...(changed.selected ?? []));

    bag.list = changed.list;
    const isOffer = !!item && isProduct(item) && isRedeemed(item);
    if (!isOffer && hasRedemption(bag.list) && hasDiscount(bag.list)) {
      bag.replace(withdrawn(bag.list));
      this.tellRedemptionsEnded();
    }
    const { list } = bag;
    if (hasRedemption(list)) {
      if (changed.isAdded) trigger(eventNames.redemptionProduct, []);
      if (changed.isRemoved) void this.getRedemptionsActivity({ isParty });
      return;
    }
    const activity = productDiscountOf(activities);
    const shared: Changed = activity ? shareDiscount(list, activity, originTotal) : { list };
    bag.list = shared.list;
    bag.select(...(shared.selected ?? []));
    if (changed.isAdded || changed.isRemoved) void this.getRedemptionsActivity({ isParty });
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
    this.changeShoppingBagItem(activities, mixed.uniqueId, 1, mixed, { isParty });
    bag.select(mixed.uniqueId);
  }

  @action changeComboMealItem(
    uniqueId: string,
    delta = 1,
    item: IComboMealItem | null = null,
    { isParty }: BagChoice = {},
  ) {
    const bag = this.bagOf(isParty);
    const { list, limit } = changeCombo(bag.list, { uniqueId, delta, item });
    bag.list = list;
    if (limit === undefined) return;
    const title = LangStore.template(texts().combo_meal_over_cup_tip, { count: limit });
    void UiFeedback.showToast({ title, duration: comboLimitToast });
  }

  /** A combo meal was put together anew. */
  @action modifyComboMealItem(uniqueId: string, item: IComboMealItem, { isParty }: BagChoice = {}) {
    const bag = this.bagOf(isParty);
    bag.list = mergeSame(bag.list.map((old) => (old.uniqueId === uniqueId ? item : old)));
    bag.select(item.uniqueId);
  }

  @action clearShoppingBag(isParty = false) {
    const bag = this.bagOf(isParty);
    for (const item of bag.list) {
      for (const product of reportedProducts(item)) this.reportCleared(product);
    }
    bag.list = [];
    bag.selection = [];
    if (!isParty) {
      this.mallFusionBagList = [];
      this.clearFailShoppingBag();
    }
    trigger(eventNames.redemptionProduct, []);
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
    if (!isParty) this.mallFusionBagList = withoutUnits(this.mallFusionBagList, ordered);
    const left = new Set([...bag.list, ...this.mallFusionBagList].map(({ uniqueId }) => uniqueId));
    bag.selection = bag.selection.filter(({ uniqueId }) => left.has(uniqueId));
  }

  // The bag against the menu

  private get hours(): ShopHours {
    return {
      isAppointmentStatus: this.isAppointmentStatus,
      shopClosedAndSupportAppoint: this.shopClosedAndSupportAppoint,
      shopIsInService: this.shopIsInService,
      isAppointable: !!this.shop.appointable,
    };
  }

  /** What the items are held against; undefined: the server didn't say. */
  private async generateShoppingBagProductDetail(
    sections: readonly MenuSection[],
    shopId: number,
    items: Items,
  ): Promise<PresentMenu | undefined> {
    const candidates = candidatesFor(sections, items.filter(isProduct));
    const productIds = [...new Set(candidates.map(({ id }) => id))].join(',');
    const offered = new Set(combosOf(sections).map(({ combo_meal_no }) => combo_meal_no));
    const combos = new Map(
      items
        .filter(isCombo)
        .filter(({ comboMealNo }) => offered.has(comboMealNo))
        .map(({ comboMealNo, activityNo }) => [comboMealNo, { shopId, comboMealNo, activityNo }]),
    );
    const [details, ...sets] = await Promise.all([
      productIds ? getProductDetail({ shopId, productIds }) : undefined,
      ...[...combos.values()].map(getComboMealDetail),
    ]);
    const known = details?.code === 0 ? details.data?.products : undefined;
    if ((details && !known?.length) || !sets.every(isAnswered)) return undefined;
    return {
      sections,
      products: withDetails(candidates, known ?? []),
      sets: sets.flatMap(({ code, data }) => (code === 0 && data ? [data] : [])),
    };
  }

  /**
   * Holds a bag against the menu of its shop, takes out of it what can't be ordered as it is, and says so. By
   * `activities` the member discount is shared out anew. With `bagList`, the goods of a group order, these are
   * only judged; undefined: nobody knows.
   */
  async checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options?: CheckOptions,
  ): Promise<InvalidBagEntry[]>;
  async checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: { bagList: Items },
  ): Promise<BagCheckResult | undefined>;
  async checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: CheckOptions & { bagList?: Items } = {},
  ): Promise<InvalidBagEntry[] | BagCheckResult | undefined> {
    const { bagList, activities = [], isParty } = options;
    if (bagList) return this.judge(shopId, sections, bagList);
    const bag = this.bagOf(isParty);
    const check = bag.distrust();
    const asked = new Set(bag.list.map(({ uniqueId }) => uniqueId));
    const menu = await this.generateShoppingBagProductDetail(sections, shopId, bag.list);
    // Nobody knows whether the drinks are still to be had, or another check has begun since then.
    if (!menu || check !== bag.checks) return [];
    // What has changed meanwhile may be made of a drink at its old price.
    if (!bag.list.every(({ uniqueId }) => asked.has(uniqueId))) {
      return this.checkShoppingBagList(shopId, sections, options);
    }
    const { invalid, renewed } = checkItems(bag.list, menu, this.hours);
    runInAction(() => {
      bag.replace(renewed);
      bag.list = bag.list.map((item) => ({ ...item, shopId }));
    });
    if (invalid.length) {
      const way = isParty ? ({ notJump: true, source: 'party' } as const) : undefined;
      this.showInvalidProductsTip(invalid, undefined, way);
      void this.getRedemptionsActivity({ isParty });
    }
    this.shareDiscount(bag, activities);
    runInAction(() => {
      bag.isChecked = true;
    });
    return invalid;
  }

  private async judge(
    shopId: number,
    sections: readonly MenuSection[],
    goods: Items,
  ): Promise<BagCheckResult | undefined> {
    const menu = await this.generateShoppingBagProductDetail(sections, shopId, goods);
    if (!menu) return undefined;
    const { invalid, renewed } = checkItems(goods, menu, this.hours);
    const needChangeProductsList = goods.flatMap((item) => {
      const now = renewed.get(item.uniqueId);
      return now && isProduct(now) && isProduct(item) && now.productId !== item.productId
        ? [{ old_unique_id: item.uniqueId, new_product: { ...now, shopId } }]
        : [];
    });
    return { invalidProducts: invalid, needChangeProductsList, renewed };
  }

  /** The member discount for what is in the bag now. What the customer has deselected stays so. */
  @action private shareDiscount(bag: TeaBag, activities: readonly MemberActivityRecord[]) {
    const activity = productDiscountOf(activities);
    if (!activity || hasRedemption(bag.list)) return;
    const chosen = new Set(bag.selected.filter(isProduct).map((item) => item.originUniqueId));
    bag.list = shareDiscount(bag.list, activity, bag.originTotalPrice).list;
    const isChosen = (item: IShoppingBagItem) => chosen.has(item.originUniqueId);
    bag.select(
      ...bag.list
        .filter(isProduct)
        .filter(isChosen)
        .map(({ uniqueId }) => uniqueId),
    );
  }

  @action showInvalidProductsTip(
    invalid: readonly InvalidBagEntry[],
    callback?: () => void,
    { notJump = false, source = '' }: { notJump?: boolean; source?: '' | 'party' } = {},
  ) {
    const bag = this.bagOf(source === 'party');
    const gone = new Set(invalid.map(({ uniqueId }) => uniqueId));
    const left = bag.list.filter(({ uniqueId }) => !gone.has(uniqueId));
    if (left.length < bag.list.length) bag.list = left;
    const tips = listText([...new Set(invalid.map(({ name }) => name))].filter(Boolean));
    if (!tips) return callback?.();

    const { index_product_expired, index_expired_product_delete_tip, common_i_know } = texts();
    void UiFeedback.showModal({
      title: index_product_expired,
      content: LangStore.template(index_expired_product_delete_tip, { tips }),
      confirmText: common_i_know,
      confirmColor: '#DBA871',
      showCancel: false,
      onConfirmPress: () => {
        if (!notJump) Navigator.tab(AppConfig.routes.menu);
        callback?.();
      },
    });
    track(IEventName.PRODUCT_AUTO_DELETE, '自动删除弹窗曝光');
  }

  /** Goods of a past order that wait for a menu go into the bag, at today's prices. */
  async checkOneMoreOrder(
    shopId: number,
    sections: readonly MenuSection[],
    activities: readonly MemberActivityRecord[],
  ) {
    const cache = MenuProductCache.getInstance();
    const { oneMoreOrderItems: items, oneMoreOrderAddress: address } = cache.getOMOItems();
    const mallItems = cache.getMallOMOItems();
    // Without a menu only the department store can answer; drinks go on waiting.
    const isTea = !!items?.length && sections.length > 0;
    const isMall = !!mallItems?.length && !this.isAirportShop && !this.isOverseasShop;
    if (!isTea && !isMall) return;
    if (isTea) cache.initialOMOItems();
    else cache.setMallOMOItems(null);

    if (isTea && !(await this.orderAgain(items, shopId, sections, activities))) {
      cache.setMallOMOItems(mallItems);
      // The customer has gone to another shop.
      if (this.shop.id !== shopId) return;
      // Nobody knows what the goods cost now: they wait for the next menu.
      if (!cache.getOMOItems().oneMoreOrderItems) cache.setOMOItems(items, address);
      void UiFeedback.showToast({ title: texts().common_reload_failed ?? '' });
      return;
    }
    runInAction(() => {
      if (isMall) this.mallFusionBagList = mallItems;
      this.tea.selection = [
        ...this.tea.list.map(({ uniqueId }) => ({ type: 'zolvea' as const, uniqueId })),
        ...this.mallFusionBagList.map(({ uniqueId }) => ({
          type: 'mallFusion' as const,
          uniqueId,
        })),
      ];
    });
    this.shareDiscount(this.tea, activities);
    void this.getRedemptionsActivity();
  }

  /** False: nobody knows what can be had. */
  private async orderAgain(
    items: IShoppingBagItem[],
    shopId: number,
    sections: readonly MenuSection[],
    activities: readonly MemberActivityRecord[],
  ) {
    const menu = await this.generateShoppingBagProductDetail(sections, shopId, items);
    if (!menu || this.shop.id !== shopId) return false;
    const takesOrders = this.takesOrders;
    runInAction(() => {
      const entries: IShoppingBagItem[] = [];
      const invalid: InvalidBagEntry[] = [];
      for (const item of items) {
        const entry = entryFromOrder(item, menu.products, activities, shopId);
        const isMade = !this.shopIsBusyButForPreMade || entry?.isPreMade === 1;
        if (entry && takesOrders && isMade) entries.push(entry);
        else invalid.push({ uniqueId: item.uniqueId, name: item.sname });
      }
      // What is in the bag makes room for the order, not for nothing.
      if (entries.length) this.clearShoppingBag();
      for (const entry of entries) {
        this.changeShoppingBagItem(activities, entry.uniqueId, entry.quantity || 1, entry);
      }
      this.showInvalidProductsTip(invalid);
    });
    return true;
  }

  // Goods that others in the bag make cheaper

  /** Asks what the selection earns, and ends the redemptions that it doesn't earn any more. */
  async getRedemptionsActivity({ isParty }: BagChoice = {}) {
    const bag = this.bagOf(isParty);
    const request = (this.offerRequests.get(bag) ?? 0) + 1;
    this.offerRequests.set(bag, request);
    const isLate = () => this.offerRequests.get(bag) !== request;

    const earning = bag.selected.filter(isProduct).filter((item) => !isRedeemed(item));
    let offers: RedemptionOffer[] = [];
    if (earning.length) {
      const { code, data } = await getRedemptionActivity({
        categoryIds: [...new Set(earning.map(({ categoryId }) => String(categoryId)))],
        productIds: [...new Set(earning.map(({ productId }) => String(productId)))],
        shopId: String(this.shop.id ?? 0),
        region: this.shop.region_code ?? '',
      });
      // The selection has changed in the meantime, and was asked about again.
      if (isLate()) return;
      if (code === 0 && data && data.discountProducts !== null) {
        const { discountProducts = [], discountValue = '1', activityNo = '' } = data;
        offers = discountProducts.map((product) => ({ ...product, discountValue, activityNo }));
        this.dropUnearned(bag, offers);
      } else {
        this.clearRedemptionProducts({ isParty });
      }
    } else {
      this.clearRedemptionProducts({ isParty });
    }
    setTimeout(() => {
      if (!isLate()) trigger(eventNames.redemptionProduct, offers);
    }, tellOffersAfter);
  }

  @action private dropUnearned(bag: TeaBag, offers: readonly RedemptionOffer[]) {
    const isOffered = ({ productId, redemptionNo }: IShoppingBagItem) =>
      offers.some(
        (offer) => Number(offer.productId) === productId && offer.activityNo === redemptionNo,
      );
    const unearned = bag.selected.filter(
      (item) => isProduct(item) && isRedeemed(item) && !isOffered(item),
    );
    if (unearned.length) bag.list = bag.list.filter((item) => !unearned.includes(item));
  }

  /** Redeemed goods stay at their ordinary price, and no longer go to the checkout by themselves. */
  @action clearRedemptionProducts({ isParty }: BagChoice = {}) {
    const bag = this.bagOf(isParty);
    if (!hasRedemption(bag.list)) return;
    const others = withdrawn(bag.list);
    bag.list = bag.list.map((item) => others.get(item.uniqueId) ?? item);
    this.tellRedemptionsEnded();
  }

  private tellRedemptionsEnded() {
    void UiFeedback.showToast({ title: texts().index_shop_redemption_invalid ?? '' });
  }
}
