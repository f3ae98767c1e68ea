import type { UnusedEvent } from '#/config/names';
import type { Query } from '#/framework/address';
import { EventEmitter } from '#/framework/events';

/**
 * The values that each event carries. An event with a record is added beside the record's type, an event
 * of a page in the params.ts of its family.
 */
export interface AppEventPayloads extends Record<UnusedEvent, []> {
  refreshMenu: [];
  resetMenuList: [];
  categoryLinkageId: [categoryId: number];
  maiZengAnchor: [categoryId: number];
  rnOnProductPostioning: [anchor: string];
  openCategorySoldOutMore: [place: { category_id: number; product_id?: number }];
  openScreenCouponReFresh: [];
}

/** The app event bus. It also holds two parameters until a page reads them. */
export class AppEvents {
  private static only?: AppEvents;

  static getInstance() {
    AppEvents.only ??= new AppEvents();
    return AppEvents.only;
  }

  private _inspirationParam: Query | string | null = null;
  private _scene: string | null = null;
  private _events?: EventEmitter<AppEventPayloads>;

  get events() {
    this._events ??= new EventEmitter();
    return this._events;
  }

  /** Text of a scanned code, or the parameters of a link to the menu. */
  setInspirationParam(value: Query | string | null) {
    this._inspirationParam = value;
  }

  /** Reading the parameter clears it. */
  get inspirationParam() {
    const value = this._inspirationParam;
    this._inspirationParam = null;
    return value && typeof value === 'object' ? { ...value } : value;
  }

  setSceneParm(value: string | null) {
    this._scene = value;
  }

  get getSceneParm() {
    const value = this._scene;
    this._scene = null;
    return value;
  }
}
