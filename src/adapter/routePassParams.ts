import { tabMemory } from '#/platform/tabMemory';
import { like, type Shape } from '#/utils/shape';

/** Choice for one part of a combo meal. */
interface MatchedProduct {
  productId: number;
  specificationIds?: string[];
  materialIds?: string[];
}

/**
 * Records that one page leaves for the next because an address can't carry them. They survive a
 * reload of the browser tab, and are forgotten when the customer changes. Each family of pages
 * declares its own in its params.ts, and reads them with `handed`.
 */
export class RoutePassParams {
  private static readonly only = new RoutePassParams();

  static getInstance() {
    return RoutePassParams.only;
  }

  private _matchedComboMeal: Record<string, MatchedProduct> | null = null;
  private _indexTakeaway: number | null = null;
  /** Product that the menu opens on the next visit. */
  shareProductId: number | string | null = null;
  shareProductData: { name?: string; productId?: number; imgUrl?: string; skuId?: number } | null =
    null;
  lastRemarks = '';

  constructor() {
    tabMemory.keep('routePassParams', this, like({}));
  }

  forget() {
    for (const name of Object.keys(this)) Reflect.set(this, name, null);
    this.lastRemarks = '';
  }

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

/** What an earlier page has left, or undefined if the page can't use it. */
export const handed = <
  Name extends keyof RoutePassParams,
  Handed extends NonNullable<RoutePassParams[Name]>,
>(
  name: Name,
  shape: Shape<Handed>,
) => shape(GetRoutePassParamSingleton()[name]);
