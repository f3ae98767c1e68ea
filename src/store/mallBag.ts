import { action, computed, observable, observableRef } from 'mobx';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import { unitsOf } from '#/rules/bag/prices';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { CurrentShopStore } from './currentShop';

/** What the customer wants of the department store. */
export class MallBagStore extends CurrentShopStore {
  /** All that the customer has chosen, though they may look at a shop that doesn't sell it. */
  @observableRef accessor keptMallGoods: readonly MallShoppingBagItem[] = [];
  /** Goods that are bought at once, past the bag. */
  @observableRef accessor mallFusionImmediatelyBuyBagList: MallShoppingBagItem[] = [];
  /** Goods that can't be bought any more. */
  @observableRef accessor departmentfailBagList: MallShoppingBagItem[] = [];
  /** It lies open on the page of the department store in view. */
  @observable accessor isMallBagOpen = false;
  /** By item number. */
  @observableRef accessor departmentSaleStrategy: Record<string, MallSaleStrategy> = {};

  /** What of it can be bought with the present shop: all or nothing. */
  @computed get mallFusionBagList(): readonly MallShoppingBagItem[] {
    return this.sellsMallGoods ? this.keptMallGoods : [];
  }

  @computed get mallBagTotalCount() {
    return unitsOf(this.mallFusionBagList);
  }

  @action setMallFusionBagList(list: readonly MallShoppingBagItem[]) {
    this.keptMallGoods = list;
  }

  /** What was said of the goods held for the address before. */
  @action override setDepartmentAddress(address: DeliveryAddress | null) {
    if (address?.id !== this.departmentAddress?.id) this.forgetStrategies();
    super.setDepartmentAddress(address);
  }

  @action openMallBag(isOpen = true) {
    this.isMallBagOpen = isOpen;
  }

  @action setMallFusionImmediatelyBuyBagList(list: MallShoppingBagItem[]) {
    this.mallFusionImmediatelyBuyBagList = list;
  }

  /** Pieces that there are now, by barcode. */
  @action setMallStock(stock: Readonly<Record<string, number>>) {
    this.keptMallGoods = this.keptMallGoods.map((item) => ({
      ...item,
      stock: stock[item.barcode] ?? item.stock,
    }));
  }

  @action clearFailShoppingBag() {
    this.departmentfailBagList = [];
  }

  @action setFailBagList(list: MallShoppingBagItem[] = []) {
    const known = this.departmentfailBagList.map(({ uniqueId }) => uniqueId);
    const added = list.filter(({ uniqueId }) => !known.includes(uniqueId));
    if (added.length) this.departmentfailBagList = [...this.departmentfailBagList, ...added];
  }

  /** They were told of another customer, or of another address. */
  @action forgetStrategies() {
    this.departmentSaleStrategy = {};
  }

  @action setDepartmentSaleStrategy(list: readonly MallSaleStrategy[]) {
    this.departmentSaleStrategy = {
      ...this.departmentSaleStrategy,
      ...Object.fromEntries(list.map((strategy) => [strategy.itemNo, strategy])),
    };
  }
}
