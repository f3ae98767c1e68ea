import { orderActivityIn } from '#/api/records/activity';
import type { BoxFee } from '#/api/records/shop';
import { combo, drink } from '#/testing/goods';
import { freeCupDeal, freeCupKeys } from './freeCups';
import { freshCupsOf, mallPriceOf, packingFeesOf, priceOf, redemptionSavingOf } from './prices';
import type { MallShoppingBagItem, TeaBagItem } from './records';

const redeemed = drink({
  redemptionNo: 'R9',
  price: { discountPrice: 15, redemptionDiscountPrice: 9 },
});
const untaxed = { unIncludeTaxPrice: 16.5, unIncludeDiscountPrice: 10 };

test.each<[what: string, items: TeaBagItem[], price: number, inJapan?: number]>([
  ['at the list price', [drink({ quantity: 3, price: { originPrice: 19.9 } })], 59.7],
  ['discounted', [drink({ price: { discountPrice: 15 } })], 15],
  ['redeemed, which goes before a discount', [redeemed], 9],
  ['no longer redeemed', [{ ...redeemed, redemptionNo: undefined }], 15],
  ['a discount of everything', [drink({ price: { discountPrice: 0 } })], 0],
  ['without tax', [drink({ price: untaxed })], 18, 16.5],
  ['discounted without tax', [drink({ price: { ...untaxed, discountPrice: 11 } })], 11, 10],
  [
    'a combo meal has one price everywhere',
    [combo(), combo({ price: { discountPrice: -1 } })],
    44.9,
  ],
])('%s', (_, items, price, inJapan = price) => {
  expect([priceOf(items, 'inShop'), priceOf(items, 'none')]).toEqual([price, inJapan]);
});

test('department-store goods are priced in fen, by their variant', () => {
  const goods = { salePrice: 9900, sku: { salePrice: 1590 }, quantity: 2 } as MallShoppingBagItem;
  expect(mallPriceOf([goods])).toBe(31.8);
});

test('a redemption saves once, whatever its quantity', () => {
  const two = drink({
    quantity: 2,
    redemptionNo: 'R9',
    price: { originPrice: 20, redemptionDiscountPrice: 10 },
  });
  expect(redemptionSavingOf([drink(), two])).toEqual({
    discountTotalPrice: 10,
    hasRedemptionProduct: true,
  });
  expect(redemptionSavingOf([drink()])).toEqual({
    discountTotalPrice: -1,
    hasRedemptionProduct: false,
  });
});

test('pre-made products don’t count as cups to prepare, not even in combo meals', () => {
  const bottle = drink({ isPreMade: 1 });
  const meal = combo({ quantity: 2, items: [drink(), drink(), bottle] });
  expect(freshCupsOf([drink({ quantity: 3 }), bottle, meal])).toBe(7);
});

describe('packing', () => {
  const fee: BoxFee = { boxFeeStatus: 1, boxFee: 1, unIncludeTaxBoxFee: '0.9', go: 1, selfTake: 0 };
  const three = [drink({ quantity: 3 })];
  test.each<
    [what: string, items: TeaBagItem[], fee: BoxFee | undefined, isTakeaway: boolean, price: number]
  >([
    ['by the product', three, fee, true, 3],
    ['with an upper bound', three, { ...fee, maxPrice: '2' }, true, 2],
    ['an empty upper bound is none', three, { ...fee, maxPrice: '' }, true, 3],
    ['not for pickup', three, fee, false, -1],
    ['not for products without packing', [drink({ hasBoxFee: 0 })], fee, true, -1],
    [
      'for each product of a combo meal',
      [combo({ quantity: 2, items: [drink(), drink()] })],
      fee,
      true,
      4,
    ],
    ['no fee at this shop', three, undefined, true, -1],
  ])('%s', (_, items, terms, isTakeaway, price) =>
    expect(packingFeesOf(items, terms, isTakeaway).boxFee).toBe(price),
  );
});

describe('buy some cups, get one free', () => {
  const deal = { id: 1, name: '', policy: 'CupFreeActivePolicy', policy_rule: { cup: 3, free: 1 } };
  const a = drink({ productId: 1, quantity: 2, price: { originPrice: 20 } });
  const b = drink({ productId: 2, price: { originPrice: 15 } });
  const c = drink({ productId: 3, price: { originPrice: 10 } });
  const incomplete = orderActivityIn({ ...deal, policy_rule: { cup: 3 } });
  const ofThree = { cup: 3, free: 1, counted: 2 };
  const listed = { ...deal, category_limit: 1 as const, limit_product_ids: [2, 3] };
  const sentAsTrue = orderActivityIn({ ...listed, category_limit: true });

  test.each<[what: string, result: unknown, expected: unknown]>([
    ['every cup counts', freeCupDeal(deal, [a, b, combo()]), { cup: 3, free: 1, counted: 3 }],
    ['only listed ones count', freeCupDeal(listed, [a, b]), { cup: 3, free: 1, counted: 1 }],
    ['the same, sent as true', freeCupDeal(sentAsTrue, [a, b]), { cup: 3, free: 1, counted: 1 }],
    ['not with another discount', freeCupDeal(deal, [a, redeemed]), null],
    ['no deal', freeCupDeal(undefined, [a]), null],
    ['one free, if the server doesn’t say how many', freeCupDeal(incomplete, [a]), ofThree],
  ])('%s', (_, result, expected) => expect(result).toEqual(expected));

  test.each([
    [0, [a, b]],
    [1, [a, b]],
    [2, [b, a]],
    [3, [c, b, a]],
    [undefined, [a, b]],
    [9, []],
  ])('the badge of deal %s', (valen, marked) => {
    const keys = freeCupKeys({ ...deal, valen: valen as 0 }, [b, c, a]);
    expect([...keys]).toEqual(marked.map(({ uniqueId }) => uniqueId));
  });
});
