import type { DeliveryAddress } from '#/api/records/address';
import type {
  CombinedOrder,
  MallOrderForm,
  OrderedProduct,
  OrderedSet,
  QueueEstimate,
  TeaOrderForm,
} from '#/api/records/checkout';
import { divide, minus } from '#/utils/decimalMath';
import { listOf, parse, recordOf } from '#/utils/shape';
import { countedAddOns } from '../bag/keys';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from '../bag/records';
import { locationOf } from '../shop/position';
import type { OrderCost } from './cost';
import { activitiesOf } from './mallPrices';
import { type ChosenSlot, type MallGoods, type ModeType, modeNumber, modeType } from './records';

export interface CupSticker {
  value: { to: string; from: string; content: string };
  templateId: number;
  /** Whether the customer has submitted the sticker. */
  status: boolean;
}

export interface TeaOrderInput {
  /** What the drinks cost in the same mode and at the same time. */
  cost: OrderCost;
  shopId: number;
  mode: ModeType;
  slot: ChosenSlot;
  /** Phone number of the person who picks up the order. */
  phone: string;
  /** Delivery address; null for pickup. */
  address: DeliveryAddress | null;
  remark: string;
  estimate: QueueEstimate;
  location: { longitude: number; latitude: number };
  /** `uniqueId` of the group order, if it is one. */
  partyId?: string;
  /** Missing if the shop prints no stickers. */
  cupSticker?: CupSticker | null;
}

/** Reads the ids from keys like "groupId:valueId". */
export const valueIds = (keys: readonly string[]) => keys.map((key) => Number(key.split(':')[1]));

const bindsOf = (uniqueId: string) =>
  countedAddOns(uniqueId)
    .map(({ sku, quantity }) => ({ sku_id: Number(sku), quantity }))
    .sort((a, b) => a.sku_id - b.sku_id);

const sharesOf = ({ spell_users = {} }: TeaBagItem) =>
  Object.entries(spell_users)
    .map(([id, spell_quantity]) => ({ spell_quantity, spell_user_id: Number(id) }))
    .sort((a, b) => a.spell_user_id - b.spell_user_id);

function orderedProduct(item: IShoppingBagItem, isParty: boolean, hasCoupon: boolean) {
  const bind = bindsOf(item.uniqueId);
  const isDiscounted = item.activityId >= 0 && !hasCoupon && !item.redemptionNo;
  const product: OrderedProduct = {
    quantity: item.quantity,
    sku_id: item.skuId,
    attribute_ids: valueIds(item.attributeIds),
    material_ids: valueIds(item.materialIds),
    ...(isRedeemed(item) && { activity_no: item.redemptionNo }),
    ...(bind.length > 0 && { bind }),
    ...(isParty && { spell_users: sharesOf(item), has_box_fee: item.hasBoxFee ?? 0 }),
    ...(isDiscounted && { activity_id: item.activityId }),
  };
  return product;
}

const orderedSet = (item: IComboMealItem, isParty: boolean): OrderedSet => ({
  set_name: item.name,
  set_sku_no: item.comboMealNo,
  quantity: item.quantity,
  ...(Math.max(item.price.discountPrice, item.price.originDiscountPrice ?? -1) >= 0 && {
    activity_no: item.activityNo,
  }),
  items: item.items.map((part) => ({
    quantity: part.quantity,
    sku_id: part.skuId,
    seat_no: part.comboMealPartitionNo ?? '',
    attribute_ids: valueIds(part.attributeIds),
    material_ids: valueIds(part.materialIds),
    has_box_fee: part.hasBoxFee ?? 0,
  })),
  ...(isParty && { spell_users: sharesOf(item) }),
});

function deliveryFields({
  mode,
  address,
  cost,
}: TeaOrderInput): Pick<TeaOrderForm, 'deliveryFee' | 'address_id' | 'delivery_activity_id'> {
  if (mode !== modeType.TAKEOUT || !address) return {};
  const { deliveryPrice, deliveryActivityId: activityId } = cost;
  return {
    deliveryFee: deliveryPrice,
    address_id: address.id,
    ...(activityId !== undefined && { delivery_activity_id: activityId }),
  };
}

const stickerFields = ({ value: { to, from, content }, templateId }: CupSticker) => ({
  pos_print_info: JSON.stringify({ to: to && `${to}:`, from, content }),
  pos_print_template_id: templateId,
});

export function getZolveaOrderParams(input: TeaOrderInput): TeaOrderForm {
  const { cost, mode, slot, estimate, location, partyId, cupSticker } = input;
  const { shoppingcart, zolveaCoupons: coupons, boxFee } = cost;
  const isDelivered = mode === modeType.TAKEOUT;
  const isParty = partyId !== undefined;
  return {
    client: 2,
    include: 'items',
    shop_id: input.shopId,
    spell_unique_id: partyId ?? null,
    predict_time: isDelivered ? estimate.takeaway_mins : estimate.mins,
    predict_cups: estimate.expect_cups,
    predict_orders: estimate.total ?? 0,
    efficiency: estimate.efficiency,
    efficiency_time: estimate.efficiency_time ?? 0,
    shop_limit_time: estimate.shop_limit_time,
    pickup_time_period: slot.timeValue && `${slot.date} ${slot.timeValue}`,
    period_id: null,
    phone: isDelivered ? (input.address?.phone ?? '') : input.phone,
    remarks: input.remark,
    is_takeaway: modeNumber[mode],
    box_fee: boxFee,
    total_fee: minus(cost.paymentPrice, boxFee, cost.deliveryPrice),
    products: shoppingcart
      .filter(isProduct)
      .map((item) => orderedProduct(item, isParty, coupons.length > 0)),
    set_products: shoppingcart.filter(isCombo).map((item) => orderedSet(item, isParty)),
    ...(location.longitude && { location: locationOf(location) }),
    ...deliveryFields(input),
    ...(coupons.length > 0 && { coupon_library_id: coupons.map(({ id }) => id).join(',') }),
    ...(cupSticker?.status && stickerFields(cupSticker)),
  };
}

export function getMallORderParams(goods: MallGoods, remark: string): MallOrderForm {
  const { mallActivityLists, mallCoupons, preOrderNo } = goods;
  const applied = mallActivityLists.map(({ activityNo }) => activityNo);
  return {
    client: 2,
    addressId: goods.mallAddress?.id ?? 0,
    items: goods.mallShoppingcart.map((entry) => {
      const activities = activitiesOf(entry)?.filter(({ activityNo }) =>
        applied.includes(activityNo),
      );
      return {
        itemNo: entry.itemNo,
        quantity: entry.quantity,
        productPrice: divide(entry.salePrice, 100),
        ...(activities?.length && { activities }),
        ...(entry.sku && { skuId: entry.sku.skuId }),
      };
    }),
    shippingFee: goods.deliveryPrice,
    remark,
    totalFee: goods.paymentPrice,
    ...(preOrderNo && { preOrderNo }),
    ...(mallCoupons.length > 0 && {
      coupon: mallCoupons.map(({ couponNo, couponName }) => ({ couponNo, couponName })),
    }),
  };
}

/** Sends only the forms that contain goods. */
export const combinedOrder = (tea: TeaOrderForm, mall: MallOrderForm): CombinedOrder => ({
  ...(tea.products.length + tea.set_products.length > 0 && { zolveaOrder: tea }),
  ...(mall.items.length > 0 && { shoppingMallOrder: mall }),
});

/** Leaves out position and queue, which don't make it a different order. */
export function wishOf({ zolveaOrder, shoppingMallOrder }: CombinedOrder) {
  const { location, ...tea }: Partial<TeaOrderForm> = zolveaOrder ?? {};
  const { predict_time, predict_cups, predict_orders, ...chosen } = tea;
  const { efficiency, efficiency_time, shop_limit_time, ...wished } = chosen;
  return JSON.stringify([wished, { ...shoppingMallOrder, preOrderNo: undefined }]);
}

const withCoupons = recordOf<{ coupon_library_id: string; coupon: { couponNo: string }[] }>({
  coupon_library_id: '',
  coupon: [{ couponNo: '' }],
});

/** The coupons in such a text: ids of those for drinks, and numbers of the department store's. */
export function couponsIn(wish: string): { tea: string[]; mall: string[] } {
  const [tea, mall] = parse(wish, listOf(withCoupons)) ?? [];
  return {
    tea: tea?.coupon_library_id.split(',').filter(Boolean) ?? [],
    mall: mall?.coupon.map(({ couponNo }) => couponNo) ?? [],
  };
}
