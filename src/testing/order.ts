import { postCreateOrder } from '#/api/order';
import type { MallOrderForm, OrderedProduct, TeaOrderForm } from '#/api/records/checkout';
import { localStorageKeys as keys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import type { OpenOrder } from '#/store/orders/openOrders';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import { standIn } from './setup';

export const ordered = (
  sku_id: number,
  quantity = 1,
  more: Partial<OrderedProduct> = {},
): OrderedProduct => ({ sku_id, quantity, attribute_ids: [], material_ids: [], ...more });

/** The order form of a pickup at the main shop, as the checkout sends it. */
export const orderForm = (change: Partial<TeaOrderForm>): TeaOrderForm => ({
  client: 2,
  include: 'items',
  shop_id: 1,
  spell_unique_id: null,
  predict_time: 10,
  predict_cups: 1,
  predict_orders: 1,
  efficiency: 2,
  efficiency_time: 1,
  shop_limit_time: 0,
  pickup_time_period: '',
  period_id: null,
  phone: '13800000001',
  remarks: '',
  is_takeaway: 0,
  box_fee: 0,
  total_fee: 0,
  products: [],
  set_products: [],
  ...change,
});

/** Orders two cups of jasmine milk tea, or what `change` says. */
export async function placeOrder(change: Partial<TeaOrderForm> = {}) {
  const form = orderForm({ products: [ordered(10411, 2)], total_fee: 32, ...change });
  const { data, ...answer } = await postCreateOrder({ zolveaOrder: form });
  return { ...answer, id: data?.order_id ?? '', no: data?.order_no ?? '' };
}

/** Orders goods for delivery. The fee for less than 99 yuan is part of `totalFee`. */
export async function orderGoods(
  customer: Customer,
  items: MallOrderForm['items'],
  totalFee: number,
  zolveaOrder?: TeaOrderForm,
) {
  const { addresses, orders } = standIn().world;
  const { data } = await postCreateOrder({
    zolveaOrder,
    shoppingMallOrder: {
      client: 2,
      addressId: addresses.add(customer, aroundTheCorner(customer)).id,
      items,
      shippingFee: 0,
      remark: '',
      totalFee,
    },
  });
  return orders.find(customer, data?.order_no ?? '');
}

/** Orders two mugs for delivery and, unless `drink` is false, a drink for pickup. */
export const orderMugs = (customer: Customer, { drink = true } = {}) =>
  orderGoods(
    customer,
    [{ itemNo: '3003', quantity: 2, productPrice: 59 }],
    118,
    drink ? orderForm({ products: [ordered(10411)], total_fee: 16 }) : undefined,
  );

/** Stores orders as if the app had made them from the bag. */
export const keepOpen = (...orders: Partial<OpenOrder>[]) =>
  setStorage(
    keys.openOrder,
    orders.map((order) => ({
      ...{ state: 'made', kind: 'drinks', ordered: [], isFromBag: true, wish: 'earlier' },
      ...order,
    })),
  );
