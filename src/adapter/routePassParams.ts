import { currentPages } from '#/framework/stack';
import { tabMemory } from '#/platform/tabMemory';
import { like, type Shape } from '#/utils/shape';

/** Choice for one part of a combo meal. */
interface MatchedProduct {
  productId: number;
  specificationIds?: string[];
  materialIds?: string[];
}

/** Functions that read what the customer has entered on a page, by the page's key. */
const forms = new Map<string, () => unknown>();

/**
 * Records that one page leaves for the next because an address can't carry them, and what has been
 * entered on the open pages. They survive a reload of the browser tab, and are forgotten when the
 * customer changes. Each family of pages declares its own records in its params.ts, and reads them
 * with `handed`.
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
  /** What was entered before a reload or a restart of the app, by the page's key. */
  entered: Record<string, unknown> | null = null;

  constructor() {
    tabMemory.keep('routePassParams', this, like({}));
  }

  forget() {
    for (const name of Object.keys(this)) Reflect.set(this, name, null);
    this.lastRemarks = '';
    forms.clear();
  }

  /** Registers what the customer enters on a page, until it closes. */
  addForm(page: string, entered: () => unknown) {
    forms.set(page, entered);
    return {
      remove: () => {
        forms.delete(page);
        delete this.entered?.[page];
      },
    };
  }

  toJSON() {
    // A page below the one in view may not have been drawn since the restart.
    const entered = currentPages().map(({ key }) => [
      key,
      forms.get(key)?.() ?? this.entered?.[key],
    ]);
    return { ...this, entered: Object.fromEntries(entered) };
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
