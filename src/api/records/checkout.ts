import { fieldsOf, listFrom, number, recordOf, type Shape } from '#/utils/shape';

export interface CombinedOrder {
  zolveaOrder?: TeaOrderForm;
  shoppingMallOrder?: MallOrderForm;
}

export interface TeaOrderForm {
  client: number;
  include: string;
  shop_id: number;
  /** Id of the group order. */
  spell_unique_id: string | null;
  /** The next six fields are copied from `QueueEstimate`, because the server expects them back. */
  predict_time: number;
  predict_cups: number;
  predict_orders: number;
  efficiency: number;
  efficiency_time: number;
  shop_limit_time: number;
  /** "YYYY-MM-DD HH:mm"; empty: as soon as possible. */
  pickup_time_period: string;
  period_id: null;
  phone: string;
  remarks: string;
  /** 0 pickup, 1 delivery; in Japan also 2 eat in and 3 take away. */
  is_takeaway: 0 | 1 | 2 | 3;
  box_fee: number;
  /** Without the fees for packing and delivery. */
  total_fee: number;
  products: OrderedProduct[];
  set_products: OrderedSet[];
  /** "longitude,latitude" */
  location?: string;
  deliveryFee?: number;
  address_id?: number;
  delivery_activity_id?: number;
  /** Ids, separated by commas. */
  coupon_library_id?: string;
  /** JSON text with the texts on the cup sticker. */
  pos_print_info?: string;
  pos_print_template_id?: number;
}

/** For group orders: how many of the cups belong to each member. */
interface Shared {
  spell_users?: { spell_quantity: number; spell_user_id: number }[];
}

export interface OrderedProduct extends Shared {
  quantity: number;
  sku_id: number;
  attribute_ids: number[];
  material_ids: number[];
  activity_no?: string;
  /** Goods sold together with the drink. */
  bind?: { sku_id: number; quantity: number }[];
  has_box_fee?: number;
  activity_id?: number;
}

export interface OrderedSet extends Shared {
  set_name: string;
  set_sku_no: string;
  quantity: number;
  activity_no?: string;
  items: {
    quantity: number;
    sku_id: number | string;
    seat_no: string;
    attribute_ids: number[];
    material_ids: number[];
    has_box_fee: number;
  }[];
}

/** Amounts in yuan. */
export interface MallOrderForm {
  client: number;
  /** 0: no address. */
  addressId: number;
  items: {
    itemNo: string;
    quantity: number;
    productPrice: number;
    activities?: { activityName: string; activityNo: string }[];
    skuId?: number | string;
  }[];
  shippingFee: number;
  remark: string;
  totalFee: number;
  /** From the server's price calculation. */
  preOrderNo?: string;
  coupon?: { couponNo: string; couponName: string }[];
}

export interface MallCalculateRequest {
  items: {
    itemNo: string;
    itemCount: number;
    activities?: { activityName: string; activityNo: string }[];
    skuId?: number | string;
  }[];
  coupon?: { couponName: string; couponNo: string; couponId?: number | string }[];
  addressId?: string;
}

/** Gift cards and wallet money are ordered like drinks. */
export interface GiftCardPurchaseOrder
  extends Omit<TeaOrderForm, 'client' | 'is_takeaway' | 'spell_unique_id'> {
  client: string;
  order_type: 'VirtualGoods';
  is_takeaway: false;
  description: string;
  label: string;
  paid_type: string;
}

interface CreatedOrder {
  order_id: string;
  order_no: string;
}

const createdOrder = recordOf<CreatedOrder>({ order_id: '', order_no: '' }, 'order_no');

/** Older parts of the server name the two fields `id` and `no`. */
export const createdIn: Shape<CreatedOrder> = (sent) => {
  const { id, no, ...named } = (sent ?? {}) as Record<string, unknown>;
  return createdOrder({ order_id: id, order_no: no, ...named });
};

/** An order of gift cards. */
export const cardOrderIn = recordOf<{ no: string }>({ no: '' }, 'no');

/** A product with fewer pieces in stock than ordered. */
export interface ShortStock {
  skuName: string;
  stock: number;
}

export const shortStockIn = listFrom(recordOf<ShortStock>({ skuName: '', stock: 0 }, 'skuName'));

export interface QueueQuery {
  shop_id: number;
  /** "longitude,latitude" or empty. */
  location: string;
  skus: {
    sku_id: number;
    attribute_values_id: number[];
    material_id: number[];
    quantity: number;
  }[];
}

/** Orders and cups ahead of a new order, and the waiting time in minutes. */
export interface QueueEstimate {
  mins: number;
  takeaway_mins: number;
  total_orders: number;
  total_cups: number;
  expect_cups: number;
  efficiency: number;
  efficiency_time?: number;
  wait_time: number;
  expect_time: number;
  shop_limit_time: number;
  total?: number;
  estimate_time_type?: number;
}

/** Stands in for an estimate that isn't known. */
export const noQueue: QueueEstimate = {
  mins: 0,
  takeaway_mins: 80,
  total_orders: 1,
  total_cups: 1,
  expect_cups: 0,
  efficiency: 0,
  wait_time: 0,
  expect_time: 0,
  shop_limit_time: 0,
};

const estimate = recordOf<QueueEstimate>({
  ...noQueue,
  total: 0,
  efficiency_time: 0,
  estimate_time_type: number,
});
const minutesIn = fieldsOf<Partial<Pick<QueueEstimate, 'mins' | 'wait_time' | 'takeaway_mins'>>>({
  mins: number,
  wait_time: number,
  takeaway_mins: number,
});

/** An estimate without any minutes is useless. */
export const estimateIn: Shape<QueueEstimate> = (sent) =>
  Object.keys(minutesIn(sent) ?? {}).length ? estimate(sent) : undefined;

export interface PickupQuery {
  shopId: number;
  /** 1 pickup, 2 delivery. */
  takeType: 1 | 2;
  /** Times at which the combo meals of the order are sold. */
  comboMealBusniessTime: {
    limitDays?: number[];
    startTime?: string;
    endTime?: string;
    activityNo: string;
    comboNo: string;
  }[];
}

export interface PickupDay {
  /** Begins with "YYYY-MM-DD". */
  appointmentDay: string;
  timeDetailVos: PickupSlot[];
  /** Remaining pieces of ready-made products. Products that aren't listed can't be booked. */
  inventoryVos: { skuId: number; canOrder: number }[];
}

export interface PickupSlot {
  /** "HH:mm" */
  timeValue: string;
  /** Whether the time can still be chosen. */
  orderFlag: boolean;
  deliverFee?: number;
}

const slotIn = recordOf<PickupSlot>(
  { timeValue: '', orderFlag: false, deliverFee: number },
  'timeValue',
);
export const pickupDaysIn = listFrom(
  recordOf<PickupDay>(
    { appointmentDay: '', timeDetailVos: [slotIn], inventoryVos: [{ skuId: 0, canOrder: 0 }] },
    'appointmentDay',
  ),
);

/** A remark that the customer has written on an earlier order. */
export interface OrderRemark {
  remarks: string;
}

export const remarksIn = listFrom(recordOf<OrderRemark>({ remarks: '' }, 'remarks'));
