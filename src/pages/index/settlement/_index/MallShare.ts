import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { ErrorMonitor } from '../../../../adapter/errorMonitor';
import { LocationAdapter } from '../../../../adapter/location';
import { Navigator } from '../../../../adapter/navigate';
import { UiFeedback } from '../../../../adapter/uiFeedback';
import { checkProductStrategy, getLastAdress } from '../../../../api/mall';
import { computerMallMerchandise } from '../../../../api/mallOrder';
import { getOrderUsableCoupon } from '../../../../api/member';
import type { DeliveryAddress } from '../../../../api/records/address';
import type { OrderCoupon, OrderCouponQuery } from '../../../../api/records/coupon';
import type { MallSaleStrategy } from '../../../../api/records/mall';
import type { MallCoupon } from '../../../../api/records/mallOrder';
import { unitsOf } from '../../../../store/bag/prices';
import type { MallShoppingBagItem } from '../../../../store/bag/records';
import { LangStore } from '../../../../store/lang';
import { mallCouponQueryOf } from '../_utils/couponQuery';
import { tell } from '../_utils/feedback';
import { getComputerMallMerchandiseParams, getMallGoodsInfo } from '../_utils/mallPrices';
import type { MallGoods } from '../_utils/records';
import { type Refused, refusedGoods } from '../_utils/strategy';
import type { Checkout } from './context';

const activityOver = 403012;

const mallCouponOf = ({ discount, name, codeId, id }: OrderCoupon): MallCoupon => ({
  couponDiscount: discount,
  couponName: name,
  couponNo: codeId,
  couponId: id,
});

const noMallGoods: MallGoods = {
  mallShoppingcart: [],
  totalPrice: 0,
  paymentPrice: 0,
  deliveryPrice: 0,
  mallActivityLists: [],
  mallCoupons: [],
  goodsQuantity: 0,
  mallAddress: null,
};

/** Goods of the department store in the order: they are sent to an address, and the server says what they cost. */
export class MallShare {
  @observableRef accessor mallGoods = noMallGoods;
  @observableRef accessor mallAddress: DeliveryAddress | null = null;
  /** The server decides which of them apply. */
  @observableRef accessor chosenCoupons: OrderCoupon[] = [];
  @observable accessor shoppingMallRemark = '';
  @observable accessor useMallCoupons = 0;
  /** Nobody knows what they cost now. */
  @observable accessor isPricing = false;
  @observable accessor hasFailed = false;
  /** What can't be sent to the address, and what a customer may not buy as often. */
  @observableRef accessor refused: Refused = { outOfArea: [], overLimit: [] };
  @observable accessor isShowAreaTips = false;
  @observable accessor isShowLimitTips = false;
  /** What is being paid, whatever becomes of the bag meanwhile. */
  @observableRef private accessor ordered: readonly MallShoppingBagItem[] | null = null;
  couponQuery: OrderCouponQuery | null = null;

  constructor(protected readonly checkout: Checkout) {}

  protected get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  protected get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  @computed get items(): readonly MallShoppingBagItem[] {
    if (this.ordered) return this.ordered;
    if (this.checkout.isParty) return [];
    const { mallFusionImmediatelyBuyBagList: boughtAtOnce, selectedMallFusionBagList } = this.bags;
    return boughtAtOnce.length ? boughtAtOnce : selectedMallFusionBagList;
  }

  @action hold(isHeld: boolean) {
    this.ordered = isHeld ? this.items : null;
  }

  async open() {
    if (!this.items.length) return;
    await this.findAddress();
    await this.price();
    await Promise.all([this.checkDepartmentStrategy(), this.getMallCoupons()]);
  }

  /** Where the last order went, until the customer has chosen. */
  protected async findAddress() {
    const { bags } = this;
    if (bags.departmentAddress === undefined) {
      const { code, data } = await getLastAdress();
      if (bags.departmentAddress === undefined) {
        bags.setDepartmentAddress(code === 0 && data?.id ? data : null);
      }
    }
    runInAction(() => {
      this.mallAddress = bags.departmentAddress ?? null;
    });
  }

  /** Asks what they cost as they are chosen now. The order waits for the answer. */
  price = async () => {
    const { items, mallAddress, chosenCoupons } = this;
    if (!items.length) return;
    const isAwaited = this.checkout.awaits('mallPrice');
    runInAction(() => {
      this.isPricing = true;
      this.hasFailed = false;
    });
    const goods = getMallGoodsInfo(items);
    const answer = await computerMallMerchandise(
      getComputerMallMerchandiseParams({
        mallShoppingcart: goods.newMallFusionBagList,
        mallCoupons: chosenCoupons.map(mallCouponOf),
        mallAddress,
      }),
    );
    if (!isAwaited()) return;
    const { code, data, msg } = answer;
    const isKnown = (code === 0 || Number(code) === activityOver) && !!data;
    runInAction(() => {
      this.isPricing = false;
      if (!isKnown) {
        this.hasFailed = true;
        return;
      }
      const coupons = data.coupons ?? [];
      this.chosenCoupons = chosenCoupons.flatMap((chosen) => {
        const applied = coupons.find(({ couponId }) => Number(couponId) === chosen.id);
        return applied ? [{ ...chosen, discount: Number(applied.couponDiscount) }] : [];
      });
      this.mallGoods = {
        mallShoppingcart: goods.newMallFusionBagList,
        totalPrice: Number(data.actuallyPayment ?? 0),
        paymentPrice: Number(data.actuallyPayment ?? 0),
        deliveryPrice: Number(data.shippingFee ?? 0),
        mallActivityLists: data.activities ?? [],
        mallCoupons: coupons,
        goodsQuantity: goods.goodsQuantity,
        mallAddress,
        preOrderNo: data.preOrderNo,
      };
    });
    if (!isKnown) tell(msg);
    else if (Number(code) === activityOver) this.tellActivityOver();
  };

  private tellActivityOver() {
    const { texts } = this;
    void UiFeedback.showModal({
      title: texts.sett_mall_activity_over,
      showCancel: false,
      confirmText: texts.common_know,
      onConfirmPress: () => {
        this.bags.clearShoppingBag();
        Navigator.back();
      },
    });
  }

  /** The customer has chosen another address. */
  takeAddress(address: DeliveryAddress) {
    runInAction(() => {
      this.mallAddress = address;
    });
    void this.price();
    void this.checkDepartmentStrategy();
  }

  // Coupons

  private async getMallCoupons() {
    const query = mallCouponQueryOf(
      this.items,
      this.bags.shop.id ?? 0,
      this.mallGoods.deliveryPrice,
    );
    this.couponQuery = query;
    const { code, data } = await getOrderUsableCoupon(query);
    runInAction(() => {
      if (code === 0 && Array.isArray(data)) this.useMallCoupons = data.length;
    });
  }

  takeCoupons(coupons: OrderCoupon[]) {
    runInAction(() => {
      this.chosenCoupons = coupons;
    });
    void this.price();
  }

  // What can't be sold as it is

  private async checkDepartmentStrategy() {
    try {
      const place = this.mallAddress ?? (await LocationAdapter.getLocation());
      const { code, data } = await checkProductStrategy({
        spuList: this.items.map(({ itemNo }) => itemNo).filter(Boolean),
        ...(place?.latitude && { lat: Number(place.latitude), lng: Number(place.longitude) }),
      });
      if (code === 0 && Array.isArray(data) && data.length) this.setStrategyData(data);
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: 'src/pages/index/settlement/index' });
    }
  }

  @action private setStrategyData(strategies: MallSaleStrategy[]) {
    const { bags } = this;
    bags.setDepartmentSaleStrategy(strategies);
    this.refused = refusedGoods(this.items, strategies);
    const { outOfArea, overLimit } = this.refused;
    this.isShowAreaTips = outOfArea.length > 0;
    this.isShowLimitTips = overLimit.length > 0;
    // What the customer has bought as often as they may leaves the bag.
    const over = overLimit.filter(({ canSaleNum }) => canSaleNum <= 0);
    if (!over.length) return;
    const isOver = ({ itemNo }: MallShoppingBagItem) => over.some((item) => item.itemNo === itemNo);
    bags.setFailBagList(over);
    bags.setMallFusionBagList(bags.mallFusionBagList.filter((item) => !isOver(item)));
    void this.price();
  }

  /** Pieces that can't be sent to the address. */
  get areaNum() {
    return unitsOf(this.refused.outOfArea);
  }

  get areaList() {
    return this.refused.outOfArea;
  }

  @action showAreaTips() {
    this.isShowAreaTips = true;
  }

  onRemark = action((remark: string) => {
    this.shoppingMallRemark = remark;
  });

  closeAreaTips = action(() => {
    this.isShowAreaTips = false;
  });

  /** Back to the bag, which lies open there. */
  onClickCloseTips = () => {
    if (!this.bags.isShowShoppingBagDetail) this.bags.setIsShowShoppingBagDetail();
    Navigator.back();
  };

  /** In a flash sale the customer lines up in place of ordering; answers whether they do. */
  async partIn() {
    return false;
  }
}
