import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { getOrderUnusableCoupon, getOrderUsableCoupon, payMemberCardJava } from './member';
import type { OrderCouponQuery } from './records/coupon';
import { getUserInfoJava } from './user';

const lastBody = () =>
  standIn()
    .switches.calls.filter(({ path }) => !path.includes('client_err'))
    .at(-1)?.body;

beforeEach(() => {
  signIn();
});

test('coupons for an order are requested with its contents', async () => {
  const query: OrderCouponQuery = { appId: 100001, is_take: 1, items: [], shop_id: 5 };
  const order = '"appId":100001,"isTake":1,"items":[],"shopId":5';
  const cases: [typeof getOrderUsableCoupon | typeof getOrderUnusableCoupon, object, string][] = [
    [getOrderUsableCoupon, {}, `{${order},"hasComboProduct":false}`],
    [
      getOrderUsableCoupon,
      { page: 2, is_usable: 1, delivery_fee: 0, boxFee: 3, has_combo_product: true },
      `{${order},"hasComboProduct":true,"boxFee":3,"deliveryFee":0,"isUsable":1,"page":2}`,
    ],
    [getOrderUsableCoupon, { boxFee: 0 }, `{${order},"hasComboProduct":false}`],
    [
      getOrderUnusableCoupon,
      { boxFee: 3, is_usable: 0 },
      `{${order},"hasComboProduct":false,"isUsable":0}`,
    ],
  ];
  for (const [ask, more, sent] of cases) {
    await ask({ ...query, ...more });
    expect(lastBody()).toBe(sent);
  }
});

test.each([
  ['ALIPAY', '77', 'ALIPAY', 77],
  ['', 'none', 'wechat', 2201],
  ['WECHAT', 0, 'WECHAT', 2201],
])('a membership paid by %p with the SKU %p', async (paidType, skuId, paid_type, sku_id) => {
  await payMemberCardJava(1, paidType, 5, skuId, 179);
  expect(JSON.parse(String(lastBody()))).toEqual({
    apiOrderSubmitForm: {
      client: 2,
      shop_id: 5,
      products: [{ quantity: 1, sku_id, attribute_ids: [], material_ids: [] }],
      set_products: [],
      total_fee: 179,
      box_fee: 0,
      paid_type,
    },
  });
});

test('simultaneous calls for the member share one request', async () => {
  const asked = () => standIn().switches.calls.filter(({ path }) => path.endsWith('/wx/info'));
  const [first, second] = await Promise.all([getUserInfoJava(), getUserInfoJava()]);
  expect(first).toMatchObject({ code: 0, data: { phone: '13800000001' } });
  expect(second).toBe(first);
  expect(asked()).toHaveLength(1);
  await getUserInfoJava();
  expect(asked()).toHaveLength(2);
});
