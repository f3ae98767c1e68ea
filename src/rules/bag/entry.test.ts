/*
 * Pins down what one unit costs when entries are made from drinks, add-ons, toppings and sets.
 * Products are built from fixtures or passed through `skuIn` like server data, turned into
 * entries, and then read either directly or through `unitPrice`. In the entries, -1 stands for a
 * price that doesn't exist, while 0 is a real price.
 */
import type { Amount } from '#/api/records/order';
import { skuIn } from '#/api/records/product';
import { drink, row, sku } from '#/testing/goods';
import { type Deal, productEntry, setEntry, withAddOn } from './entry';
import { atRedemptionPrice } from './offers';
import { unitPrice } from './unitPrice';

test('an add-on goes into the drink, as often as wanted', () => {
  const pearls = drink({
    productId: 40,
    skuId: 400,
    name: 'Pearls',
    price: { originPrice: 5, includeTakeSelfTaxPrice: 4 },
  });
  const price = { discountPrice: 15, includeTakeSelfTaxPrice: 17 };
  // Two pearls add 2 × 5 to the displayed prices, so 18 becomes 28 and 15 becomes 25. The takeaway
  // price grows by their own 2 × 4, from 17 to 25.
  const mixed = withAddOn(drink({ attrs: 'Half sugar', price }), pearls, 2);
  // The key repeats the SKU for each portion, but `reverseId` holds it once, so the number of
  // portions can be read only from the key.
  expect(mixed).toMatchObject({
    uniqueId: '3-12----400/400',
    originUniqueId: '3-12----400/400',
    attrs: 'Half sugar,Pearls,Pearls',
    reverseId: { 400: 40 },
    quantity: 1,
    price: {
      originPrice: 28,
      discountPrice: 25,
      materialPrice: 10,
      includeTakeSelfTaxPrice: 25,
    },
  });
});

test('an offer for a drink doesn’t reduce the add-ons in it', () => {
  const pearls = {
    skuId: 400,
    productId: 40,
    name: 'Pearls',
    price: drink({ price: { originPrice: 5 } }).price,
  };
  const redeemed = drink({ redemptionNo: 'R9', price: { redemptionDiscountPrice: 9 } });
  // The redemption price covers the drink alone: 9 + 2 × 5 = 19. Without an offer it is 18 + 10 =
  // 28.
  expect(unitPrice(withAddOn(redeemed, pearls, 2).price, 'inShop').paid).toBe(19);
  expect(unitPrice(withAddOn(drink(), pearls, 2).price, 'inShop').paid).toBe(28);
});

describe('a drink', () => {
  const sizes = [
    sku({ specifications: '1:1', price: 18, discount_price: 15 }),
    sku({ id: 121, specifications: '1:2', price: 21 }),
  ];
  // A discount of 0 counts only as a string; the number 0 gives -1, like a missing one.
  test.each<[what: string, discount: Amount | undefined, price: number]>([
    ['discounted', 15, 15],
    ['for nothing', '0', 0],
    ['0 as a number means no discount', 0, -1],
    ['none', undefined, -1],
  ])('with a discount price: %s', (_, discount_price, price) => {
    const product = row({ activity_ids: [7], skus: [sku({ discount_price })] });
    expect(productEntry(product).price.discountPrice).toBe(price);
  });

  test.each(['', 0, undefined])('whose price without tax is %j has the same without', (none) => {
    const value = { id: 1, name: 'Pearls', price: 3, is_enable: true, un_include_tax_price: none };
    const skus = [
      { id: 1, price: 18, un_include_tax_price: none, materials: [{ id: 5, values: [value] }] },
    ];
    const product = row({ skus: skus.flatMap((sent) => skuIn(sent) ?? []) });
    // 18 + 3 = 21: drink and topping each fall back to their displayed price. Were a missing
    // amount taken as 0, the sum would be too low.
    expect(unitPrice(productEntry(product, { materialIds: ['5:1'] }).price, 'none').paid).toBe(21);
  });

  // A missing takeaway price is derived from the untaxed one: 500 × 1.08 = 540 for the drink and
  // 100 × 1.08 = 108 for the topping, 648 together. If the rate or the untaxed price is missing
  // too, the drink costs its displayed 550, so 550 + 108 = 658.
  test.each([
    ['nothing', 540, 108, {}, 648],
    ['its own price', undefined, 108, {}, 648],
    ['the price of its topping', 540, undefined, {}, 648],
    ['its own price and the tax', undefined, 108, { take_self_rate: undefined }, 658],
    ['all but its price', undefined, 108, { un_include_tax_price: undefined }, 658],
  ])('taken away, lacks %s', (_, drinkPrice, price, less, paid) => {
    const topping = {
      id: 1,
      name: 'Pearls',
      price: 110,
      un_include_tax_price: 100,
      is_enable: true,
    };
    const values = [{ ...topping, include_take_self_tax_price: price }];
    const drink = { id: 1, price: 550, un_include_tax_price: 500, take_self_rate: 0.08 };
    // `less` comes last so that its undefined fields override those of `drink`.
    const sent = { ...drink, include_take_self_tax_price: drinkPrice, ...less };
    const skus = [skuIn({ ...sent, materials: [{ id: 5, values }] })];
    const product = row({ skus: skus.flatMap((sku) => sku ?? []) });
    const entry = productEntry(product, { materialIds: ['5:1'] });
    expect(unitPrice(entry.price, 'takenAway').paid).toBe(paid);
  });

  test('of another size has only its own discount', () => {
    // The discount of 15 belongs to size 1:1 and must not carry over to 1:2.
    const entry = productEntry(row({ skus: sizes }), { specificationIds: ['1:2'] });
    expect(entry.price).toMatchObject({ originPrice: 21, discountPrice: -1 });
  });

  test('in yen has no fractions, not even as an offer', () => {
    const product = row({ skus: [sku({ price: 495 })] });
    const offer = { redemption_no: 'R9', redemption_discount_value: '0.5' };
    const price = (currency: number) =>
      productEntry(atRedemptionPrice(product, offer, currency)).price.redemptionDiscountPrice;
    // Half of 495 is 247.5, which currency 1 can show, but yen (6) has to round to 248.
    expect([price(1), price(6)]).toEqual([247.5, 248]);
  });
});

describe('a set', () => {
  const set = {
    combo_meal_no: 'C1',
    activity_no: 'A1',
    name: 'Set',
    user_left_count: 2,
    reduce: 0,
  };
  const parts = [
    drink({ price: { originPrice: 19, materialPrice: 2 } }),
    drink({ price: { originPrice: 14.5 } }),
  ];
  // The products cost 33.5, of which 2 is for toppings, so deals apply to 31.5. The factor gives
  // 26.775, rounded to 26.78, plus 2 is 28.78. The fixed price wins over the factor beside it: 25
  // + 2 = 27. An empty price is passed over, so 31.5 − 5 + 2 = 28.5. A factor of 1 is no deal.
  test.each<[what: string, deal: Partial<Deal>, price: number]>([
    ['a factor', { discount: 0.85 }, 28.78],
    ['a fixed price', { price: '25', discount: 0.85 }, 27],
    ['an amount off', { price: '', reduce: '5' }, 28.5],
    ['nothing', { discount: 1 }, -1],
  ])('with %s, toppings stay at their full price', (_, deal, price) => {
    const entry = setEntry({ ...set, ...deal }, parts, { currency: 1 });
    expect(entry.price).toMatchObject({ originPrice: 33.5, discountPrice: price });
  });

  test('has a price without half coins', () => {
    const price = (sum: number, currency: number) =>
      setEntry({ ...set, discount: 0.85 }, [drink({ price: { originPrice: sum } })], { currency })
        .price.discountPrice;
    // 38.675 and 841.5
    expect([price(45.5, 1), price(990, 6)]).toEqual([38.68, 842]);
  });
});
