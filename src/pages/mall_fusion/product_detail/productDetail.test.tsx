import { act, screen } from '@testing-library/react-native';
import { action, runInAction } from 'mobx';
import { getMallProductDetail } from '#/api/mall';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { hideToast } from '#/framework/feedbackState';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { searchUntilFound } from '#/testing/lateFix';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';
import MallFusionProductDetailPage from './index';

const { shoppingBagStore: bags } = stores;
const portal = '/api/service-mall-portal/item';
const sales = '/api/service-seckill/vip/seckill';
const strategies = `${portal}/check/good/strategy`;
const lastAddress = `${portal}/last/address/get`;

let customer: Customer;
let opened: string[];
let page: MallFusionProductDetailPage;

beforeEach(() => {
  customer = signIn();
  runInAction(() => {
    bags.departmentAddress = undefined;
  });
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

async function open(params: ConstructorParameters<typeof MallFusionProductDetailPage>[0]) {
  page = new MallFusionProductDetailPage(params);
  await showPage(page);
}
const comeBack = () =>
  act(async () => {
    page.componentDidShow();
    await settled();
  });
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const addressIn = (place: { latitude: number; longitude: number }, of = customer) =>
  standIn().world.addresses.add(of, { ...aroundTheCorner(of), ...place });
const tokyo = { latitude: 35.66, longitude: 139.7 };
const shanghai = { latitude: 31.23, longitude: 121.47 };

test('the page shows price, delivery and freight, and the goods can be bought or added to the bag', async () => {
  await open({ itemNo: '3011' });
  const texts = ['￥88.00', 'Oolong tea tin', '10% off for 2 or more', 'To Shenzhen'];
  for (const text of texts) expect(shown(text)).toBe(true);
  expect(shown('Free from 99.00 yuan')).toBe(true);
  expect(page.onShareAppMessage()).toMatchObject({
    title: 'Oolong tea tin',
    path: '/pages/mall_fusion/product_detail/index?itemNo=3011',
  });
  await press('Add to bag');
  await press('OK');
  expect(bags.mallFusionBagList.map(({ itemNo }) => itemNo)).toEqual(['3011']);
  await press('Buy now');
  await press('OK');
  await press('Help');
  expect(opened).toEqual([
    'to /pages/index/settlement/index?isSeckill=false&activityNo=',
    `to ${url('/pages/webview/index', { url: settings.serviceWebChat, title: 'Help' })}`,
  ]);
});

test('an address chosen by the customer takes precedence over the server’s', async () => {
  const remembered = addressIn(shanghai);
  standIn().switches.answer({ path: lastAddress, data: remembered, times: 9 });
  await open({ itemNo: '3003' });
  expect(shown('To Shanghai')).toBe(true);
  await press(/^Delivery/, 'link');
  expect(opened[0]).toMatch(/shopping_address.*mall=1&mallShowAddress=1/);

  act(() => bags.setDepartmentAddress(addressIn(tokyo)));
  await comeBack();
  expect(shown('To Shanghai')).toBe(false);
  expect(shown('To Tokyo')).toBe(true);
  expect(screen.getByRole('button', { name: "We don't deliver to this area" })).toBeDisabled();
});

test('only the latest delivery check counts, and not for the next customer', async () => {
  await open({ itemNo: '3003' });
  const old = [{ itemNo: '3003', area: { cityName: 'Yesterday' } }];
  standIn().switches.answer({ path: strategies, data: old, delay: 300 });
  await comeBack();
  act(() => bags.setDepartmentAddress(addressIn(tokyo)));
  await comeBack();
  await pass(300);
  expect(shown('To Yesterday')).toBe(false);
  expect(shown('To Tokyo')).toBe(true);
  standIn().switches.answer({ path: strategies, none: true });
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(shown('Tea leaf mug')).toBe(true);
  expect(shown(/Tokyo/)).toBe(false);
});

test('the freight doesn’t wait for a position that takes long to find', async () => {
  const find = searchUntilFound();
  await open({ itemNo: '3003' });
  await pass(1500);
  expect([shown('Shipping'), shown('Sent from Shenzhen, Guangdong')]).toEqual([true, true]);
  await find();
  expect(shown('To Shenzhen')).toBe(true);
  expect(callsTo(strategies)).toHaveLength(2);
});

test('goods can be bought without responses about addresses, delivery and flash sales', async () => {
  const { switches } = standIn();
  for (const path of [lastAddress, strategies, `${sales}/product/check`]) {
    switches.answer({ path, none: true });
  }
  await open({ itemNo: '3003' });
  expect(shown('Sent from Shenzhen, Guangdong')).toBe(true);
  expect(shown('Shipping')).toBe(false);
  expect(screen.getByRole('button', { name: 'Buy now' })).toBeEnabled();
  // Without terms, the goods are delivered free of charge.
  switches.answer({ path: strategies, data: [] });
  await comeBack();
  expect([shown('Shipping'), shown('Free shipping')]).toEqual([true, true]);
  expect(screen.getByRole('button', { name: 'Buy now' })).toBeEnabled();
});

test('invalid fields are left out, but goods with unreadable variants aren’t sold', async () => {
  const { data } = await getMallProductDetail({ itemNo: '3001' });
  const answer = (change: object) =>
    standIn().switches.answer({
      path: `${portal}/query/item_detail`,
      data: { ...data, ...change },
    });
  const { labelPrice: _, ...item } = { ...data?.wxItem, subName: {}, describe: 7, brand: null };
  answer({
    wxItem: item,
    materialUrls: 'none',
    activities: { activityNo: 'A1', martDiscountActivityRules: 'none' },
  });
  standIn().switches.answer({
    path: strategies,
    data: [{ area: { cityName: 'Shenzhen', distrctName: null }, limitSaleNum: 'many' }],
  });
  await open({ itemNo: '3001' });
  expect(shown('To Shenzhen')).toBe(true);
  expect(shown(/￥0/)).toBe(false);
  await press('Add to bag');
  expect(shown(/NaN|many/)).toBe(false);
  act(() => page.dispose());

  answer({ skuInfoList: [{ skuId: 1 }] });
  await open({ itemNo: '3001' });
  expect(screen.queryByRole('button', { name: 'Add to bag' })).toBeNull();
  await press('Reload');
  expect(screen.getByRole('button', { name: 'Add to bag' })).toBeEnabled();
});

test.each<[why: string, prepare: () => unknown]>([
  ['No longer sold', () => standIn().world.goods.withdraw('3003', true)],
  ['Sold out', () => standIn().world.scarce.set('6930030', 0)],
])('%s: the reason replaces the purchase buttons', async (why, prepare) => {
  prepare();
  await open({ itemNo: '3003' });
  expect(screen.getByRole('button', { name: why })).toBeDisabled();
  expect(screen.queryByRole('button', { name: 'Buy now' })).toBeNull();
});

test('unknown goods link to the store', async () => {
  await open({ itemNo: '9' });
  expect(shown('This product no longer exists')).toBe(true);
  await press('See other products');
  expect(opened).toEqual(['tab /pages/mall_fusion/index']);
});

describe('in a flash sale', () => {
  const start = (sale = {}) => standIn().world.flashSales.start({ kind: 'goods', ...sale });
  const clock = /^\d+:\d+:\d+$/;
  const time = () => screen.getByLabelText(clock).props['aria-label'];

  test('the countdown uses the server’s clock, and the page changes when the customer returns', async () => {
    standIn().world.clock.set(Date.now() + 3_600_000);
    const activityNo = start({ startsIn: 60, lasts: 3725 });
    await open({ itemNo: '3011' });
    for (const text of ['￥44.00', 'Starts in', 'Limit: 1', '￥12.00']) {
      expect(shown(text)).toBe(true);
    }
    expect(time()).toBe('00:01:00');
    expect(callsTo(`${portal}/query/item_detail`)).toEqual([]);
    await pass(60_000);
    expect([time(), shown('Starts in')]).toEqual(['0:0:0', true]);
    await comeBack();
    expect(shown('Ends in')).toBe(true);
    expect(time()).toBe('01:02:05');

    await press('Buy in the flash sale');
    await press('OK');
    expect(opened).toEqual([
      `to /pages/index/settlement/index?isSeckill=true&activityNo=${activityNo}`,
    ]);
    await press('Buy in the flash sale');
    await pass(3_725_000);
    expect(screen.getByRole('button', { name: 'OK' })).toBeOnTheScreen();
    await comeBack();
    expect(screen.queryByRole('button', { name: 'OK' })).toBeNull();
    expect(screen.queryByLabelText(clock)).toBeNull();
    for (const text of ['￥88.00', 'To Shenzhen', 'Buy now']) expect(shown(text)).toBe(true);
  });

  test('the sale continues until the server says that it is over', async () => {
    start();
    await open({ itemNo: '3011' });
    const { flashSales } = standIn().world;
    const { switches } = standIn();
    switches.answer({ path: `${sales}/product/check`, none: true });
    await comeBack();
    expect(shown('￥44.00')).toBe(true);
    flashSales.reset();
    switches.answer({ path: `${sales}/product/check`, none: true });
    switches.answer({ path: `${sales}/activity/product/detail`, none: true });
    await comeBack();
    expect(shown('￥44.00')).toBe(true);
    await comeBack();
    expect(shown('￥88.00')).toBe(true);
  });

  test.each([
    { activityWaitTime: 60, isSeckill: 'true' },
    { activityWaitTime: 60 },
    { activityWaitTime: 0, isSeckill: 'true' },
    { activityWaitTime: 0 },
  ])(
    'the sale price doesn’t need to know when the sale ends: %j',
    async ({ activityWaitTime, isSeckill }) => {
      start();
      const wxItem = { itemNo: '3011', salePrice: 4400, labelPrice: 8800, itemStock: 1 };
      const times = { activityWaitTime, activityRemainderTime: 0 };
      const data = { mallItemDetailDTO: { wxItem, ...times } };
      standIn().switches.answer({ path: `${sales}/activity/product/detail`, data });
      await open({ itemNo: '3011', isSeckill });
      expect(shown('￥44.00')).toBe(true);
      expect(screen.getByRole('button', { name: 'Buy in the flash sale' })).toBeEnabled();
    },
  );

  test('an unreadable response doesn’t bring back the regular price', async () => {
    start();
    const data = { mallItemDetailDTO: { wxItem: { itemNo: '3011' } } };
    standIn().switches.answer({ path: `${sales}/activity/product/detail`, data });
    await open({ itemNo: '3011' });
    expect(shown('￥88.00')).toBe(false);
    await press('Reload');
    expect(shown('￥44.00')).toBe(true);
  });

  test('goods are sold abroad, too, where the store sells nothing else', async () => {
    const { shop } = bags;
    const enter = action((other: typeof shop) => {
      bags.shop = other;
    });
    enter({ id: 81, country_code: '702' });
    await open({ itemNo: '3011' });
    expect(screen.getByRole('button', { name: /isn't available/ })).toBeDisabled();
    act(() => page.dispose());
    start();
    await open({ itemNo: '3011' });
    await press('Buy in the flash sale');
    await press('OK');
    expect(opened).toHaveLength(1);
    act(() => enter(shop));
  });

  test('each variant has its own sale price, and the purchase limit isn’t shown in the sheet', async () => {
    start();
    await open({ itemNo: '3005' });
    await press('Buy in the flash sale');
    expect(shown(/Limit per person/)).toBe(false);
    await press('450 ml', 'radio');
    await press('Add one');
    await press('OK');
    expect(bags.mallFusionImmediatelyBuyBagList).toMatchObject([
      { quantity: 2, sku: { salePrice: 4000 } },
    ]);
  });

  test.each([{ none: true }, { code: 500001 }, { delay: 20_000 }])(
    'after the sale, the goods have their regular price although the check fails: %j',
    async (failure) => {
      start({ lasts: 60 });
      await open({ itemNo: '3011' });
      await pass(70_000);
      standIn().switches.answer({ path: `${sales}/product/check`, times: 9, ...failure });
      await comeBack();
      for (let seconds = 0; seconds < 20; seconds += 5) await pass(5000);
      expect(screen.getByRole('button', { name: 'Buy now' })).toBeEnabled();
    },
  );

  test('a link into a sale skips the sale and delivery checks until the sale is over', async () => {
    const activityNo = start({ pieces: 1, rivals: 1 });
    await open({ itemNo: '3011', isSeckill: 'true' });
    expect([...callsTo(`${sales}/product/check`), ...callsTo(strategies)]).toEqual([]);
    await press(/^Flash sale/, 'link');
    expect(opened).toEqual([`to /pages/seckill/index?activityNo=${activityNo}`]);

    await pass(10_000);
    await comeBack();
    expect(shown('Sold out')).toBe(true);
    standIn().world.flashSales.reset();
    await comeBack();
    for (const text of ['￥88.00', 'To Shenzhen', 'Buy now']) expect(shown(text)).toBe(true);
  });
});
