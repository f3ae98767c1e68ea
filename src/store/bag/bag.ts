import { action, computed, observable, observableRef } from 'mobx';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { BoxFee } from '#/api/records/shop';
import { mergeSame, shareDiscount } from '#/rules/bag/changes';
import {
  freshCupsOf,
  originPriceOf,
  packingFeesOf,
  priceOf,
  redemptionSavingOf,
  unitsOf,
} from '#/rules/bag/prices';
import { type BagSelection, isProduct, type TeaBagItem } from '#/rules/bag/records';
import type { TaxIn } from '#/rules/bag/unitPrice';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { ActivityStore, productDiscountOf } from '../activity';
import type { RedemptionPayload } from '../menu/menuProductCache';
import { BagOffers } from './offers';

/** What the shop and the way of the order mean for prices. */
interface ShopTerms {
  shownTax: TaxIn;
  takeoutAddress: object | null;
  shop: { id?: number; region_code?: string; box_fee_vo?: BoxFee };
}

/** A product of the menu that the customer looks at. */
export interface OpenedProduct {
  /** Another number for each opening. */
  opening: number;
  row: MenuProductRow;
  /** It was opened as an offer. */
  payload?: RedemptionPayload;
}

const selectedTea = (uniqueId: string): BagSelection => ({ type: 'zolvea', uniqueId });

/**
 * Drinks and combo meals, and which of them go to the checkout: the customer's own, or those for a group
 * order. Its lists are replaced, never changed.
 */
export class TeaBag {
  /** The newest first. */
  @observableRef accessor list: readonly TeaBagItem[] = [];
  @observableRef accessor selection: readonly BagSelection[] = [];
  /** Its pop-up is open. */
  @observable accessor isShowDetail = false;
  /** Its sheet lies over the menu. */
  @observableRef accessor opened: OpenedProduct | null = null;
  private openings = 0;

  /** All of it was held against the present menu of the present shop. What is chosen from that menu is as good. */
  @observable accessor isChecked = false;
  /** Another number for each check, so that a late one is known. */
  checks = 0;

  /** What its menu gives to members and to whole orders. */
  readonly activities = new ActivityStore();
  readonly offers = new BagOffers(this);

  constructor(readonly terms: ShopTerms) {}

  /** Nobody knows any more what it costs: a check that is under way speaks of another shop, or of another bag. */
  @action distrust() {
    this.isChecked = false;
    this.checks += 1;
    return this.checks;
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

  /** Its amounts are those of another shop, until it is held against the menu of this one. */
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

  /** Selected cups that the kitchen has to make. */
  @computed get noPreMadeTotalCount() {
    return freshCupsOf(this.selected);
  }

  /** What the selected drinks cost, without packing. */
  @computed get totalPrice() {
    return priceOf(this.selected, this.terms.shownTax);
  }

  @computed get originTotalPrice() {
    return originPriceOf(this.selected);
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

  /** Units of a product, or of a combo meal by its number. */
  unitsOf(id: number | string) {
    return this.units.get(id) ?? 0;
  }

  /** Entries of a SKU: with different toppings they are several. */
  entriesOfSku(skuId: number) {
    return this.list.filter((item) => isProduct(item) && item.skuId === Number(skuId)).length;
  }

  /** Entries become others, by the keys that they had, and stay selected if they were. */
  @action replace(others: ReadonlyMap<string, TeaBagItem>) {
    this.list = mergeSame(this.list.map((item) => others.get(item.uniqueId) ?? item));
    this.selection = this.selection.map((selected) => {
      const other = others.get(selected.uniqueId);
      return other ? { ...selected, uniqueId: other.uniqueId } : selected;
    });
  }

  /** Sends entries to the checkout. */
  @action select(...keys: string[]) {
    const added = [...new Set(keys)].filter((key) => !this.selectedKeys.has(key));
    if (added.length) this.selection = [...this.selection, ...added.map(selectedTea)];
  }

  /** The customer has ticked something, or unticked it. */
  @action setSelection(selection: readonly BagSelection[]) {
    this.selection = selection;
    this.shareDiscount();
  }

  /** The customer has put something in, or taken it out. */
  @action change(list: readonly TeaBagItem[], activities?: readonly MemberActivityRecord[]) {
    this.list = list;
    this.shareDiscount(activities);
  }

  /** The same bag costs the same, however it came about: this follows each change of it, and of its selection. */
  @action shareDiscount(
    activities: readonly MemberActivityRecord[] = this.activities.memberActivities,
  ) {
    const activity = productDiscountOf(activities);
    if (!activity || !this.isTotalKnown) return;
    const isSelected = ({ uniqueId }: TeaBagItem) => this.selectedKeys.has(uniqueId);
    const { list, selected } = shareDiscount(this.list, activity, isSelected);
    const keys = new Set([...this.list, ...list].map(({ uniqueId }) => uniqueId));
    const others = this.selection.filter(({ uniqueId }) => !keys.has(uniqueId));
    this.list = list;
    this.selection = [...others, ...[...selected].map(selectedTea)];
  }
}
