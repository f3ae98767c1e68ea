import type { Query } from '#/framework/address';
import { EventEmitter } from '#/framework/events';

/**
 * The values that each event carries. An event with a record is added beside the record's type, an event
 * of a page in the params.ts of its family.
 */
export interface AppEventPayloads {
  refreshMenu: [];
  resetMenuList: [];
  categoryLinkageId: [categoryId: number];
  maiZengAnchor: [categoryId: number];
  rnOnProductPostioning: [anchor: string];
  openCategorySoldOutMore: [place: { category_id: number; product_id?: number }];
  /** Nobody sends it: the banner above the menu is scrolled away with its products. */
  bannerAnimation: [isShown: boolean];
  hidePartyTypeMode: [];
  openScreenCouponReFresh: [];
  openScreenCouponActivity: [];
  bindPhoneModal: [];

  shoppingBag: [];
  refreshMallFusionPage: [];

  /** `levelRoute`: where the guest goes once they are logged in. */
  upLogin: [from: { levelModel: 'back'; sourceRoute: string; levelRoute?: string }];
  loginRefresh: [];

  scoreTitle: [];
  selectBirthday: [];
  commenetSuccess: [];
  updateHistoryOrderItemFeedBack: [];
  checkOrderExp: [];
  refreshMyData: [];
  refreshBroadcastData: [];
  refreCode: [];
  refreshAddress: [];

  // Nobody sends these: the parts of a menu share the state of its bag.
  refreshMenuTakeawayState: [];
  productDetail: [];
  partyProductDetail: [];
  closeSelectSpecification: [];
  redemptionProduct: [];
  hasRedemptionActivity: [];
  showRedemptionActivity: [];
  comboMealTimeTip: [];
  maiZengTip: [];
  shoppingBagCountChange: [];
  clearShoppingBagItems: [];
}

/** The app event bus, with two parameters that the next page to look for them takes. */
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

  /** A scanned text, or the parameters of a link to the menu. */
  setInspirationParam(value: Query | string | null) {
    this._inspirationParam = value;
  }

  /** Reading it takes it away. */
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

/** The login pages talk on a bus of their own. */
export const LoginEvents = new AppEvents();
