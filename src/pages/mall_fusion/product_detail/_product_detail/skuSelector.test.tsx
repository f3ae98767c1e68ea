import { act, fireEvent, screen } from '@testing-library/react-native';
import { getMallProductDetail } from '#/api/mall';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { MallFusionSkuSelector, type SkuSelectorProps } from './SkuSelector';

const { shoppingBagStore: bags, user } = stores;
const close = jest.fn();
let opened: string[];

async function open(itemNo: string, props: Partial<SkuSelectorProps> = {}) {
  const { data } = await getMallProductDetail({ itemNo });
  if (!data) throw new Error(`no item ${itemNo}`);
  await show(
    <MallFusionSkuSelector
      iwxItem={data.wxItem}
      skuInfoList={data.skuInfoList}
      skuTreeList={data.skuTreeList}
      activitiesInfo={data.activities}
      onCloseAction={close}
      {...props}
    />,
  );
}
const choose = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('radio', { name })));
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const inBag = () => bags.mallFusionBagList.map(({ uniqueId, quantity }) => [uniqueId, quantity]);

beforeEach(async () => {
  await setStorage(localStorageKeys.userLang, 'en-US');
  jest.clearAllMocks();
  signIn();
  await bags.restored;
  bags.clearShoppingBag();
  bags.setMallFusionImmediatelyBuyBagList([]);
  feedbackState.clear();
  opened = noteOpened();
});

test('the chosen variant is added to the bag at its own price, and its quantities are combined', async () => {
  await open('3017');
  expect(shown('￥45.00')).toBe(true);
  await choose('24 bags');
  await choose('Green tea');
  expect(shown('￥75.00')).toBe(true);
  await press('Add one');
  await press('OK');
  await press('OK');
  expect(inBag()).toEqual([['32-3017-30174', 4]]);
  expect(bags.mallFusionBagList[0]).toMatchObject({
    itemNo: '3017',
    attrs: 'Flavour:Green tea Size:24 bags ',
    thumbnail: expect.stringContaining('tea-bags-green'),
    salePrice: 4500,
    sku: { salePrice: 7500 },
  });
  expect(bags.shoppingBagTotalPrice).toBe(300);
  expect(feedbackState.shown?.title).toBe('Added to your bag');
  expect(close).toHaveBeenCalled();
});

test('sold-out variants are marked, and the quantity can’t exceed the stock', async () => {
  standIn().world.scarce.set('6930041', 0).set('6930042', 1);
  await open('3004');
  expect(screen.getByRole('radio', { name: /Grape/ })).toBeChecked();
  expect(shown('Sold out')).toBe(true);
  await press('Add one');
  expect(feedbackState.shown?.title).toBe('Not enough in stock');
  await choose('Peach');
  await press('Sold out');
  expect([inBag(), close.mock.calls]).toEqual([[], []]);
  expect(feedbackState.shown?.title).toBe('Sold out');
});

test('the purchase limit includes earlier purchases and the bag', async () => {
  await open('3001', { limitSaleNum: 4, saleNum: 1 });
  await press('Add one');
  await press('OK');
  await choose('Ink black');
  expect(shown('Limit per person: 4. You can order 1 more')).toBe(true);
  await press('Add one');
  expect(feedbackState.shown?.title).toBe('You can buy 1 more');
  await press('OK');
  act(() => feedbackState.clear());
  expect(shown(/You've reached it/)).toBe(true);
  await press('OK');
  expect(feedbackState.shown).toBeUndefined();
  expect(inBag()).toEqual([
    ['31-3001-30011', 2],
    ['31-3001-30012', 1],
  ]);
});

test('a direct purchase doesn’t change the bag, and guests have to log in first', async () => {
  await open('3003');
  await press('OK');
  screen.unmount();
  // The bag doesn't count towards the limit, because it isn't part of this order.
  await open('3003', { isPurchaseImmediately: true, limitSaleNum: 1, saleNum: 0 });
  signOut();
  await press('OK');
  expect([opened, bags.mallFusionImmediatelyBuyBagList]).toEqual([[], []]);
  signIn();
  await act(async () => user.loginHandleCallBack());
  expect(opened).toEqual([`to ${routes.settlement}?isSeckill=false&activityNo=`]);
  expect(bags.mallFusionImmediatelyBuyBagList).toMatchObject([{ itemNo: '3003', quantity: 1 }]);
  expect(inBag()).toEqual([['31-3003', 1]]);
});
