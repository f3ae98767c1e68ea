import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { session } from '#/adapter/session';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { ShopRecord } from '#/api/records/shop';
import { mergeSame } from '#/rules/bag/changes';
import { activityModeLimit, isFreeCups } from '#/rules/bag/freeCups';
import {
  freshCupsOf,
  originPriceOf,
  packingFeesOf,
  priceOf,
  redemptionSavingOf,
  unitsOf,
} from '#/rules/bag/prices';
import { type BagSelection, isProduct, type TeaBagItem } from '#/rules/bag/records';
import { shareOffers } from '#/rules/bag/shares';
import type { TaxIn } from '#/rules/bag/unitPrice';
import { costOf, type DrinksOrder } from '#/rules/checkout/cost';
import { modeType } from '#/rules/checkout/records';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { ActivityStore, productDiscountOf } from '../activity';
import type { RedemptionPayload } from '../menu/menuProductCache';
import { withIds } from './entryIds';
import { tellComboLimit } from './notices';
import { BagOffers } from './offers';

/** Properties of the shop and the order that prices depend on. */
interface ShopTerms {
  shownTax: TaxIn;
  takeoutAddress: object | null;
  isSelectPackingFee: boolean;
  shop: Partial<ShopRecord>;
}

/** Product whose sheet is open over the menu. */
export interface OpenedProduct {
  /** Number of the opening: each one gets a fresh sheet. */
  opening: number;
  row: MenuProductRow;
  /** Set if the product was opened as a redemption. */
  payload?: RedemptionPayload;
}

/** Milliseconds for which a check holds. Prices, offers and limits change with time. */
const checkLifetime = 3_600_000;

const selectedTea = (uniqueId: string): BagSelection => ({ type: 'zolvea', uniqueId });

/**
 * A bag of drinks and combo meals, some of them selected for the checkout. The customer has one,
 * and a group order has another. Lists are replaced, never mutated.
 */
export class TeaBag {
  /** Newest first. */
  @observableRef accessor list: readonly TeaBagItem[] = [];
  @observableRef accessor selection: readonly BagSelection[] = [];
  /** Entries at a new price that have left the bag until the customer accepts it. */
  @observableRef accessor repriced: readonly TeaBagItem[] = [];
  /** The shop causes the present change, not the customer. */
  isAdapting = false;
  /** Whether the pop-up with the contents is open. */
  @observable accessor isShowDetail = false;
  @observableRef accessor opened: OpenedProduct | null = null;
  private openings = 0;

  /** Whether all entries match the current menu of the current shop. */
  @observable accessor isChecked = false;
  private checkedAt = Date.now();
  /** Ends with the latest check. */
  checked: Promise<unknown> = Promise.resolve();
  /** Number of the latest check; results of earlier ones are ignored. */
  checks = 0;

  readonly activities = new ActivityStore();
  readonly offers = new BagOffers(this);

  constructor(
    readonly terms: ShopTerms,
    /** The bag of a group order, in which everything is ordered together. */
    private readonly isParty = false,
  ) {}

  /** Marks the prices as outdated, and cancels a running check. */
  @action distrust() {
    this.isChecked = false;
    this.checks += 1;
  }

  /** Returns the number of the new check. */
  beginCheck(keepsAmounts = false) {
    if (keepsAmounts) this.checks += 1;
    else this.distrust();
    return this.checks;
  }

  /** Called after a check. All entries then match the menu. */
  @action trust() {
    this.isChecked = true;
    this.checkedAt = Date.now();
  }

  /** Requires another check if the last one was long ago. */
  renew() {
    const isOld = Date.now() - this.checkedAt > checkLifetime;
    if (this.isChecked && isOld) this.distrust();
  }

  /** Opens the sheet of a product in place of any other; null closes it. */
  @action openProduct(row: MenuProductRow | null, payload?: RedemptionPayload) {
    this.openings += 1;
    this.opened = row && { opening: this.openings, row, payload };
  }

  @computed get selectedKeys(): ReadonlySet<string> {
    return new Set(this.selection.map(({ uniqueId }) => uniqueId));
  }

  @computed get selected() {
    return this.list.filter(({ uniqueId }) => this.selectedKeys.has(uniqueId));
  }

  /** Whether the price is still that of another shop. */
  isPricedElsewhere({ shopId }: TeaBagItem) {
    return !!shopId && shopId !== this.terms.shop.id;
  }

  @computed get isTotalKnown() {
    return !this.selected.some((item) => this.isPricedElsewhere(item));
  }

  @computed get totalCount() {
    return unitsOf(this.list);
  }

  @computed get selectedCount() {
    return unitsOf(this.selected);
  }

  /** Number of selected cups that have to be prepared. */
  @computed get noPreMadeTotalCount() {
    return freshCupsOf(this.selected);
  }

  /** Price of the selected drinks without packing. */
  @computed get totalPrice() {
    return priceOf(this.selected, this.terms.shownTax);
  }

  @computed get originTotalPrice() {
    return originPriceOf(this.selected);
  }

  /** What these drinks cost as one order, as far as the customer has decided. */
  costOf(order: Partial<DrinksOrder>) {
    const { shop, takeoutAddress, isSelectPackingFee } = this.terms;
    const { memberActivities, orderActivities } = this.activities;
    return costOf({
      items: this.selected,
      mode: takeoutAddress ? modeType.TAKEOUT : modeType.STORE,
      shop,
      isPacked: isSelectPackingFee,
      memberActivities,
      orderActivities,
      starLevel: session().userInfo.star_level,
      ...order,
    });
  }

  /** What the checkout begins with: the selected drinks without coupons. */
  @computed get cost() {
    return this.costOf({});
  }

  /** The offer of free cups that fits the way of ordering. */
  @computed get freeCupActivity() {
    const { orderActivities } = this.activities;
    return activityModeLimit(!!this.terms.takeoutAddress, orderActivities).find(isFreeCups);
  }

  /**
   * Amount that the checkout takes off for free cups, with the tax of drinks in the shop.
   * `totalPrice` still includes it, because a coupon replaces the offer.
   */
  @computed get freeCupSaving() {
    if (!this.freeCupActivity) return 0;
    return this.cost.activityLists.find(isFreeCups)?.discount ?? 0;
  }

  @computed get redemptionPreferential() {
    return redemptionSavingOf(this.list);
  }

  @computed get packingFeePrices() {
    const { shop, takeoutAddress } = this.terms;
    return packingFeesOf(this.selected, shop.id ? shop.box_fee_vo : undefined, !!takeoutAddress);
  }

  @computed private get units() {
    const units = new Map<number | string, number>();
    for (const item of this.list) {
      const id = isProduct(item) ? item.productId : item.comboMealNo;
      units.set(id, (units.get(id) ?? 0) + item.quantity);
    }
    return units;
  }

  /** Number of units by product id, or by combo meal number. */
  unitsOf(id: number | string) {
    return this.units.get(id) ?? 0;
  }

  /** Number of entries with this SKU. Each choice of toppings is an entry of its own. */
  entriesOfSku(skuId: number) {
    return this.list.filter((item) => isProduct(item) && item.skuId === Number(skuId)).length;
  }

  /** Makes changes that the customer hasn't asked for, for example because something is sold out. */
  adapt(change: () => void) {
    this.isAdapting = true;
    try {
      runInAction(change);
    } finally {
      this.isAdapting = false;
    }
  }

  /** Replaces entries by their old keys. Selected ones stay selected. */
  @action replace(others: ReadonlyMap<string, TeaBagItem>) {
    this.list = mergeSame(this.list.map((item) => others.get(item.uniqueId) ?? item));
    this.selection = this.selection.map((selected) => {
      const other = others.get(selected.uniqueId);
      return other ? { ...selected, uniqueId: other.uniqueId } : selected;
    });
  }

  @action select(...keys: string[]) {
    const added = [...new Set(keys)].filter((key) => !this.selectedKeys.has(key));
    if (added.length) this.selection = [...this.selection, ...added.map(selectedTea)];
  }

  /** Replaces the selection, and distributes the offers again. */
  @action setSelection(selection: readonly BagSelection[]) {
    this.selection = selection;
    this.shareOffers();
  }

  /** Replaces the contents, and distributes the offers again. */
  @action change(
    list: readonly TeaBagItem[],
    activities?: readonly MemberActivityRecord[],
    keepsSelection?: boolean,
  ) {
    // The entries of a group order are made anew from the server's, so that no id would last.
    this.list = this.isParty ? list : withIds(list);
    this.shareOffers(activities, keepsSelection);
  }

  /**
   * Distributes reduced prices. Needed after changes of the contents or the selection. Sets that lose theirs leave the
   * selection, unless the customer has just asked for them.
   */
  @action shareOffers(
    activities: readonly MemberActivityRecord[] = this.activities.memberActivities,
    keepsSelection = this.isParty,
  ) {
    if (!this.isTotalKnown) return;
    const shared = shareOffers(this.list, {
      activity: productDiscountOf(activities),
      isSelected: ({ uniqueId }) => this.selectedKeys.has(uniqueId),
      keepsSelection,
    });
    if (!shared) return;
    const { list, selected, limit } = shared;
    const keys = new Set([...this.list, ...list].map(({ uniqueId }) => uniqueId));
    const others = this.selection.filter(({ uniqueId }) => !keys.has(uniqueId));
    this.list = list;
    this.selection = [...others, ...[...selected].map(selectedTea)];
    if (limit !== undefined) tellComboLimit(limit);
  }
}
