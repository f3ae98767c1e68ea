import { flag, listFrom, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { type Amount, amount } from './order';

export type ShopRegion = 'CN' | 'HK' | 'MO' | 'SG' | 'JP';

export interface ShopRecord {
  id: number;
  name: string;
  contact_phone?: string;
  /** "VY" shops use other texts when the kitchen is busy. */
  shop_type?: string;

  address: string;
  district: string;
  district_code?: string;
  city: string;
  /** Hong Kong "1852" or "156810000", Macau "1853" or "156820000". */
  city_code: string;
  province?: string;
  country?: string;
  /** "156" China, "392" Japan, "702" Singapore. */
  country_code: string;
  region_code?: ShopRegion;
  latitude?: number | string;
  longitude?: number | string;
  /** Metres from the customer; missing or 0 if their position is unknown. */
  distance?: number;
  /** In the city where the customer is. */
  is_current_city?: boolean;
  /** Number of shops so close that customers may confuse them with this one. */
  nearby_shop_count?: number;

  is_enable: boolean;
  /** False: the shop will open for the first time soon. */
  is_open: boolean;
  /** Whether the shop takes orders at the moment. */
  is_actived: boolean;
  is_busy: boolean;
  /** Whether ready-made products are sold while the shop is busy. */
  is_support_premade: boolean;
  /** Whether the shop takes orders for a later time. */
  appointable: boolean;
  support_takeaway: boolean;
  only_takeaway?: boolean;
  /** Delivery: 0 busy, 1 open. */
  takeaway_status?: number;

  /** "HH:mm" */
  open_at: string;
  close_at: string;
  /** Hours for pickup, then for delivery. Either can be missing. */
  business_time_list: (BusinessTime | undefined)[];
  all_business_time_list: OpeningPeriod[];
  /** Tag and pictures of a shop that opens soon. */
  closed_label?: string;
  closed_pic?: string;
  closed_msg_pic?: string;

  /** Orders and cups being made now. */
  making_order_count?: number;
  making_cups_count?: number;
  /** Whether the shop has its own limit of cups from which it counts as busy. */
  busy_max_cup_status?: boolean;
  busy_max_cup_limit?: number;
  /** Maximum number of freshly made cups per order. */
  limit_cup?: number;
  /** Longest waiting time. 0: 180 minutes. Others: 90 for pickup, 150 for delivery. */
  estimate_time_type?: number;

  /** 1 CNY, 2 HKD, 3 MOP, 4 SGD, 5 TWD, 6 JPY. */
  currency?: 1 | 2 | 3 | 4 | 5 | 6;
  tax_rate?: { showTaxExcludePrice?: boolean };
  box_fee_vo?: BoxFee;
  /** Minimum amount of a delivery order. */
  min_charge?: Amount;
  delivery_fee?: Amount;
  /** 1: the night surcharge applies now. */
  is_increase_delivery_fee?: 0 | 1;
  /** Hours of the night surcharge, as text. */
  increase_delivery_at?: string;
  /** Kilometres. */
  delivery_distance?: Amount;
  /** Share of the delivery fee that this customer pays. */
  member_level_discount?: number;
  /** Delivery companies. */
  support_sf_takeaway?: boolean;
  support_mt_takeaway?: boolean;
  support_jd_takeaway?: boolean;
  support_td_takeaway?: boolean;
  support_dd_takeaway?: boolean;

  /** Whether the shop is one of the customer's favourites. */
  collection_flag?: boolean;
  frequently_used?: boolean;
  shop_labels?: ShopLabel[];
  /** Whether the health cards of the staff are shown. */
  health_report_switch?: boolean;
}

/** Opening hours of today, "HH:mm". */
export interface BusinessTime {
  /** 1 pickup, 2 delivery. */
  type?: number;
  openAt: string;
  closeAt: string;
}

/** 1 Monday to 7 Sunday. */
export type Weekday = 1 | 2 | 3 | 4 | 5 | 6 | 7;

export interface OpeningPeriod {
  openDay?: Weekday;
  closeDay?: Weekday;
  /** "HH:mm" */
  openAt: string;
  closeAt: string;
}

export interface BoxFee {
  /** 1: the shop charges the fee. */
  boxFeeStatus: 0 | 1;
  /** Fee per product that needs packing. */
  boxFee?: Amount;
  unIncludeTaxBoxFee?: Amount;
  /** Maximum per order. */
  maxPrice?: Amount;
  /** 1: charged for delivery. */
  go: 0 | 1;
  /** 1: charged for pickup. */
  selfTake: 0 | 1;
  /** Selected by default for delivery. */
  goShowFlag?: boolean;
  /** Offered for pickup. */
  selfShowFlag?: boolean;
}

export interface ShopLabel {
  id?: number;
  name: string;
  /** Where the label is shown, a sum of 1 WeChat, 2 this app, 4 Alipay. */
  showChannel: number;
  borderColor?: string;
  copyWritingColor?: string;
}

const hoursIn = recordOf<BusinessTime>({ type: number, openAt: '', closeAt: '' });

export const shopIn = recordOf<ShopRecord>(
  {
    id: 0,
    name: '',
    contact_phone: text,
    shop_type: text,
    address: '',
    district: '',
    district_code: '',
    city: '',
    city_code: '',
    province: text,
    country: text,
    country_code: '',
    region_code: text as Shape<never>,
    latitude: number,
    longitude: number,
    distance: number,
    is_current_city: flag,
    nearby_shop_count: number,
    is_enable: false,
    is_open: false,
    is_actived: false,
    is_busy: false,
    is_support_premade: false,
    appointable: false,
    support_takeaway: false,
    only_takeaway: false,
    takeaway_status: number,
    currency: (sent) => (number(sent) || undefined) as ShopRecord['currency'] | undefined,
    open_at: '',
    close_at: '',
    business_time_list: (sent) => (Array.isArray(sent) ? sent.map(hoursIn) : []),
    all_business_time_list: [
      {
        openDay: number as Shape<never>,
        closeDay: number as Shape<never>,
        openAt: '',
        closeAt: '',
      },
    ],
    closed_label: text,
    closed_pic: text,
    closed_msg_pic: text,
    making_order_count: 0,
    making_cups_count: 0,
    busy_max_cup_status: false,
    busy_max_cup_limit: 0,
    limit_cup: number,
    estimate_time_type: number,
    tax_rate: recordOf<NonNullable<ShopRecord['tax_rate']>>({ showTaxExcludePrice: flag }),
    box_fee_vo: recordOf<BoxFee>({
      boxFeeStatus: 0,
      boxFee: number,
      unIncludeTaxBoxFee: number,
      maxPrice: number,
      go: 0,
      selfTake: 0,
      goShowFlag: flag,
      selfShowFlag: flag,
    }),
    min_charge: number,
    delivery_fee: number,
    is_increase_delivery_fee: (sent) => (flag(sent) ? 1 : 0),
    increase_delivery_at: text,
    delivery_distance: amount,
    member_level_discount: number,
    support_sf_takeaway: flag,
    support_mt_takeaway: flag,
    support_jd_takeaway: flag,
    support_td_takeaway: flag,
    support_dd_takeaway: flag,
    collection_flag: false,
    frequently_used: false,
    shop_labels: [
      { id: number, name: '', showChannel: 0, borderColor: text, copyWritingColor: text },
    ],
    health_report_switch: false,
  },
  'id',
);
export const shopsIn = listFrom(shopIn);

export interface ProductShops {
  banner_url?: string;
  shop_list: ShopRecord[];
}

export const productShopsIn = recordOf<ProductShops>({ banner_url: '', shop_list: [shopIn] });

/** Distances to a shop, in metres. */
export interface ShopDistance {
  distance?: number;
  nearby_subway?: Station;
  nearby_bus?: Station;
}

interface Station {
  name: string;
  distance: number;
}

const stationIn = recordOf<Station>({ name: '', distance: 0 }, 'name', 'distance');

export const distanceIn = recordOf<ShopDistance>({
  distance: number,
  nearby_subway: stationIn,
  nearby_bus: stationIn,
});

export interface ShopNotices {
  notice?: ShopNotice[];
  license?: ShopLicense[];
  activity_texts?: ActivityTexts[];
  attachments?: ShopAttachment[];
}

interface ActivityTexts {
  activity_id: number;
  contents: string[];
}

export interface ShopNotice {
  id: number;
  /** Shown only while this activity runs. */
  activity_id?: number;
  image?: { url: string };
  content: string;
}

export interface ShopLicense {
  id?: number;
  url: string;
}

export interface ShopAttachment {
  /** "pdf", or the type of a picture: "png", "jpg", "jpeg". */
  file_type: string;
  url: string;
}

const attachmentIn = recordOf<ShopAttachment>({ file_type: '', url: '' });
export const attachmentsIn = listFrom(attachmentIn);

export const noticesIn = recordOf<ShopNotices>({
  notice: [
    recordOf<ShopNotice>(
      { id: 0, activity_id: number, image: recordOf({ url: '' }, 'url'), content: '' },
      'id',
    ),
  ],
  license: [recordOf<ShopLicense>({ id: number, url: '' }, 'url')],
  activity_texts: [{ activity_id: 0, contents: [''] }],
  attachments: [attachmentIn],
});

/** Shown once before the shop closes. */
export interface ClosingPopup {
  zolveaPopup?: { title: string; content: string };
}

const noticeIn = recordOf<NonNullable<ClosingPopup['zolveaPopup']>>({ title: '', content: '' });

/** Most shops have none, so that the response may be empty. */
export const closingPopupIn = orEmpty(
  recordOf<ClosingPopup>({
    zolveaPopup: (sent) => {
      const notice = noticeIn(sent);
      return notice?.title || notice?.content ? notice : undefined;
    },
  }),
);
