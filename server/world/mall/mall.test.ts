import { checkProductStrategy } from '#/api/mall';
import { computerMallMerchandise } from '#/api/mallOrder';
import { getOrderDetail, postCreateOrder, postDelOrder } from '#/api/order';
import type { MallCalculateRequest } from '#/api/records/checkout';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { aroundTheCorner } from '../addresses';

const offer = { activityNo: 'MA1', activityName: '两件9折' };

const cases: [
  name: string,
  items: MallCalculateRequest['items'],
  total: number,
  shipping: number,
][] = [
  ['a mug: 59 + 12', [{ itemNo: '3003', itemCount: 1 }], 71, 12],
  ['free shipping', [{ itemNo: '3001', skuId: 30012, itemCount: 1 }], 129, 0],
  [
    'two tins of an offer: (88 + 78) × 0.9',
    [
      { itemNo: '3011', itemCount: 1, activities: [offer] },
      { itemNo: '3012', itemCount: 1, activities: [offer] },
    ],
    149.4,
    0,
  ],
  ['one earns nothing', [{ itemNo: '3012', itemCount: 1, activities: [offer] }], 90, 12],
];

test.each(cases)('goods are calculated, then ordered: %s', async (_, items, total, shipping) => {
  const { world } = standIn();
  const customer = signIn();
  const { id: addressId } = world.addresses.add(customer, aroundTheCorner(customer));
  const { data } = await computerMallMerchandise({ items });
  expect(data).toMatchObject({ actuallyPayment: total, shippingFee: shipping });

  const submit = (totalFee: number) =>
    postCreateOrder({
      shoppingMallOrder: {
        client: 2,
        addressId,
        items: items.map(({ itemCount, ...item }) => ({
          ...item,
          quantity: itemCount,
          productPrice: 1,
        })),
        shippingFee: shipping,
        remark: '',
        totalFee,
      },
    });
  expect((await submit(total - 1)).code).toBe(1135);
  const { order_no = '' } = (await submit(total)).data ?? {};
  const order = (await getOrderDetail(order_no)).data?.storeOrderInfo;
  expect([order_no[0], Number(order?.payment), order?.status]).toEqual([
    'S',
    total,
    'WAIT_BUYER_PAY',
  ]);
});

test('an ended offer is refused, with the price without it', async () => {
  signIn();
  const activities = [{ activityNo: 'MA0', activityName: 'Last week' }];
  const { code, data } = await computerMallMerchandise({
    items: [{ itemNo: '3011', itemCount: 2, activities }],
  });
  expect([code, data?.actuallyPayment]).toEqual([403012, 176]);
});

test('goods ship within the mainland only, and some have a limit for each customer', async () => {
  const { addresses, orders, refunds } = standIn().world;
  const customer = signIn();
  const strategyAt = async (lat: number, lng: number) =>
    (await checkProductStrategy({ spuList: ['3022', '3003'], lat, lng })).data?.map(
      ({ areaStatus, limitSaleNum, saleNum }) => [areaStatus, limitSaleNum, saleNum],
    );
  expect(await strategyAt(22.52, 113.94)).toEqual([
    [true, 2, 0],
    [true, undefined, undefined],
  ]);
  expect(await strategyAt(35.66, 139.7)).toEqual([
    [false, 2, 0],
    [false, undefined, undefined],
  ]);

  const { data } = await postCreateOrder({
    shoppingMallOrder: {
      client: 2,
      addressId: addresses.add(customer, aroundTheCorner(customer)).id,
      items: [{ itemNo: '3022', quantity: 2, productPrice: 69 }],
      shippingFee: 0,
      remark: '',
      totalFee: 138,
    },
  });
  const { order_no = '' } = data ?? {};
  const order = orders.find(customer, order_no);
  orders.bringTo(order, 'ACCEPTANCE');
  expect((await postDelOrder(order_no)).code).toBe(0);
  expect((await strategyAt(22.52, 113.94))?.[0]).toEqual([true, 2, 2]);

  // Returned pieces no longer count towards the limit.
  const why = { reason: '', words: '', pictures: [] };
  refunds.bringTo(refunds.ask(order, why, { line: order.mall?.lines[0] }), 'REFUNDED');
  expect((await strategyAt(22.52, 113.94))?.[0]).toEqual([true, 2, 0]);
});
