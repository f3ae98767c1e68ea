import type { MallSku } from '#/api/records/mall';
import { drink, goods } from '#/testing/goods';
import { withAddOn } from '../bag/entry';
import { couponQueryOf, mallCouponQueryOf } from './couponQuery';
import { modeType } from './records';

test('the request for coupons has the price of a cup without toppings, and those of its add-ons', () => {
  const pearls = drink({ productId: 30, price: { originPrice: 3 } });
  const once = withAddOn(drink(), pearls, 1);
  const item = { ...withAddOn(once, pearls, 1), quantity: 4 };
  const order = { mode: modeType.STORE, shopId: 1, boxFee: 0, deliveryFee: 0 };
  expect(couponQueryOf({ items: [item], ...order }).items).toMatchObject([
    {
      product_id: 12,
      price: 18,
      quantity: 4,
      binds: [{ skuId: 300, quantity: 2, productId: 30, price: 3 }],
    },
  ]);
});

test.each([
  ['goods', goods({ salePrice: 3990 }), 39.9],
  ['a variant with a price of its own', goods({ sku: { salePrice: 4550 } as MallSku }), 45.5],
])('the request for department-store coupons has prices in yuan: %s', (_, item, price) => {
  expect(mallCouponQueryOf([item], 1, 12).items).toMatchObject([{ product_id: 70, price }]);
});
