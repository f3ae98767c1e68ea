/** Records that one page leaves for the next because an address can't carry them. */
export class RoutePassParams {
  private static only?: RoutePassParams;

  static getInstance() {
    RoutePassParams.only ??= new RoutePassParams();
    return RoutePassParams.only;
  }

  private _matchedComboMeal: unknown = null;
  private _indexTakeaway: number | null = null;
  orderEvaluationParams: unknown = null;
  couponDetail: unknown = null;
  orderCouponParam: unknown = null;
  selectedOrderCoupons: unknown = null;
  giftCardsDetails: unknown = null;
  giftCardDetail: unknown = null;
  acceptSuccData: unknown = null;
  mallLogisticsInfo: unknown = null;
  shareProductData: unknown = null;
  shareProductId: unknown = null;
  lastRemarks = '';
  insertAddress: unknown = null;
  mallRefundGoods: unknown = null;

  get matchedComboMeal() {
    return this._matchedComboMeal;
  }

  setMatchedComboMeal(value: unknown) {
    this._matchedComboMeal = value;
  }

  /** 1: the next visit to the menu starts with delivery. */
  getIndexTakeawayStatus() {
    return this._indexTakeaway;
  }

  setIndexTakeawayStatus(value: number | null) {
    this._indexTakeaway = value;
  }
}

export const GetRoutePassParamSingleton = () => RoutePassParams.getInstance();
