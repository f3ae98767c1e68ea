import type { MallCalculateRequest } from '#/api/records/checkout';
import type { MallCalculation } from '#/api/records/mallOrder';
import { minus, plus } from '#/utils/decimalMath';
import { mallPriceOf, unitsOf } from '../bag/prices';
import type { MallShoppingBagItem } from '../bag/records';
import type { MallGoods } from './records';

/** What the bag says that they cost; only a flash sale is paid by it. */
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

/** Whether what the server asks follows from the prices that the customer reads. */
export function addsUp(entries: readonly MallShoppingBagItem[], calculation: MallCalculation) {
  const { actuallyPayment = 0, shippingFee = 0, activities, coupons } = calculation;
  const off = [
    ...(activities ?? []).map(({ activityDiscount }) => activityDiscount),
    ...(coupons ?? []).map(({ couponDiscount }) => couponDiscount),
  ].reduce((sum: number, discount) => plus(sum, discount), 0);
  const rest = Math.max(0, minus(mallPriceOf(entries), off));
  return plus(rest, shippingFee) === Number(actuallyPayment);
}

/** The activity by which an entry is cheaper, as forms name it. */
export const activitiesOf = ({ activities }: MallShoppingBagItem) =>
  activities?.activityNo
    ? [{ activityName: activities.activityName ?? '', activityNo: activities.activityNo }]
    : undefined;

/** Asks the server what they cost. */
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
