import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { getOrderUsableCoupon } from '#/api/member';
import type { DeliveryAddress } from '#/api/records/address';
import type { OrderCouponQuery } from '#/api/records/coupon';
import { getClosetStore } from '#/api/shop';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { refreshMallGoods } from '#/store/bag/mallGoods';
import { stores } from '#/store/registry';
import { logInAgain, signIn } from '#/testing/customer';
import { drink, goods } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';
import SettlementPage from './index';

const { shoppingBagStore: bags } = stores;
const submission = '/api/service-order/vip/mart/combine/submit';
const calculation = '/api/service-mall-order/vip/order/calculate';
const strategies = '/api/service-mall-portal/item/check/good/strategy';
const seckill = '/api/service-seckill/vip/seckill';

const mug = goods({
  uniqueId: '31-3003',
  itemNo: '3003',
  name: 'Mug',
  salePrice: 5900,
  quantity: 1,
});
const plush = goods({ uniqueId: '33-3022', itemNo: '3022', name: 'Plush', salePrice: 6900 });
const offer = { activityNo: 'MA1', activityName: '10% off two or more' };
const tins = goods({ uniqueId: '32-3011', itemNo: '3011', name: 'Tin', salePrice: 8800 });

let customer: Customer;
let opened: string[];
let page: SettlementPage;

beforeEach(async () => {
  customer = signIn();
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  await bags.restored;
  bags.clearShoppingBag();
  runInAction(() => {
    bags.shop = data ?? {};
    bags.takeoutAddress = null;
    bags.departmentAddress = undefined;
  });
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(`redirect ${to}`));
});
afterEach(() => {
  page.componentWillUnmount();
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

function fill(mall: MallShoppingBagItem[], tea = [] as ReturnType<typeof drink>[]) {
  act(() => {
    bags.setMallFusionBagList(mall);
    bags.setShoppingBagList(tea);
    bags.setShoppingBagSelectedItemUniqueIds([
      ...mall.map(({ uniqueId }) => ({ type: 'mallFusion' as const, uniqueId })),
      ...tea.map(({ uniqueId }) => ({ type: 'zolvea' as const, uniqueId })),
    ]);
    runInAction(() => {
      bags.bagOf().isChecked = true;
    });
  });
}

async function open(params: ConstructorParameters<typeof SettlementPage>[0] = {}) {
  page = new SettlementPage(params);
  await showPage(page);
}

const press = (name: string | RegExp) =>
  act(async () => {
    // Taps on "pay" are ignored for 1.5 seconds after the last one.
    jest.advanceTimersByTime(1500);
    fireEvent.press(screen.getAllByRole('button', { name }).at(-1) ?? {});
    await settled();
  });
const sendTo = (address: DeliveryAddress) =>
  act(async () => {
    emit(eventNames.takeawayAddress, { ...address, malladdress: 'true' });
    await settled();
  });
const home = () => standIn().world.addresses.add(customer, aroundTheCorner(customer));
const tokyo = () =>
  standIn().world.addresses.add(customer, {
    ...aroundTheCorner(customer),
    latitude: 35.66,
    longitude: 139.7,
  });
/** The total of the goods, and that of the whole order. */
const totals = () =>
  screen
    .getAllByText(/^(￥[\d.]+|…)$/)
    .slice(-2)
    .map(({ props }) => props.children);
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;

test('a customer whose session has ended logs in, and then sees the price of the goods', async () => {
  standIn().switches.answer({ path: calculation, code: 1002, msg: 'Session over' });
  fill([mug]);
  await open();
  expect(shown('Welcome to Zolvea')).toBe(true);
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  expect(totals()).toEqual(['￥71', '￥71']);
});

test('a response without an amount doesn’t make the goods free', async () => {
  standIn().switches.answer({ path: calculation, data: { preOrderNo: 'P1' }, times: 2 });
  fill([mug]);
  await open();
  expect(totals()).toEqual(['…', '…']);
  await press('Reload');
  expect(totals()).toEqual(['￥71', '￥71']);
});

test('a coupon may cover the postage, too, and the server then sends no amount', async () => {
  const coupons = [{ couponName: 'Free mug', couponNo: 'N1', couponId: 1, couponDiscount: 71 }];
  standIn().switches.answer({ path: calculation, data: { shippingFee: 12, coupons }, times: 2 });
  fill([mug]);
  await open();
  expect(totals()).toEqual(['￥0', '￥0']);
});

test('goods are ordered at the server’s price, with offer and coupon', async () => {
  fill([{ ...tins, activities: offer }, mug]);
  await open();
  expect(totals()).toEqual(['￥217.4', '￥217.4']);

  await press(/coupon/i);
  const query = GetRoutePassParamSingleton().orderCouponParam as OrderCouponQuery;
  const { data: coupons } = await getOrderUsableCoupon(query);
  const coupon = coupons?.find(({ discount }) => Number(discount) === 15);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []);
    await settled();
  });
  expect(shown('-￥15')).toBe(true);
  // An unreadable price doesn't cost the customer the coupon.
  standIn().switches.answer({ path: calculation, data: [] });
  await sendTo(home());
  await press('Reload');
  fireEvent.changeText(screen.getByLabelText('Note'), 'Ring twice');
  await press('Pay');

  const [order] = standIn().world.orders.of(customer);
  expect(order?.payment).toBe(20240);
  expect(order?.mall?.form).toMatchObject({ remark: 'Ring twice', totalFee: 202.4 });
  await press('取消');
});

test('a coupon that the server doesn’t apply is deselected', async () => {
  fill([{ ...tins, activities: offer }, mug]);
  await open();
  await press(/coupon/i);
  const passed = GetRoutePassParamSingleton();
  const { data = [] } = await getOrderUsableCoupon(passed.orderCouponParam as OrderCouponQuery);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, data.slice(0, 1));
    await settled();
  });
  await press(/coupon/i);
  expect(passed.selectedOrderCoupons).toEqual(data.slice(0, 1));

  const activities = [{ activityNo: offer.activityNo, activityDiscount: 17.6 }];
  const priced = { actuallyPayment: 217.4, shippingFee: 0, activities, coupons: [] };
  standIn().switches.answer({ path: calculation, code: 0, data: priced });
  await sendTo(home());
  await press(/coupon/i);
  expect(passed.selectedOrderCoupons).toEqual([]);

  // The server sends no price for a coupon that another order has used.
  for (const coupon of standIn().world.coupons.of(customer)) coupon.isUsed = true;
  await act(async () => {
    emit(eventNames.selectOrderCoupon, data.slice(0, 1));
    await settled();
  });
  expect(totals()).toEqual(['￥217.4', '￥217.4']);
});

test('a coupon that was used elsewhere leaves the order, and the next tap pays without it', async () => {
  bags.setMallFusionImmediatelyBuyBagList([mug]);
  await open();
  // Now the goods are as the server knows them, so that another refresh changes nothing.
  await act(() => refreshMallGoods(bags));
  await press(/coupon/i);
  const query = GetRoutePassParamSingleton().orderCouponParam as OrderCouponQuery;
  const { data: coupons = [] } = await getOrderUsableCoupon(query);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, coupons.slice(0, 1));
    await settled();
  });
  await sendTo(home());
  const { coupons: issued, orders } = standIn().world;
  const ids = issued.of(customer).map(({ id }) => id);
  issued.lock(ids, 'elsewhere');
  await press('Pay');
  await press('Got it');
  expect([totals(), orders.of(customer)]).toEqual([['￥71', '￥71'], []]);
  await press('Pay');
  expect(orders.of(customer)).toMatchObject([{ payment: 7100 }]);
  await press('取消');
});

test.each([
  ['is still valid', 5, 193.9],
  ['has run out', 0, 217.4],
])('a coupon that %s a day later is checked before anybody can pay', async (_, days, total) => {
  const { coupons, orders } = standIn().world;
  const { id } = coupons.give(customer, { kind: 'mallNew', days: [0, days] });
  fill([{ ...tins, activities: offer }, mug]);
  await open();
  await press(/coupon/i);
  const query = GetRoutePassParamSingleton().orderCouponParam as OrderCouponQuery;
  const { data = [] } = await getOrderUsableCoupon(query);
  const chosen = data.filter((coupon) => Number(coupon.id) === id);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, chosen);
    await settled();
  });
  await sendTo(home());
  expect(totals()).toEqual(['￥193.9', '￥193.9']);

  jest.setSystemTime(Date.now() + 24 * 3_600_000);
  standIn().switches.answer({ path: calculation, delay: 3000 });
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.getByRole('button', { name: 'Pay' })).toBeDisabled();
  await pass(3000);
  expect(totals()).toEqual([`￥${total}`, `￥${total}`]);
  await press('Pay');
  expect(orders.of(customer)).toMatchObject([{ payment: total * 100 }]);
  await press('取消');
});

test('a higher price is shown before the payment, also for a direct purchase', async () => {
  const { world } = standIn();
  bags.setMallFusionImmediatelyBuyBagList([mug]);
  world.goods.change(mug.itemNo, { price: 65 });
  await open();
  await sendTo(home());
  const prices = () => screen.getAllByText(/^￥/).map(({ props }) => props.children);
  expect(prices()).toEqual(['￥65', '￥12', '￥77', '￥77']);

  world.goods.change(mug.itemNo, { price: 70 });
  await press('Pay');
  expect(world.orders.of(customer)).toEqual([]);
  expect(prices()).toEqual(['￥70', '￥12', '￥82', '￥82']);
});

test.each([
  ['rises', 70, { code: 1135, msg: 'Please check your bag' }, '￥82'],
  ['falls', 40, { code: 10301, msg: '' }, '￥52'],
])(
  'whoever buys directly stays when the price %s, and pays the one that they have seen',
  async (_, price, refusal, total) => {
    const { world, switches } = standIn();
    fill([], [drink()]);
    bags.setMallFusionImmediatelyBuyBagList([mug]);
    await open();
    await sendTo(home());
    world.goods.change(mug.itemNo, { price });
    switches.answer({ path: submission, ...refusal });
    await press('Pay');
    expect(shown(/The total has changed/)).toBe(true);
    await press('Got it');
    expect([opened, totals(), bags.shoppingBagList.length]).toEqual([[], [total, total], 1]);

    await press('Pay');
    expect(world.orders.of(customer)).toMatchObject([{ payment: (price + 12) * 100 }]);
    await press('取消');
  },
);

test.each([
  ['can’t be ordered now', false, 1307],
  ['is no longer sold', true, 1303],
])('a direct purchase that %s leads back to its product', async (_, isGone, code) => {
  bags.setMallFusionImmediatelyBuyBagList([mug]);
  await open();
  await sendTo(home());
  standIn().world.goods.withdraw(mug.itemNo, isGone);
  standIn().switches.answer({ path: submission, code, msg: 'Sorry' });
  await press('Pay');
  expect(shown(/total has changed/)).toBe(false);
  await press('Got it');
  expect(opened).toEqual(['back']);
});

test('the server’s reason for refusing an order is shown, and leads to the menu', async () => {
  fill([mug]);
  await open();
  await sendTo(home());
  const msg = 'Mug: no more than 2 for each customer';
  standIn().switches.answer({ path: submission, code: 1135, msg });
  await press('Pay');
  expect(shown(msg)).toBe(true);
  await press('Got it');
  expect(opened).toEqual([`tab ${routes.menu}`]);
});

test('goods can be paid without having chosen a shop', async () => {
  runInAction(() => {
    bags.shop = {};
  });
  fill([mug]);
  await open();
  await sendTo(home());
  await press('Pay');
  await press('确认支付');
  expect(standIn().world.orders.of(customer)).toMatchObject([
    { payment: 7100, paidAt: expect.anything() },
  ]);
});

test('payment is disabled while the price loads, and the last address decides it', async () => {
  fill([mug], [drink()]);
  await open();
  expect(totals()).toEqual(['￥71', '￥89']);

  standIn().switches.answer({ path: calculation, delay: 3000 });
  await sendTo(tokyo());
  expect(totals()).toEqual(['…', '…']);
  expect(screen.getByRole('button', { name: 'Pay' })).toBeDisabled();
  standIn().switches.answer({
    path: calculation,
    code: 0,
    data: { actuallyPayment: 64, shippingFee: 5 },
  });
  await sendTo(home());
  expect(totals()).toEqual(['￥64', '￥82']);
  await pass(3000);
  expect(totals()).toEqual(['￥64', '￥82']);
  expect(shown(/can't be delivered/)).toBe(false);
});

test('a price that failed to load can be reloaded until it arrives', async () => {
  const failures = [
    { status: 502 },
    { code: 7, msg: 'Busy' },
    { code: 0, data: {} },
    { none: true },
  ];
  fill([mug]);
  await refreshMallGoods(bags);
  for (const failure of failures) standIn().switches.answer({ path: calculation, ...failure });
  await open();
  for (const _ of failures) {
    expect(totals()).toEqual(['…', '…']);
    await press('Reload');
  }
  expect(totals()).toEqual(['￥71', '￥71']);
});

test('goods that aren’t delivered to the address stop the payment until it is changed', async () => {
  fill([mug]);
  await open();
  await sendTo(tokyo());
  expect(shown("1 item can't be delivered there")).toBe(true);
  await press('Stay here');
  await press('Pay');
  expect(shown("1 item can't be delivered there")).toBe(true);
  await press('Stay here');

  // The check of the address fails, so the server refuses the order instead.
  standIn().switches.answer({ path: strategies, status: 502 });
  await sendTo(tokyo());
  expect(shown("1 item can't be delivered there")).toBe(false);
  await press('Pay');
  expect(shown("1 item can't be delivered there")).toBe(true);
  await press('Stay here');
  // The limits of the last address don't count for the next one.
  standIn().switches.answer({ path: strategies, status: 502, times: 2 });
  await sendTo(home());
  standIn().switches.answer({ path: submission, code: 7 });
  await press('Pay');
  expect(shown(/can't be delivered/)).toBe(false);
  await press('Pay');
  expect(standIn().world.orders.of(customer)).toHaveLength(1);
  await press('取消');
});

test('goods at their purchase limit leave the bag, and the rest stays', async () => {
  const limited = { areaStatus: true, limitSaleNum: 2 };
  standIn().switches.answer({
    path: strategies,
    times: 2,
    code: 0,
    data: [
      { itemNo: plush.itemNo, ...limited, saleNum: 2 },
      { itemNo: tins.itemNo, ...limited, saleNum: 1 },
    ],
  });
  fill([plush, tins, mug], [drink()]);
  await open();
  expect(shown("You've reached the limit of 2")).toBe(true);
  expect(shown(/You can order 1/) && shown(/you have 2/)).toBe(true);
  expect(bags.mallFusionBagList).toMatchObject([tins, mug]);
  expect(bags.departmentfailBagList).toMatchObject([{ ...plush, limitSaleNum: 2 }]);
  expect(totals()).toEqual(['￥235', '￥253']);
  await press('Back to the bag');
  expect(opened).toEqual(['back']);
  expect(bags.isShowShoppingBagDetail).toBe(true);
});

test('goods that are no longer sold are named and removed, and the rest can be paid', async () => {
  fill([mug, plush]);
  standIn().world.goods.withdraw(mug.itemNo, true);
  await open();
  expect(shown(/Removed from your bag: Mug/)).toBe(true);
  await press('Got it');
  expect(totals()).toEqual(['￥138', '￥138']);
  expect([bags.mallFusionBagList, bags.departmentfailBagList]).toMatchObject([
    [{ itemNo: plush.itemNo }],
    [{ itemNo: mug.itemNo }],
  ]);
});

test('a direct purchase with nothing left leads back', async () => {
  bags.setMallFusionImmediatelyBuyBagList([mug]);
  standIn().world.goods.withdraw(mug.itemNo, true);
  await open();
  expect(shown(/Removed from your bag: Mug/)).toBe(true);
  await press('Got it');
  expect([opened, shown(/choose again/)]).toEqual([['back'], false]);
});

test('goods that sell out during the payment are named, and the bag shows how many are left', async () => {
  const { world } = standIn();
  fill([mug, { ...plush, quantity: 2 }]);
  await open();
  await sendTo(home());
  world.scarce.set('6930220', 1);
  await press('Pay');
  expect(shown(/only 1/i)).toBe(true);
  await press('Got it');
  expect(opened).toEqual(['back']);
  expect(bags.mallFusionBagList).toMatchObject([{ quantity: 1 }, { quantity: 2, stock: 1 }]);
  expect(world.orders.of(customer)).toEqual([]);
});

test('a variant that an earlier version has stored leaves the order if it is no longer sold', async () => {
  const price = { salePrice: 5000, memberPrice: 0 };
  const sku = { skuId: 5, itemNo: '9999', skuBarcode: '', stock: 3, skuInfoNames: [], ...price };
  fill([mug, goods({ uniqueId: '31-9999-5', itemNo: '9999', name: 'Old cup', sku })]);
  await open();
  expect([totals(), bags.mallFusionBagList.length]).toEqual([['￥71', '￥71'], 1]);
});

test('goods whose offer is over can be paid at their usual price', async () => {
  const { world } = standIn();
  fill([{ ...tins, activities: offer }, mug], [drink()]);
  world.goods.change(tins.itemNo, { isOffered: false });
  await open();
  expect(shown(/This offer has ended/)).toBe(true);
  expect(totals()).toEqual(['￥235', '￥253']);
  await press('Got it');
  await sendTo(home());
  expect([opened, shown(/has ended/), totals()]).toEqual([[], false, ['￥235', '￥253']]);
});

describe('in a flash sale', () => {
  const check = `${seckill}/address/delivery/check`;
  const world = () => standIn().world;
  const inBook = (change = {}) =>
    world().saleAddresses.add(customer, { ...aroundTheCorner(customer), ...change });
  const answer = (path: string, data: unknown, code = 0) =>
    standIn().switches.answer({ path, code, data });
  const asked = (path: string) => standIn().switches.calls.filter((call) => call.path === path);
  const comeBack = () =>
    act(async () => {
      page.componentDidShow();
      await settled();
    });

  async function enter(sale = {}) {
    const activityNo = world().flashSales.start({ kind: 'goods', ...sale });
    fill([mug], [drink()]);
    bags.setMallFusionImmediatelyBuyBagList([{ ...tins, salePrice: 4400, quantity: 1 }]);
    await open({ isSeckill: 'true', activityNo });
    return activityNo;
  }

  test('a delivery fee that fails to load can be retried, and from the fourth time on the customer can leave', async () => {
    inBook();
    for (const data of [null, {}, null, null, null]) answer(check, data, data ? 0 : 500);
    await enter();
    for (let time = 0; time < 3; time += 1) {
      expect(totals()).toEqual(['…', '…']);
      expect(shown('Order again')).toBe(false);
      await press('Try again');
    }
    await pressBack();
    await press('Reload');
    await press('Order again');
    expect(opened).toEqual([`tab ${routes.menu}`]);
    expect([calculation, strategies].flatMap(asked)).toEqual([]);
  });

  test('a customer without an address there is offered that of the last parcel, and then queues', async () => {
    world().addresses.sendParcel(customer, home());
    const activityNo = await enter();
    expect(totals()).toEqual(['￥44', '￥44']);
    fireEvent.press(screen.getByText('Choose a delivery address'));
    expect(opened).toEqual([`to ${routes.insertAddress}?isSeckill=true`]);
    const proposal = GetRoutePassParamSingleton().insertAddress;
    expect(proposal).toMatchObject({ id: -1, addr_no: '', phone: customer.record.phone });
    inBook();
    await comeBack();
    expect(totals()).toEqual(['￥56', '￥56']);

    await press('Buy now');
    const [place] = world().flashSales.placesOf(customer);
    expect(place?.place.address).toMatchObject(aroundTheCorner(customer));
    expect(opened.at(-1)).toMatch(`redirect ${routes.seckillLineUp}?`);
    expect(opened.at(-1)).toContain(`&activityNo=${activityNo}&productType=1`);
    expect(bags.selectedBagListCount).toBe(2);
    expect(world().orders.of(customer)).toEqual([]);
  });

  test('nobody waits for the check of drinks that stay in the bag', async () => {
    inBook();
    await enter();
    bags.bagOf().checked = new Promise(() => {});
    await press('Buy now');
    expect(opened).toEqual([expect.stringContaining(routes.seckillLineUp)]);
  });

  test('a tap on the address waits for the address book, but not for long', async () => {
    const tap = () => fireEvent.press(screen.getByText('Choose a delivery address'));
    const slow = { path: `${seckill}/address/list`, delay: 1000 };
    standIn().switches.answer(slow);
    await enter();
    tap();
    expect(opened).toEqual([]);
    await pass(1000);
    expect(opened).toEqual([`to ${routes.insertAddress}?isSeckill=true`]);

    page.componentWillUnmount();
    standIn().switches.answer({ ...slow, delay: 20_000 });
    await enter();
    opened.length = 0;
    tap();
    await pass(3000);
    expect(opened).toEqual([expect.stringContaining(`to ${routes.shoppingAddress}`)]);
  });

  test('an address outside the delivery area is dropped, and changes in the address book are followed', async () => {
    const island = inBook({ ad_code: '810000' });
    await enter();
    await press('Change address');
    expect(opened).toEqual([expect.stringContaining(`to ${routes.shoppingAddress}`)]);
    await comeBack();
    expect(shown('Choose a delivery address')).toBe(true);

    const office = inBook({ address: 'Office' });
    await comeBack();
    expect(shown(/^Office/)).toBe(true);
    world().saleAddresses.replace(customer, office, { ...office, address: 'Studio' });
    await comeBack();
    expect(shown(/^Studio/)).toBe(true);
    world().saleAddresses.remove(customer, office);
    await comeBack();
    expect(shown('Choose a delivery address')).toBe(true);
    expect(world().saleAddresses.of(customer)).toEqual([island]);
  });

  test.each([
    ['before it begins', { startsIn: 60 }, /hasn’t begun/],
    ['after its end', { lasts: 0 }, /over/],
    ['when all is gone', { pieces: 0 }, /All gone/],
  ])('nobody can join the queue %s, and the reason is shown', async (_, sale, reason) => {
    inBook();
    await enter(sale);
    await press('Buy now');
    expect(shown(reason)).toBe(true);
    expect(opened).toEqual([]);
  });

  test('a busy server gets one request for each tap, and the customer can try again', async () => {
    inBook();
    await enter();
    standIn().switches.calls = [];
    answer(`${seckill}/activity/part/in`, null, 500001);
    await press('Buy now');
    expect(shown(/^It's very busy/)).toBe(true);
    expect(standIn().switches.calls.filter(({ path }) => path.startsWith(seckill))).toHaveLength(1);
    expect(opened).toEqual([]);
    await press('Buy now');
    expect(opened).toEqual([expect.stringContaining(routes.seckillLineUp)]);
  });

  test.each([
    ['the fee is loaded', check],
    ['joining the queue', `${seckill}/activity/part/in`],
  ])('a customer whose session ends before %s logs in and goes on', async (_, path) => {
    inBook();
    standIn().switches.answer({ path, code: 1002 });
    await enter();
    const isInLine = path !== check;
    if (isInLine) await press('Buy now');
    expect(shown('Welcome to Zolvea')).toBe(true);
    await act(async () => {
      logInAgain(customer);
      await settled();
    });
    expect(totals()).toEqual(['￥56', '￥56']);
    if (!isInLine) await press('Buy now');
    expect(opened.at(-1)).toMatch(`redirect ${routes.seckillLineUp}?`);
  });

  test('a second tap after winning leads to the payment', async () => {
    inBook();
    const activityNo = await enter();
    await press('Buy now');
    await pass(3000);
    world().catchUp();
    await press('Buy now');
    expect(shown("It's yours! Pay for it now")).toBe(true);
    expect(opened).toHaveLength(1);
    await pass(2000);
    expect(opened.at(-1)).toBe(
      `redirect ${routes.seckillHome}?tabType=orders&tabIndex=2&payWait=true&activityNo=${activityNo}`,
    );
  });
});
