import type { DeliveryAddress } from '#/api/records/address';
import type { AreaSelection } from '#/components/shop/areaSelection';
import type { TeaBagItem } from '#/rules/bag/records';

interface Menu {
  shopId?: string;
  /** "auto" starts a group order. */
  partyOrder?: string;
  /** Id of a scanned code whose coupons are offered. */
  coupon_id?: string;
  /** "1" if the group order was opened on the web, where the customer continues afterwards. */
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
      /** "1" for a title about ordering ahead. */
      nav_title?: string;
      /** Entry in the bag that the choice replaces. */
      uniqueId?: string;
      isParty?: string;
    };
    '/pages/index/license/index': {
      /** JSON of the pictures, each with `id` and `url`. */
      licenses?: string;
    };
    '/pages/index/license/report': { shopId?: string };

    /** Without parameters, the shop is for the customer's own order. */
    '/pages/index/store/choose_shop/index': {
      /** "1" for a new group order. */
      creatParty?: string;
      /** Group order that moves to the chosen shop. */
      partyId?: string;
    };
    '/pages/index/store/choose_takeaway_shop/index': { partyId?: string };
    /** City and district that are selected at first. */
    '/pages/index/store/choose_area/index': { cityCode?: string; districtCode?: string };
    '/pages/index/store/shop_list/shop_list': { productId?: string; bannerId?: string };

    '/pages/index/settlement/index': {
      isParty?: string;
      /** "1" if a time has to be chosen. */
      isAppoint?: string;
      /** "true" for goods of the flash sale `activityNo`. */
      isSeckill?: string;
      activityNo?: string;
    };
    '/pages/index/settlement/shopping_address/index': {
      /** "1" sends the address to the page below as `takeawayAddress`; else it decides the shop. */
      isShowUselessAddress?: string;
      /** Given for department store goods. */
      mallShowAddress?: string;
      /** "1" for the points mall. */
      mall?: string;
      /** "true" for the address book of the flash sales. */
      isSeckill?: string;
      /** Given for a group order. A new one has no `partyId`. */
      isParty?: string;
      partyId?: string;
      /** Id of the address in use. */
      addressId?: string;
    };
    /** An address to edit is passed as `insertAddress`. */
    '/pages/index/settlement/insert_address/index': {
      isSeckill?: string;
      /** "1" if the address book for a group order opens next. */
      isParty?: string;
      /** Sent to the server as `addressChannel`; 1 by default. */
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
      /** `uniqueId` of the group order. */
      no?: string;
      /** Code of a login on the web. */
      code?: string;
    };
    '/pages/index/party/order': { id?: string };
    '/pages/index/party/activity': {
      /** `id` is the `uniqueId` of the group order, `no` the number of the order placed for it. */
      id?: string;
      no?: string;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    storeSelectArea: [area: AreaSelection];
    /** `malladdress` is the `mallShowAddress` that the address book was opened with. */
    takeawayAddress: [address: DeliveryAddress & { malladdress: string | false }];
    zolveaRemark: [remark: string];
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** Sent when the customer has picked a place on the map. */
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
    /** What is in the customer's bag for the group order `no`. Without `drinks`, those are as they were sent. */
    unsentDrinks?: {
      no: string;
      drinks?: readonly TeaBagItem[];
      unselected: readonly TeaBagItem[];
    } | null;
  }
}
