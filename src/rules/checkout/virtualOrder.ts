import type { GiftCardPurchaseOrder } from '#/api/records/checkout';

interface Wanted {
  skuId: number;
  shopId: number;
  phone: unknown;
  /** Price in yuan. */
  price: number;
  description?: string;
  label?: string;
}

/** Order form for something that is neither prepared nor delivered, so most fields are empty. */
export const virtualOrder = (wanted: Wanted): GiftCardPurchaseOrder => ({
  client: '2',
  order_type: 'VirtualGoods',
  shop_id: wanted.shopId,
  products: [{ quantity: 1, sku_id: wanted.skuId, attribute_ids: [], material_ids: [] }],
  set_products: [],
  period_id: null,
  phone: String(wanted.phone ?? ''),
  is_takeaway: false,
  pickup_time_period: '',
  remarks: '',
  include: 'items',
  total_fee: wanted.price,
  description: wanted.description ?? '',
  label: wanted.label ?? '',
  location: '',
  box_fee: 0,
  predict_time: 0,
  predict_cups: 0,
  predict_orders: 0,
  efficiency: 0,
  efficiency_time: 0,
  shop_limit_time: 0,
  // Sent for every payment method.
  paid_type: 'WECHAT',
});
