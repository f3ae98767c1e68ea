import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { minus } from '#/utils/decimalMath';
import { type Currency, money } from '#/utils/money';

/** Fee for a department-store parcel, in the shop's currency. */
const parcelFee = '12';

interface Order {
  currency: Currency;
  /** Price before discounts, including packing. */
  value: number;
  minCharge: number;
  hasDeliveredTea: boolean;
  hasMallGoods: boolean;
  fee: number;
  /** Whether the fee includes a night surcharge. */
  isNight: boolean;
}

export const isBelowMinimum = ({ hasDeliveredTea, value, minCharge }: Order) =>
  hasDeliveredTea && value < minCharge;

/** Text about the fee, or about the amount missing for delivery; undefined without a delivery. */
export function deliveryLabel(texts: Texts<'index'>, order: Order): string | undefined {
  const { currency, fee, minCharge, isNight, hasDeliveredTea, hasMallGoods } = order;
  const fill = (text: string | undefined, values: Record<string, unknown>) =>
    LangStore.template(
      text,
      Object.fromEntries(
        Object.entries(values).map(([name, value]) => [name, money(value, currency)]),
      ),
    );
  if (isBelowMinimum(order)) {
    const missing = { min_charge: minCharge, rest: minus(minCharge, order.value) };
    return hasMallGoods
      ? fill(texts.index_lack_delivery_tip2, { ...missing, freight: parcelFee })
      : fill(texts.index_lack_delivery_tip1, missing);
  }
  if (hasMallGoods) {
    if (fee <= 0) return fill(texts.index_estimate_need_mall_delivery_fee, { price: parcelFee });
    const both = { price1: fee, price2: parcelFee };
    return isNight
      ? fill(texts.index_need_mall_night_delivery_fee, both)
      : fill(texts.index_estimate_need_delivery_fee, both);
  }
  if (!hasDeliveredTea) return undefined;
  return fill(isNight ? texts.index_need_night_delivery_fee : texts.index_need_delivery_fee, {
    price: fee,
  });
}
