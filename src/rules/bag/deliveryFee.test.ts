/*
 * Runs `getDeliveryFee` over a table of orders, each row naming the case, the expected fee and
 * what differs from a plain order. That plain order is one drink in a shop with a fee of 6,
 * without activities. The rows cover loyalty levels, activities with a minimum sum, a fixed price
 * or certain products, chosen times and rounding by currency.
 */
import { type DeliveryActivity, memberActivityIn } from '#/api/records/activity';
import { combo, drink } from '#/testing/goods';
import { type DeliveredOrder, getDeliveryFee } from './deliveryFee';

const offer = {
  id: 1,
  type: 4 as const,
  activity_name: '',
  is_all_product: 1 as const,
  lower_pay: '18',
  reduce: 4,
};
/**
 * Product 12 is the one `drink()` has by default, so a plain drink takes part and `productId: 1`
 * doesn't.
 */
const forTea = { ...offer, is_all_product: 0 as const, product_ids: [12] };
const sentAsFalse = memberActivityIn({ ...forTea, is_all_product: false }) as DeliveryActivity;
const meal = combo({ price: { originPrice: 40 } });

// For the fixed price, 6 − 4 = 2 is replaced by 3, and level 2 then pays 3 × 0.9 = 2.7.
test.each<[what: string, fee: number, order: Partial<DeliveredOrder>]>([
  ['as the shop says', 6, {}],
  ['less for a loyal customer', 4.2, { starLevel: 3 }],
  ['free beyond the last level', 0, { starLevel: 9 }],
  ['reduced from a sum on', 2, { activities: [offer] }],
  ['not below the sum', 6, { activities: [{ ...offer, lower_pay: 19 }] }],
  [
    'combo meals don’t count towards the sum',
    6,
    { activities: [{ ...offer, lower_pay: 19 }], items: [meal, drink()] },
  ],
  [
    'at the fixed price of an activity',
    2.7,
    { activities: [{ ...offer, price: 3 }], starLevel: 2 },
  ],
  ['as before if an amount of the offer is empty', 2, { activities: [{ ...offer, price: '' }] }],
  ['for the products of the offer', 2, { activities: [forTea] }],
  ['not with others', 6, { activities: [forTea], items: [drink(), drink({ productId: 1 })] }],
  ['nor if sent as false', 6, { activities: [sentAsFalse], items: [drink({ productId: 1 })] }],
  ['not with combo meals', 6, { activities: [forTea], items: [drink(), meal] }],
  ['as the chosen time says', 4.5, { slot: { timeValue: '21:00', deliverFee: 9 }, starLevel: 4 }],
  ['free at that time', 0, { slot: { timeValue: '21:00', deliverFee: 0 } }],
  ['soonest, as the shop says', 6, { slot: { timeValue: '', deliverFee: 0 } }],
  ['in whole yen', 230, { shop: { delivery_fee: 255, currency: 6 }, starLevel: 2 }],
  ['in cents', 3.15, { shop: { delivery_fee: 4.5, currency: 4 }, starLevel: 3 }],
])('%s', (_, fee, order) => {
  const shop = { delivery_fee: '6', currency: 1 as const };
  // `order` is spread last, so a row's `shop` replaces the default one entirely and must bring its
  // own currency.
  expect(getDeliveryFee({ shop, items: [drink()], activities: [], ...order })).toBe(fee);
});
