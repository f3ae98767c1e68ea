import { drink } from '#/testing/goods';
import { costOf, type DrinksOrder } from './cost';

const shop = {
  id: 1,
  delivery_fee: '6',
  min_charge: '40',
  box_fee_vo: { boxFeeStatus: 1, boxFee: 2, go: 1, selfTake: 0 } as const,
};
const order: DrinksOrder = {
  items: [drink({ quantity: 2, price: { originPrice: 18, discountPrice: 15 } })],
  mode: 'take_out',
  shop,
  isPacked: true,
  memberActivities: [],
  orderActivities: [],
};

test.each<[what: string, change: Partial<DrinksOrder>, cost: Partial<ReturnType<typeof costOf>>]>([
  [
    'a delivery, whose minimum counts list prices and packing',
    {},
    { paymentPrice: 40, packingFee: 4, boxFee: 4, deliveryPrice: 6, missing: 0 },
  ],
  [
    'a delivery without packing is below the minimum',
    { isPacked: false },
    { paymentPrice: 36, packingFee: 4, boxFee: 0, deliveryPrice: 6, missing: 4 },
  ],
  [
    'a pickup has neither fees nor a minimum',
    { mode: 'store' },
    { paymentPrice: 30, packingFee: 0, boxFee: 0, deliveryPrice: 0, missing: 0 },
  ],
  [
    'without drinks, nothing costs anything',
    { items: [] },
    { paymentPrice: 0, packingFee: 0, boxFee: 0, deliveryPrice: 0, missing: 0 },
  ],
])('%s', (_, change, cost) => {
  expect(costOf({ ...order, ...change })).toMatchObject(cost);
});
