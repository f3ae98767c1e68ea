import type { DeliveryAddress } from '#/api/records/address';
import type { AreaSelection } from '#/components/shop/areaSelection';

interface Menu {
  shopId?: string;
  /** "auto": a group order starts. */
  partyOrder?: string;
  /** A code whose coupons are offered. */
  coupon_id?: string;
  /** "1": the goods of a group order are handed over from the web. */
  needCode?: string;
  productId?: string;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/index/index': Menu;
    '/pages/index/party/menu': Menu;
    '/pages/index/combo/index': {
      shop_id?: string;
      activity_no?: string;
      combo_meal_no?: string;
      /** "1": the title says that it is booked. */
      nav_title?: string;
      /** Of the bag's entry that the choice replaces. */
      uniqueId?: string;
      isParty?: string;
    };
    '/pages/index/license/index': {
      /** JSON of the pictures, each with `id` and `url`. */
      licenses?: string;
    };
    '/pages/index/license/report': { shopId?: string };

    /** With neither the shop is for the customer's own order. */
    '/pages/index/store/choose_shop/index': {
      /** "1": for a new group order. */
      creatParty?: string;
      /** The group order that moves to the shop. */
      partyId?: string;
    };
    '/pages/index/store/choose_takeaway_shop/index': { partyId?: string };
    /** What is marked. */
    '/pages/index/store/choose_area/index': { cityCode?: string; districtCode?: string };
    '/pages/index/store/shop_list/shop_list': { productId?: string; bannerId?: string };

    '/pages/index/settlement/index': {
      isParty?: string;
      /** "1": a time must be chosen. */
      isAppoint?: string;
      /** "true": goods of the flash sale `activityNo`. */
      isSeckill?: string;
      activityNo?: string;
    };
    '/pages/index/settlement/shopping_address/index': {
      /** "1": the choice goes back to the page below as `takeawayAddress`; else it decides the shop. */
      isShowUselessAddress?: string;
      /** Given: for goods of the department store. */
      mallShowAddress?: string;
      /** "1": for the points mall. */
      mall?: string;
      /** "true": the address book of the flash sales. */
      isSeckill?: string;
      /** Given: for a group order, a new one without `partyId`. */
      isParty?: string;
      partyId?: string;
      /** The address in use. */
      addressId?: string;
    };
    /** The address to change is passed as `insertAddress`. */
    '/pages/index/settlement/insert_address/index': {
      isSeckill?: string;
      /** "1": the address book for a group order follows. */
      isParty?: string;
      /** How the address comes about; 1 where it isn't said. */
      channelFrom?: string;
    };
    '/pages/index/settlement/select_address/index': { isSeckill?: string };
    '/pages/index/settlement/remark/index': {
      remark?: string;
      /** "store" or "take_out". */
      selectMode?: string;
    };
    '/pages/index/settlement/cup_stickers/index': { cupBgUrl?: string };

    '/pages/index/party/party': {
      /** The group order's `uniqueId`. */
      no?: string;
      /** From a login on the web. */
      code?: string;
    };
    '/pages/index/party/order': { id?: string };
    '/pages/index/party/activity': {
      /** The group order's `uniqueId`, and the number of the order that it became. */
      id?: string;
      no?: string;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    storeSelectArea: [area: AreaSelection];
    /** `malladdress`: what the address book was given as `mallShowAddress`. */
    takeawayAddress: [address: DeliveryAddress & { malladdress: string | false }];
    zolveaRemark: [remark: string];
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** A place picked on the map. */
    rnSelectAddress: [
      place: Pick<DeliveryAddress, 'name' | 'address'> &
        Partial<Pick<DeliveryAddress, 'country' | 'province' | 'city' | 'citycode'>> & {
          adcode?: string;
          latitude: number;
          longitude: number;
        },
    ];
    partyDataChange: [change: { type: 'addressId'; value: number }];
    updatePartyShop: [
      shop: { id: number; shopName: string; shopDistance?: number; limitCup?: number },
    ];
  }
}

declare module '#/adapter/routePassParams' {
  interface RoutePassParams {
    insertAddress?: DeliveryAddress | null;
  }
}
