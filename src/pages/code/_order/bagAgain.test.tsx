import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { getOrderDetail } from '#/api/order';
import type { MallOrderRecord } from '#/api/records/order';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { removeStorage } from '#/platform/storageUtil';
import { addMallGoods } from '#/store/bag/mallGoods';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { ordered, placeOrder } from '#/testing/order';
import { orderRecord } from '#/testing/orderRecord';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { openApp } from '#/testing/wholeApp';
import { OrderUtil } from './orderUtil';

const { shoppingBagStore: bags } = stores;
const inView = () => `/${currentPages().at(-1)?.path}`;
const again = (...orders: Parameters<typeof OrderUtil.oneMoreOrder>) =>
  act(async () => {
    void OrderUtil.oneMoreOrder(...orders);
    await settled();
  });

beforeEach(async () => {
  phone.reset();
  feedbackState.clear();
  signIn();
  await openApp();
  await act(() => reLaunch(routes.my));
  await act(settled);
});

test('ordered drinks go into the bag again with the same options', async () => {
  const boba = 2601;
  const products = [ordered(10412, 2, { material_ids: [boba] })];
  const { no } = await placeOrder({ products, total_fee: 44 });
  addMallGoods(bags, [goods({ uniqueId: '33-3025', itemNo: '3025' })]);
  const { data } = await getOrderDetail(no);
  await again(data?.orderInfo ?? null, null);
  await pass(1000);
  expect(inView()).toBe(routes.menu);
  expect(bags.bagOf().list.map(({ uniqueId, quantity }) => [uniqueId, quantity])).toEqual([
    ['104-1041--1:2-26:2601-', 2],
  ]);
  // Department store goods stay in the bag, but are deselected: they need an order of their own.
  expect([bags.mallFusionBagList.length, bags.selectedMallFusionBagList.length]).toEqual([1, 0]);
});

describe('department store goods of an earlier order', () => {
  const line = (itemNo: string, skuId = 0) => ({ itemNo, skuId, itemCount: 1 });
  const order = {
    orderItemDOList: [line('3001', 30012), line('3002'), line('3003')],
  } as MallOrderRecord;

  const inBag = () => bags.mallFusionBagList.map(({ uniqueId, quantity }) => [uniqueId, quantity]);

  beforeEach(() => bags.clearShoppingBag());
  const enter = (id?: number) =>
    act(() =>
      runInAction(() => {
        bags.shop = { ...bags.shop, id };
      }),
    );

  test('are added to the bag if they are in stock, but not a second time', async () => {
    const { world } = standIn();
    world.scarce.set('6930020', 0);
    world.goods.withdraw('3003', true);
    addMallGoods(bags, [goods({ uniqueId: '33-3025', itemNo: '3025' })]);
    await again(null, order);
    expect(feedbackState.shown?.title).toBe(
      '部分商品已售罄或下架，其余已加入购物袋\n保温壶、茶叶马克杯',
    );
    expect(inView()).toBe(routes.mallFusion);
    await again(null, order);
    expect(inBag()).toEqual([
      ['33-3025', 2],
      ['31-3001-30012', 1],
    ]);
  });

  test('have to be chosen anew while the shop is at an airport', async () => {
    const { id } = bags.shop;
    enter(93);
    await again(null, order);
    expect([inBag(), inView()]).toEqual([[], routes.mallFusion]);
    expect(feedbackState.shown?.title).toMatch(/请重新挑选/);
    enter(id);
  });

  test('are requested again after a failure', async () => {
    standIn().switches.answer({
      path: '/api/service-mall-portal/item/query/item_sku_list',
      none: true,
    });
    await again(null, order);
    await pass(60_000);
    expect([inBag(), inView()]).toEqual([[], routes.my]);
    await again(null, order);
    expect(inBag()).toHaveLength(3);
  });

  test('are added after the drinks of the same order, and the menu stays in view', async () => {
    const { no } = await placeOrder();
    const { data } = await getOrderDetail(no);
    const set_items = [{ set_name: 'Tea for two', quantity: 1, items: [] }];
    // The current shop is at an airport, but the one of the order isn't.
    enter(93);
    await again(orderRecord({ ...data?.orderInfo, set_items }), order);
    expect(feedbackState.shown?.title).toMatch(/Tea for two.*\n.*已加入购物袋/);
    await pass(5000);
    expect([inBag().length, inView()]).toEqual([3, routes.menu]);
    expect(bags.selectedMallFusionBagList).toHaveLength(3);
  });
});

test('tells the customer that ordered sets have to be chosen anew', async () => {
  const set_items = [{ set_name: 'Tea for two', quantity: 1, items: [] }];
  await again(orderRecord({ set_items }), null);
  expect(feedbackState.shown?.title).toContain('Tea for two');
});

test('drinks of a distant shop are only ordered again once the customer has confirmed it', async () => {
  const { no } = await placeOrder({
    shop_id: 101,
    products: [ordered(10421)],
    total_fee: 495,
  });
  const { data } = await getOrderDetail(no);
  const choose = async (answer: string) => {
    await again(data?.orderInfo ?? null, null);
    expect(screen.getByText('这家门店离您较远，确定选择吗？')).toBeOnTheScreen();
    fireEvent.press(screen.getByRole('button', { name: answer }));
    await pass(1000);
    return [inView(), bags.shop.country_code];
  };
  const { country_code } = bags.shop;
  expect(await choose('取消')).toEqual([routes.my, country_code]);
  // The currency tells that the shop is far away, too.
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, none: true, times: 1 });
  expect(await choose('确定')).toEqual([routes.menu, '392']);

  // After a start, no shop is chosen yet, and the last one tells what is far away.
  act(() =>
    runInAction(() => {
      bags.shop = {};
    }),
  );
  await act(() => reLaunch(routes.my));
  standIn().switches.answer({ path, none: true, times: 1 });
  await again(data?.orderInfo ?? null, null);
  expect(screen.queryByText('这家门店离您较远，确定选择吗？')).toBeNull();
});

test('on a new phone from the mainland, only a past order from abroad has to be confirmed', async () => {
  phone.set({ position: null });
  stores.user.setUserLocation({ latitude: 0, longitude: 0 });
  const isAsked = async (order: Parameters<typeof placeOrder>[0]) => {
    const { no } = await placeOrder(order);
    const { data } = await getOrderDetail(no);
    act(() =>
      runInAction(() => {
        bags.shop = {};
      }),
    );
    await removeStorage(localStorageKeys.shop);
    await again(data?.orderInfo ?? null, null);
    await pass(4000);
    return !!screen.queryByText('这家门店离您较远，确定选择吗？');
  };
  expect(await isAsked({ shop_id: 101, products: [ordered(10421)], total_fee: 495 })).toBe(true);
  await press('取消');
  expect(await isAsked({})).toBe(false);
});
