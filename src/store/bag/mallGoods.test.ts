import { getMallProductDetail } from '#/api/mall';
import { mallEntry } from '#/rules/bag/mallEntry';
import { piecesOf } from '#/rules/bag/mallLimits';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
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
