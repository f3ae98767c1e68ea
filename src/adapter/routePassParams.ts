/** Choice for one part of a combo meal. */
interface MatchedProduct {
  productId: number;
  specificationIds?: string[];
  materialIds?: string[];
}

/**
 * Records that one page leaves for the next because an address can't carry them. Each family of
 * pages declares its own in its params.ts.
 */
export class RoutePassParams {
  private static only?: RoutePassParams;

  static getInstance() {
    RoutePassParams.only ??= new RoutePassParams();
    return RoutePassParams.only;
  }

  private _matchedComboMeal: Record<string, MatchedProduct> | null = null;
  private _indexTakeaway: number | null = null;
  /** Product that the menu opens on the next visit. */
  shareProductId: number | string | null = null;
  shareProductData: { name?: string; productId?: number; imgUrl?: string; skuId?: number } | null =
    null;
  lastRemarks = '';

  /** Choices by the number of the combo's part. */
  get matchedComboMeal() {
    return this._matchedComboMeal;
  }

  setMatchedComboMeal(value: Record<string, MatchedProduct> | null) {
    this._matchedComboMeal = value;
  }

  /** 1 if the next visit to the menu starts with delivery. */
  getIndexTakeawayStatus() {
    return this._indexTakeaway;
  }

  setIndexTakeawayStatus(value: number | null) {
    this._indexTakeaway = value;
  }
}

export const GetRoutePassParamSingleton = () => RoutePassParams.getInstance();
