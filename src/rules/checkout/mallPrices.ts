import type { MallCalculateRequest } from '#/api/records/checkout';
import type { MallCalculation } from '#/api/records/mallOrder';
import { minus, plus } from '#/utils/decimalMath';
import { mallPriceOf, unitsOf } from '../bag/prices';
import type { MallShoppingBagItem } from '../bag/records';
import type { MallGoods } from './records';

/** Totals by the prices in the bag. Only flash sales are paid by them. */
export function getMallGoodsInfo(entries: readonly MallShoppingBagItem[]) {
  const newMallFusionBagList = entries.map((entry) =>
    entry.sku ? { ...entry, salePrice: entry.sku.salePrice, itemNo: entry.sku.itemNo } : entry,
  );
  const total = mallPriceOf(entries);
  return {
    newMallFusionBagList,
    goodsTotal: total,
    goodsPayment: total,
    goodsQuantity: unitsOf(entries),
  };
}

/** Whether the server's total matches the prices that the customer sees. */
export function addsUp(entries: readonly MallShoppingBagItem[], calculation: MallCalculation) {
  const { actuallyPayment = 0, shippingFee, activities, coupons } = calculation;
  const off = [
    ...activities.map(({ activityDiscount }) => activityDiscount),
    ...coupons.map(({ couponDiscount }) => couponDiscount),
  ].reduce((sum: number, discount) => plus(sum, discount), 0);
  const price = mallPriceOf(entries);
  const rest = Math.max(0, minus(price, off));
  // Coupons may cover the shipping, too.
  const all = Math.max(0, minus(plus(price, shippingFee), off));
  return [plus(rest, shippingFee), all].includes(actuallyPayment);
}

/** Activity that makes an entry cheaper, in the format of order forms. */
export const activitiesOf = ({ activities }: MallShoppingBagItem) =>
  activities?.activityNo
    ? [{ activityName: activities.activityName ?? '', activityNo: activities.activityNo }]
    : undefined;

export const getComputerMallMerchandiseParams = ({
  mallShoppingcart,
  mallCoupons,
  mallAddress,
}: Pick<MallGoods, 'mallShoppingcart' | 'mallCoupons' | 'mallAddress'>): MallCalculateRequest => ({
  items: mallShoppingcart.map((entry) => {
    const activities = activitiesOf(entry);
    return {
      itemCount: entry.quantity,
      itemNo: entry.itemNo,
      ...(activities && { activities }),
      ...(entry.sku && { skuId: entry.sku.skuId }),
    };
  }),
  ...(mallCoupons.length && {
    coupon: mallCoupons.map(({ couponName, couponNo, couponId }) => ({
      couponName,
      couponNo,
      couponId,
    })),
  }),
  ...(mallAddress && { addressId: String(mallAddress.id) }),
});
