import { getMallProductDetail } from '#/api/mall';
import { goodsAgain, type MallLine } from '#/rules/bag/goodsAgain';
import type { TeaBagsStore } from '../teaBags';
import { addMallGoods, askForItems } from './mallGoods';

/** Goods of a past order that are sold out, or available in smaller numbers, by name. */
export interface Missing {
  hasGoods: boolean;
  fewer: string[];
  gone: string[];
}

/** Adds department-store goods of a past order to the bag; undefined if the request fails. */
export async function orderGoodsAgain(
  store: TeaBagsStore,
  lines: readonly MallLine[],
): Promise<Missing | undefined> {
  const items = await askForItems(store, lines, { areOffersWanted: true });
  if (!items) return undefined;
  const { departmentSaleStrategy: limits, keptMallGoods: bag } = store;
  const { goods, fewer, gone } = goodsAgain(lines, { items, limits, bag });
  if (goods.length) addMallGoods(store, goods, { isWanted: true });
  const names = (missing: readonly MallLine[]) => Promise.all(missing.map(nameOf));
  return { hasGoods: goods.length > 0, fewer: await names(fewer), gone: await names(gone) };
}

/** Goods that are no longer sold still have their name on the product page. */
async function nameOf({ name, itemNo }: MallLine) {
  if (name) return name;
  const { code, data } = await getMallProductDetail({ itemNo });
  return code === 0 && data ? data.wxItem.name : '';
}
