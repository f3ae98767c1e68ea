/** Fields that are kept even if empty, because the app treats a missing value differently. */
const telling = new Set<string>([
  // `unitIndex` 0 puts a coupon's unit after its value. Only with `lock` false can a coupon be new.
  'unitIndex',
  'lock',
  // Coupons with an empty list can't be combined with most others, those with null with all.
  'share',
  // Only with 0, a coupon is marked as not valid now.
  'time_gray',
  // Variants of a drink count as in stock if this field is missing.
  'is_enable',
  // Goods count as in stock, on sale and deliverable if these fields are missing.
  'itemStock',
  'isShelf',
  'areaStatus',
  // A purchase limit applies only if the app knows how many the customer has bought.
  'saleNum',
  // A flash sale is over at 0, but goes on if the field is missing.
  'activityRemainderTime',
  // Gifts with 0 are for paying members only.
  'gray_flag',
  // Gift cards with false must be activated before use.
  'active',
  // Covers: 0 means that one is in use, or that the customer owns it.
  'hasDefaultSkin',
  'userHave',
  // 0 stands for a kind of product, a state of a flash sale order, and a usable account.
  'productType',
  'orderClientType',
  'accountState',
  // Agreement 0 is the terms of service.
  'type',
  // `is_out_of_distance` false means that an address can be reached, `success` 0 that it can't.
  'is_out_of_distance',
  'success',
  // Without a fee of its own, a delivery time has that of the shop.
  'deliverFee',
  // Shops with 0 and sets with false can't be delivered now.
  'takeaway_status',
  // Only with false, a shop is known to be in another city than the customer.
  'is_current_city',
  'is_support_takeaway',
  // Drinks count as queued and made to order if these fields are missing.
  'is_join_queue',
  'is_now_making',
  // An empty list removes the offers silently. If it is missing, the customer gets a message.
  'discountProducts',
  // A rating of 0 means dissatisfied with the rider. If it is missing, there is no rating.
  'delivery_appraise',
]);

/** Fields named by a number contain counts, which are kept even if they are 0. */
const isCounted = (name: string) => /^\d+$/.test(name);

const saysNothing = (value: unknown) => [null, undefined, '', 0, false].includes(value as null);

/**
 * Rewrites a response as a terse server might send it: without empty values, with null for empty
 * lists, and with numbers as strings. The app must understand both forms.
 */
export function sparsely(value: unknown, name = ''): unknown {
  if (typeof value === 'number') return String(value);
  if (typeof value !== 'object' || !value) return value;
  if (Array.isArray(value)) {
    return value.length || telling.has(name) ? value.map((entry) => sparsely(entry, name)) : null;
  }
  const said = Object.entries(value).filter(
    ([field, part]) => telling.has(field) || isCounted(field) || !saysNothing(part),
  );
  return Object.fromEntries(said.map(([field, part]) => [field, sparsely(part, field)]));
}
