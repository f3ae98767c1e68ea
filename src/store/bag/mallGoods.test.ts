import { getMallProductDetail } from '#/api/mall';
import { mallEntry } from '#/rules/bag/mallEntry';
import { piecesOf } from '#/rules/bag/mallLimits';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { orderGoodsAgain } from './goodsAgain';
import { refreshMallGoods } from './mallGoods';

const { shoppingBagStore: bags } = stores;

test('a variant with a number of its own stays in the bag', async () => {
  signIn();
  const { data } = await getMallProductDetail({ itemNo: '3017' });
  if (!data) throw new Error('no item');
  const skuInfoList = data.skuInfoList.map((sku) => ({ ...sku, itemNo: `V${sku.skuId}` }));
  const item = { ...data, skuInfoList };
  bags.setMallFusionBagList([mallEntry(item, skuInfoList[0], 2)]);
  const path = '/api/service-mall-portal/item/query/item_sku_list';
  standIn().switches.answer({ path, code: 0, data: [item] });
  expect(await refreshMallGoods(bags)).toEqual([]);
  const asked = standIn().switches.calls.find((call) => call.path === path);
  expect(asked?.query.itemNoList).toBe('3017');
  expect(bags.mallFusionBagList).toMatchObject([{ itemNo: skuInfoList[0]?.itemNo, quantity: 2 }]);
  expect(piecesOf('3017', bags.mallFusionBagList)).toBe(2);
});

test('a variant stays in the bag if an earlier version has stored it without the item’s number', async () => {
  signIn();
  const { data } = await getMallProductDetail({ itemNo: '3017' });
  const [sku] = data?.skuInfoList ?? [];
  if (!data || !sku) throw new Error('no item');
  const { mainItemNo: _, ...stored } = mallEntry(data, { ...sku, itemNo: `V${sku.skuId}` }, 2);
  bags.setMallFusionBagList([stored]);
  expect(await refreshMallGoods(bags)).toEqual([]);
  expect(bags.mallFusionBagList).toMatchObject([{ uniqueId: stored.uniqueId, quantity: 2 }]);
});

test('what an earlier version has stored as no longer sold doesn’t return to the bag', async () => {
  signIn();
  const { data } = await getMallProductDetail({ itemNo: '3017' });
  const [sku] = data?.skuInfoList ?? [];
  if (!data || !sku) throw new Error('no item');
  const { mainItemNo: _, ...stored } = mallEntry(data, { ...sku, itemNo: '9999' }, 1);
  bags.setMallFusionBagList([]);
  bags.setFailBagList([stored]);
  await refreshMallGoods(bags);
  expect([bags.mallFusionBagList, bags.departmentfailBagList.length]).toEqual([[], 1]);
});

test('goods that are ordered again have their offer', async () => {
  signIn();
  bags.setMallFusionBagList([]);
  await orderGoodsAgain(bags, [{ itemNo: '3011', skuId: 0, count: 2 }]);
  expect(bags.mallFusionBagList).toMatchObject([{ itemNo: '3011', mallActivityId: 'MA1' }]);
});
