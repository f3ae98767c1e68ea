import { action, computed, observable, observableRef } from 'mobx';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import { unitsOf } from '#/rules/bag/prices';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { withIds } from './bag/entryIds';
import { CurrentShopStore } from './currentShop';

/** Department-store goods in the bag, and the terms that they are sold on. */
export class MallBagStore extends CurrentShopStore {
  /** All chosen goods, including those that the current shop doesn't sell. */
  @observableRef accessor keptMallGoods: readonly MallShoppingBagItem[] = [];
  /** Goods that are bought directly, without going through the bag. */
  @observableRef accessor mallFusionImmediatelyBuyBagList: MallShoppingBagItem[] = [];
  /** Goods that can no longer be bought; the bag lists them separately. */
  @observableRef accessor departmentfailBagList: MallShoppingBagItem[] = [];
  @observable accessor isMallBagOpen = false;
  /** Purchase limits and postage by item number. */
  @observableRef accessor departmentSaleStrategy: Record<string, MallSaleStrategy> = {};

  /** Goods that can be bought with the current shop: all or none. */
  @computed get mallFusionBagList(): readonly MallShoppingBagItem[] {
    return this.sellsMallGoods ? this.keptMallGoods : [];
  }

  @computed get mallBagTotalCount() {
    return unitsOf(this.mallFusionBagList);
  }

  @action setMallFusionBagList(list: readonly MallShoppingBagItem[]) {
    this.keptMallGoods = withIds(list);
  }

  /** Limits and postage depend on the address, so a new one clears them. */
  @action override setDepartmentAddress(address: DeliveryAddress | null) {
    if (address?.id !== this.departmentAddress?.id) this.forgetStrategies();
    super.setDepartmentAddress(address);
  }

  @action openMallBag(isOpen = true) {
    this.isMallBagOpen = isOpen;
  }

  @action setMallFusionImmediatelyBuyBagList(list: MallShoppingBagItem[]) {
    this.mallFusionImmediatelyBuyBagList = withIds(list);
  }

  /** `stock`: available pieces by barcode. */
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
