import { flag, listFrom, number, recordOf } from '#/utils/shape';
import type { Amount } from './order';

export interface ShopRecord {
  id: number;
  name: string;
  contact_phone?: string;
  /** Its format: "VY" shops word a busy kitchen differently. */
  shop_type?: string;

  /** Street and house. */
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
  region_code: 'CN' | 'HK' | 'MO' | 'SG' | 'JP';
  latitude: number | string;
  longitude: number | string;
  /** Metres from the customer; absent or 0 when their position isn't known. */
  distance?: number;
  /** In the city where the customer is. */
  is_current_city?: boolean;
  /** Other shops so near that customers mistake one for another. */
  nearby_shop_count?: number;

  is_enable: boolean;
  /** False: it opens for the first time soon. */
  is_open: boolean;
  /** Takes orders at this moment. */
  is_actived: boolean;
  is_busy: boolean;
  /** While busy, it still sells what needs no making. */
  is_support_premade: boolean;
  /** Takes orders for a later time. */
  appointable: boolean;
  support_takeaway: boolean;
  only_takeaway?: boolean;
  /** Of the delivery: 0 busy, 1 open. */
  takeaway_status?: number;

  /** "HH:mm" */
  open_at: string;
  close_at: string;
  /** Of pickup, then of delivery; a shop can lack the one or the other. */
  business_time_list: (BusinessTime | undefined)[];
  all_business_time_list: OpeningPeriod[];
  /** Tag and pictures of a shop that opens soon. */
  closed_label?: string;
  closed_pic?: string;
  closed_msg_pic?: string;

  /** Orders and cups being made now. */
  making_order_count?: number;
  making_cups_count?: number;
  /** The shop has a limit of its own from which it counts as busy. */
  busy_max_cup_status?: boolean;
  busy_max_cup_limit?: number;
  /** Cups to be made that one order may hold. */
  limit_cup?: number;
  /** 0: waiting times go up to 180 minutes; others: to 90 for pickup, 150 for delivery. */
  estimate_time_type?: number;

  /** 1 CNY, 2 HKD, 3 MOP, 4 SGD, 5 TWD, 6 JPY. */
  currency: 1 | 2 | 3 | 4 | 5 | 6;
  tax_rate?: { showTaxExcludePrice?: boolean };
  box_fee_vo?: BoxFee;
  /** Smallest order that is delivered. */
  min_charge?: Amount;
  delivery_fee?: Amount;
  /** 1: the night surcharge applies now. */
  is_increase_delivery_fee?: 0 | 1;
  /** When the night surcharge applies, as it is shown. */
  increase_delivery_at?: string;
  /** Kilometres. */
  delivery_distance?: Amount;
  /** Share of the delivery fee that this customer pays. */
  member_level_discount?: number;
  /** Its couriers. */
  support_sf_takeaway?: boolean;
  support_mt_takeaway?: boolean;
  support_jd_takeaway?: boolean;
  support_td_takeaway?: boolean;
  support_dd_takeaway?: boolean;

  /** The customer starred it. */
  collection_flag?: boolean;
  /** The customer orders here often. */
  frequently_used?: boolean;
  shop_labels?: ShopLabel[];
  /** Shows the health cards of its staff. */
  health_report_switch?: boolean;
}

/** Today's hours, "HH:mm". */
export interface BusinessTime {
  /** 1 pickup, 2 delivery. */
  type?: number;
  openAt: string;
  closeAt: string;
}

/** 1 Monday to 7 Sunday. */
export type Weekday = 1 | 2 | 3 | 4 | 5 | 6 | 7;

export interface OpeningPeriod {
  openDay: Weekday;
  closeDay: Weekday;
  /** "HH:mm" */
  openAt: string;
  closeAt: string;
}

/** What packing costs. */
export interface BoxFee {
  /** 1: the shop charges it. */
  boxFeeStatus: 0 | 1;
  /** For each product that needs packing. */
  boxFee: Amount;
  unIncludeTaxBoxFee?: Amount;
  /** The most that one order pays. */
  maxPrice?: Amount;
  /** 1: charged for delivery. */
  go: 0 | 1;
  /** 1: charged for pickup. */
  selfTake: 0 | 1;
  /** Chosen beforehand for delivery. */
  goShowFlag?: boolean;
  /** Offered for pickup. */
  selfShowFlag?: boolean;
}

export interface ShopLabel {
  id: number;
  name: string;
  /** Where it is shown, a sum of 1 WeChat, 2 this app, 4 Alipay. */
  showChannel: number;
  borderColor: string;
  copyWritingColor: string;
}

const hoursIn = recordOf<BusinessTime>({ type: number, openAt: '', closeAt: '' });

/** A shop, in whichever answer. */
export const shopIn = recordOf<ShopRecord>(
  {
    id: 0,
    name: '',
    address: '',
    district: '',
    district_code: '',
    city: '',
    city_code: '',
    country_code: '',
    distance: number,
    is_current_city: flag,
    is_enable: false,
    is_open: false,
    is_actived: false,
    is_busy: false,
    is_support_premade: false,
    appointable: false,
    support_takeaway: false,
    only_takeaway: false,
    takeaway_status: number,
    open_at: '',
    close_at: '',
    business_time_list: (sent) => (Array.isArray(sent) ? sent.map(hoursIn) : []),
    all_business_time_list: [{ openAt: '', closeAt: '' }],
    making_order_count: 0,
    making_cups_count: 0,
    busy_max_cup_status: false,
    busy_max_cup_limit: 0,
    limit_cup: number,
    box_fee_vo: recordOf<BoxFee>({
      boxFeeStatus: 0,
      go: 0,
      selfTake: 0,
      goShowFlag: flag,
      selfShowFlag: flag,
    }),
    collection_flag: false,
    frequently_used: false,
    shop_labels: [{ name: '', showChannel: 0 }],
    health_report_switch: false,
  },
  'id',
);
export const shopsIn = listFrom(shopIn);

/** Shops that sell the product of a banner. */
export interface ProductShops {
  banner_url?: string;
  shop_list: ShopRecord[];
}

export const productShopsIn = recordOf<ProductShops>({ banner_url: '', shop_list: [shopIn] });

/** The way to a shop, in metres. */
export interface ShopDistance {
  distance: number;
  nearby_subway?: Station;
  nearby_bus?: Station;
}

interface Station {
  name: string;
  distance: number;
}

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
  id: number;
  url: string;
}

export interface ShopAttachment {
  /** "pdf", or the type of a picture: "png", "jpg", "jpeg". */
  file_type: string;
  url: string;
}

export const noticesIn = recordOf<ShopNotices>({
  notice: [
    recordOf<ShopNotice>(
      { id: 0, activity_id: number, image: recordOf({ url: '' }, 'url'), content: '' },
      'id',
    ),
  ],
  license: [recordOf<ShopLicense>({ url: '' }, 'url')],
  activity_texts: [{ activity_id: 0, contents: [''] }],
  attachments: [{}],
});

/** Shown once before the shop closes. */
export interface ClosingPopup {
  zolveaPopup?: { title: string; content: string };
}

export interface StaffCard {
  userName: string;
  /** Degrees Celsius. */
  temperature: number | string;
  /** "YYYY-MM-DD HH:mm:ss" */
  updatedAt: string;
  position: string;
  sex: string;
}
