/*
 * Chooses the one text about delivery that fits an order and fills in its amounts. A sum still
 * missing for delivery comes first, then postage for department-store goods, and last the fee for
 * delivered tea alone. The night flag changes only which text is used, as the fee arrives already
 * worked out in `cost`.
 */
import { money } from '#/adapter/money';
import type { ShopRecord } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import type { Operand } from '#/utils/decimalMath';
import type { OrderCost } from '../checkout/cost';

/** Fee for a department-store parcel, in the shop's currency. */
const parcelFee = '12';

interface Order {
  shop: Partial<ShopRecord>;
  cost: Pick<OrderCost, 'deliveryPrice' | 'missing'>;
  hasDeliveredTea: boolean;
  /** Whether the goods of the department store may cost postage. */
  hasPostage: boolean;
}

/** Text about the fee, or about the amount missing for delivery; undefined without a delivery. */
export function deliveryLabel(texts: Texts<'index'>, order: Order): string | undefined {
  const { cost, hasDeliveredTea, hasPostage } = order;
  const { currency, min_charge, is_increase_delivery_fee: isNight } = order.shop;
  const { deliveryPrice: fee, missing: rest } = cost;
  // Formats each value in the shop's currency before it goes into the text, so callers pass bare
  // amounts, by the names that the text uses.
  const fill = (text: string | undefined, values: Record<string, Operand>) =>
    LangStore.template(
      text,
      Object.fromEntries(
        Object.entries(values).map(([name, value]) => [name, money(value, currency)]),
      ),
    );
  if (rest > 0) {
    const missing = { min_charge, rest };
    return hasPostage
      ? fill(texts.index_lack_delivery_tip2, { ...missing, freight: parcelFee })
      : fill(texts.index_lack_delivery_tip1, missing);
  }
  if (hasPostage) {
    // Without a fee for the tea, only the parcel is mentioned, at night too.
    if (fee <= 0) return fill(texts.index_estimate_need_mall_delivery_fee, { price: parcelFee });
    const both = { price1: fee, price2: parcelFee };
    return isNight
      ? fill(texts.index_need_mall_night_delivery_fee, both)
      : fill(texts.index_estimate_need_delivery_fee, both);
  }
  // Postage is ruled out by now, so without delivered tea there is nothing to charge. With it, a
  // fee of 0 still gets a text.
  if (!hasDeliveredTea) return undefined;
  return fill(isNight ? texts.index_need_night_delivery_fee : texts.index_need_delivery_fee, {
    price: fee,
  });
}
