import type { MallSaleStrategy } from '#/api/records/mall';
import { goods } from '#/testing/goods';
import { isSentFree } from './mallPostage';

const cups = goods({ itemNo: 'cup', quantity: 2, salePrice: 5000 });
const rules = { activityNo: 'A', martDiscountActivityRules: [{ count: 2, discount: 0.9 }] };

test.each<[string, MallSaleStrategy['freeShipConfig'] | undefined, Partial<typeof cups>, boolean]>([
  ['no rule', undefined, {}, false],
  ['just enough pieces', { type: 0, freeShipNum: 2 }, {}, true],
  ['a sum that is reached', { type: 1, freeShipMoney: 10000 }, {}, true],
  [
    'an offer takes the order below it',
    { type: 1, freeShipMoney: 10000 },
    { activities: rules },
    false,
  ],
  ['only one of two', { type: 3, freeShipNum: 3, freeShipMoney: 9900 }, {}, false],
])('%s', (_, freeShipConfig, change, isFree) => {
  expect(isSentFree([{ ...cups, ...change }], { cup: { itemNo: 'cup', freeShipConfig } })).toBe(
    isFree,
  );
});
