import { action, computed, observable, observableRef } from 'mobx';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { checkProductStrategy } from '#/api/mall';
import type { MallSaleStrategy } from '#/api/records/mall';
import { currentPages } from '#/framework/stack';
import { type LimitedItem, refusedGoods, strategyQuery } from '#/rules/checkout/strategy';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';

interface Judged {
  /** Undefined: where the customer is. */
  addressId?: number;
  strategies: readonly MallSaleStrategy[];
}

const isUsedUp = ({ canSaleNum }: LimitedItem) => canSaleNum <= 0;

/** Where goods of the department store are sent, and how many of them one customer may buy. */
export class SaleLimits {
  @observable accessor isShowAreaTips = false;
  @observableRef private accessor judged: Judged = { strategies: [] };
  /** They have left the bag: the customer has bought as many as they may. */
  @observableRef private accessor usedUp: readonly LimitedItem[] = [];

  constructor(
    private readonly checkout: Checkout,
    private readonly mall: Pick<MallShare, 'items' | 'mallAddress' | 'isBoughtAtOnce'>,
  ) {}

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  /** What was said for another address doesn't count. */
  @computed private get refused() {
    const { addressId, strategies } = this.judged;
    const { items, mallAddress } = this.mall;
    return refusedGoods(items, addressId === mallAddress?.id ? strategies : []);
  }

  /** What can't be sent to the chosen address. */
  get areaList() {
    return this.mall.mallAddress ? this.refused.outOfArea : [];
  }

  /** What the customer may not buy as often. */
  get limitList() {
    return [...this.usedUp, ...this.refused.overLimit];
  }

  async checkDepartmentStrategy() {
    const isAwaited = this.checkout.awaits('mallStrategy');
    const { items, mallAddress } = this.mall;
    const place = mallAddress ?? (await LocationAdapter.getLocation());
    const { code, data } = await checkProductStrategy(strategyQuery(items, place));
    if (code !== 0 || !data?.length || !isAwaited()) return;
    this.setStrategyData({ addressId: mallAddress?.id, strategies: data });
  }

  /** What the bag has just heard; answers whether it forbids the order. */
  judgeAnew() {
    const strategies = Object.values(this.bags.departmentSaleStrategy);
    this.setStrategyData({ addressId: this.mall.mallAddress?.id, strategies });
    return this.limitList.length + this.areaList.length > 0;
  }

  @action private setStrategyData(judged: Judged) {
    this.judged = judged;
    this.bags.setDepartmentSaleStrategy([...judged.strategies]);
    this.showAreaTips();
    this.removeSoldOutLimitGoods();
    // It would lie over the list.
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

  /** Back to the bag, which lies open there; or to the goods that were to be bought past it. */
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
