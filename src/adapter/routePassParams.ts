/** What was chosen for one part of a combo meal. */
interface MatchedProduct {
  productId: number;
  specificationIds?: string[];
  materialIds?: string[];
}

/**
 * Records that one page leaves for the next because an address can't carry them. A family adds those of its
 * pages in its params.ts.
 */
export class RoutePassParams {
  private static only?: RoutePassParams;

  static getInstance() {
    RoutePassParams.only ??= new RoutePassParams();
    return RoutePassParams.only;
  }

  private _matchedComboMeal: Record<string, MatchedProduct> | null = null;
  private _indexTakeaway: number | null = null;
  /** The menu opens it. */
  shareProductId: number | string | null = null;
  /** What a share from the menu shows in place of the menu. */
  shareProductData: { name?: string; productId?: number; imgUrl?: string; skuId?: number } | null =
    null;
  lastRemarks = '';

  /** By the number of the part. */
  get matchedComboMeal() {
    return this._matchedComboMeal;
  }

  setMatchedComboMeal(value: Record<string, MatchedProduct> | null) {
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
