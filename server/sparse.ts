/** Says something though it says nothing: what it means is told by its being there. */
const telling = new Set<string>([
  // A coupon's unit stands behind its value (0) or nowhere, and it is new only where it isn't frozen.
  'unitIndex',
  'lock',
  // Goods are in stock, on sale and delivered unless somebody says otherwise.
  'itemStock',
  'isShelf',
  'areaStatus',
  // A limit holds only where it is known how many have been bought.
  'saleNum',
  // A flash sale is over when none of its time is left; without a word on that it goes on.
  'activityRemainderTime',
  // A gift is for everybody unless it says that it is for paying members.
  'gray_flag',
  // A card that was taken can be paid with at once unless it says that it can't.
  'active',
  // A cover is in use, or the customer's, where that is 0.
  'hasDefaultSkin',
  'userHave',
  // Of an order in a flash sale, and of prepaid money: 0 is a kind, or a state, of its own.
  'productType',
  'orderClientType',
  'accountState',
  // The terms of service are agreement 0.
  'type',
  // An address, or a district, is reached only where that was found out.
  'is_out_of_distance',
  'success',
  // A time without a fee of its own has the shop's.
  'deliverFee',
  // A shop that says nothing of its delivery isn't busy with it; a set is delivered unless it says that it isn't.
  'takeaway_status',
  'is_support_takeaway',
  // Drinks are queued, and made for the order, unless the menu says otherwise.
  'is_join_queue',
  'is_now_making',
  // An empty list of offers takes them back silently, none at all with a word.
  'discountProducts',
  // 0: dissatisfied with the rider. Without it nothing was said of them.
  'delivery_appraise',
]);

/** A count, by the number of what was counted. */
const isCounted = (name: string) => /^\d+$/.test(name);

const saysNothing = (value: unknown) => [null, undefined, '', 0, false].includes(value as null);

/**
 * What a server says that wastes no words: nothing of what is usual, null for a list without entries, and numbers as
 * texts. An app that understands this understands the talkative one, too.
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
