import { action, computed, observable, observableRef } from 'mobx';
import { findPositionSoon } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { checkProductStrategy } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy } from '#/api/records/mall';
import { currentPages } from '#/framework/stack';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { type LimitedItem, refusedGoods, strategyQuery } from '#/rules/checkout/strategy';
import type { Checkout } from './context';

interface OrderedGoods {
  readonly items: readonly MallShoppingBagItem[];
  readonly mallAddress: DeliveryAddress | null;
  readonly isBoughtAtOnce: boolean;
}

interface Judged {
  /** Undefined if the limits are those of the customer's location. */
  addressId?: number;
  strategies: readonly MallSaleStrategy[];
}

const isUsedUp = ({ canSaleNum }: LimitedItem) => canSaleNum <= 0;

/** Delivery areas and purchase limits of the department store's goods. */
export class SaleLimits {
  @observable accessor isShowAreaTips = false;
  @observableRef private accessor judged: Judged = { strategies: [] };
  /** Goods that were taken out of the bag because the customer can't buy any more of them. */
  @observableRef private accessor usedUp: readonly LimitedItem[] = [];

  constructor(
    private readonly checkout: Checkout,
    private readonly mall: OrderedGoods,
  ) {}

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  @computed private get refused() {
    const { addressId, strategies } = this.judged;
    const { items, mallAddress } = this.mall;
    // Limits of another address don't count.
    return refusedGoods(items, addressId === mallAddress?.id ? strategies : []);
  }

  /** Goods that aren't delivered to the chosen address. */
  get areaList() {
    return this.mall.mallAddress ? this.refused.outOfArea : [];
  }

  /** Goods of which the customer wants more than they may buy. */
  get limitList() {
    return [...this.usedUp, ...this.refused.overLimit];
  }

  async checkDepartmentStrategy() {
    const isAwaited = this.checkout.awaits('mallStrategy');
    const { items, mallAddress } = this.mall;
    const place = mallAddress ?? (await findPositionSoon());
    const { code, data } = await checkProductStrategy(strategyQuery(items, place));
    if (code !== 0 || !data?.length || !isAwaited()) return;
    this.setStrategyData({ addressId: mallAddress?.id, strategies: data });
  }

  /** Applies the limits that the bag has just loaded. Returns whether they rule out the order. */
  checkBagLimits() {
    const strategies = Object.values(this.bags.departmentSaleStrategy);
    this.setStrategyData({ addressId: this.mall.mallAddress?.id, strategies });
    return this.limitList.length + this.areaList.length > 0;
  }

  @action private setStrategyData(judged: Judged) {
    this.judged = judged;
    this.bags.setDepartmentSaleStrategy([...judged.strategies]);
    this.showAreaTips();
    this.removeSoldOutLimitGoods();
    // A toast would cover the list.
    if (this.areaList.length || this.limitList.length) UiFeedback.hideToast();
  }

  @action private removeSoldOutLimitGoods() {
    const usedUp = this.refused.overLimit.filter(isUsedUp);
    if (!usedUp.length || this.mall.isBoughtAtOnce) return;
    const { bags } = this;
    const limitOf = ({ itemNo }: { itemNo: string }) =>
      usedUp.find((item) => item.itemNo === itemNo)?.limitSaleNum;
    this.usedUp = [...this.usedUp, ...usedUp];
    bags.setFailBagList(
      bags.keptMallGoods.filter(limitOf).map((item) => ({ ...item, limitSaleNum: limitOf(item) })),
    );
    bags.setMallFusionBagList(bags.keptMallGoods.filter((item) => !limitOf(item)));
  }

  @action showAreaTips() {
    this.isShowAreaTips = true;
  }

  closeAreaTips = action(() => {
    this.isShowAreaTips = false;
  });

  /** Returns to the open bag, or to the product page of a direct purchase. */
  onClickCloseTips = () => {
    const { bags, mall } = this;
    if (!mall.isBoughtAtOnce) {
      const isFromStore = currentPages().at(-2)?.path.startsWith('pages/mall_fusion/');
      if (isFromStore) bags.openMallBag();
      else if (!bags.isShowShoppingBagDetail) bags.setIsShowShoppingBagDetail();
    }
    Navigator.back();
  };
}
