import { listFrom, listOf, number, oneOf, recordOf, type Shape, text } from '#/utils/shape';
import { pageFrom } from './pageFrom';
import type { CreatedOrder } from './records/checkout';
import type { MallLogisticsRecord } from './records/logistics';
import {
  type MallOrderRecord,
  type OrderAddress,
  type OrderDelivery,
  type OrderDetail,
  type OrderItem,
  type OrderMaterial,
  type OrderOption,
  type OrderRecord,
  type OrderRefund,
  type OrderReward,
  type OrderShop,
  type OrderWait,
  orderRefund,
  type ReceiptOrder,
  type RiderPosition,
  type TeaOrderState,
} from './records/order';

/** Reads a list that is sent either directly or in a `data` field. */
const listWithin =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (sent) =>
    listOf(entry)((sent as { data?: unknown } | undefined)?.data ?? sent) ?? [];

const picturesIn = listWithin(recordOf<{ url: string }>({ url: '' }, 'url'));

const itemIn = recordOf<OrderItem>({
  id: number,
  category_id: number,
  product_id: number,
  sku_id: number,
  quantity: 1,
  images: picturesIn,
  specifications: listWithin(
    recordOf<OrderOption>({ specification_id: number, specification_value_id: number }),
  ),
  attributes: listWithin(recordOf({})),
  materials: listWithin(
    recordOf<OrderMaterial>({ material_group_id: number, material_id: number }),
  ),
});

const addressIn = recordOf<OrderAddress>({ address_id: number });

/** An order without a refund, or with a state that the app doesn't know, is displayed as usual. */
const teaRefund = oneOf<NonNullable<TeaOrderState['order_refund_status']>>([
  'WAIT_EXAMINE',
  'FULL_REFUND',
  'REFUSED',
]);
const knownRefund = oneOf(Object.values(orderRefund));
const mallRefund: Shape<OrderRefund> = (sent) => knownRefund(sent) ?? 'NO_REFUND';

export const teaStateIn = recordOf<TeaOrderState>({ order_refund_status: teaRefund });

type Fields = Parameters<typeof recordOf<OrderRecord>>[0];
const orderFields: Fields = {
  id: '',
  no: '',
  client: number,
  order_refund_status: teaRefund,
  refund_status: mallRefund,
  button: [{}],
  is_can_refund: false,
  is_comment: false,
  hidden_invoice: false,
  orderReminderStatus: 0,
  gather_feedback: false,
  spell_unique_id: '',
  spell_user_info: [{ imageUrl: '' }],
  receipt_btn_show: false,
  is_takeaway: false,
  is_premade: false,
  prior: 0,
  created_at: '',
  predict_time: number,
  shop: recordOf<OrderShop>({ id: 0, name: '' }),
  items: listWithin(itemIn),
  set_items: [{ quantity: 1, items: listWithin(itemIn) }],
  storeItems: [{ itemId: text, quantity: 1, images: picturesIn }],
  activity: [{ type_num: 0, coupon_name: '' }],
  taxInfo: [''],
  address: addressIn,
  delivery: recordOf<OrderDelivery>({ company: number, address: addressIn }),
};

export const ordersIn = pageFrom(recordOf<OrderRecord>(orderFields, 'no'));

/** Fills in the order number, which the response may lack. */
export const detailOf = (no: string) =>
  recordOf<OrderDetail>({
    orderInfo: recordOf<OrderRecord>({ ...orderFields, no }),
    storeOrderInfo: recordOf<MallOrderRecord>({
      no,
      refund_status: mallRefund,
      orderTime: '',
      activities: [{ discountName: '' }],
      orderItemDOList: [
        {
          id: '',
          itemNo: '',
          itemName: '',
          itemCount: 1,
          refund_status: mallRefund,
          refundBtnShow: false,
        },
      ],
    }),
  });

/** The rider's position and the progress of the order. */
export const positionIn = recordOf<RiderPosition>({ progress: [{ created_at: '', describe: '' }] });

export const parcelIn = recordOf<MallLogisticsRecord>({
  waybillId: '',
  data: [{ logisticsType: '', context: '', time: '' }],
});

export const waitsIn = listFrom(
  recordOf<OrderWait>({ orderId: '', totalCups: 0, totalOrders: 0, mins: 0 }, 'orderId'),
);

export const rewardIn = recordOf<OrderReward>({
  is_star_member: false,
  level: 0,
  upgrade_level: 0,
  star_level: 0,
  upgrade_star_level: 0,
  vy_exp: 0,
  star_exp: 0,
});

const receiptOrder = recordOf<ReceiptOrder>({ type: 0, invoice_url: '', order_no: '' });

/** A successful response may be empty. */
export const receiptOrderIn: Shape<ReceiptOrder> = (sent) => receiptOrder(sent ?? {});

const createdOrder = recordOf<CreatedOrder>({ order_id: '', order_no: '' }, 'order_no');

/** Older parts of the server name the two fields `id` and `no`. */
export const createdIn: Shape<CreatedOrder> = (sent) => {
  const { id, no, ...named } = (sent ?? {}) as Record<string, unknown>;
  return createdOrder({ order_id: id, order_no: no, ...named });
};
