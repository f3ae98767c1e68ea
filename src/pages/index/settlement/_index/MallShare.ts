import { action, observable, observableRef } from 'mobx';
import type { DeliveryAddress } from '../../../../api/records/address';
import type { MallShoppingBagItem } from '../../../../store/bag/records';
import type { MallGoods } from '../_utils/records';
import type { Checkout } from './context';

export const noMallGoods: MallGoods = {
  mallShoppingcart: [],
  totalPrice: 0,
  paymentPrice: 0,
  deliveryPrice: 0,
  mallActivityLists: [],
  mallCoupons: [],
  goodsQuantity: 0,
  mallAddress: null,
};

/** Goods of the department store in the order: they are sent to an address, and priced by the server. */
export class MallShare {
  @observableRef accessor mallGoods = noMallGoods;
  @observableRef accessor mallAddress: DeliveryAddress | null = null;
  @observable accessor shoppingMallRemark = '';
  @observable accessor useMallCoupons = 0;
  /** Nobody knows yet what they cost to send: the order waits. */
  @observable accessor isPricing = false;
  /** Goods that aren't delivered to the address. */
  @observableRef accessor areaList: MallShoppingBagItem[] = [];
  @observable accessor isShowAreaTips = false;

  constructor(protected readonly checkout: Checkout) {}

  get items(): readonly MallShoppingBagItem[] {
    const { mallFusionImmediatelyBuyBagList, selectedMallFusionBagList } =
      this.checkout.stores.shoppingBagStore;
    if (this.checkout.isParty) return [];
    return mallFusionImmediatelyBuyBagList.length
      ? mallFusionImmediatelyBuyBagList
      : selectedMallFusionBagList;
  }

  /** They can't be delivered as they are: the customer is shown which. */
  @action showAreaTips() {
    this.isShowAreaTips = true;
  }
}
