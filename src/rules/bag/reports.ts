import { generateGIOMaterialsInfo } from '../menu/productDetail';
import type { IShoppingBagItem, TeaBagItem } from './records';

export type BuyWay = '外卖' | '自取';

export const goodsFields = (
  item: Pick<IShoppingBagItem, 'productId' | 'name' | 'categoryName' | 'sname' | 'skuId'> & {
    materialIdNames?: string[];
  },
  buyWay: BuyWay,
) => ({
  goodsId_var: String(item.productId),
  goodsName_var: item.name,
  fstCat_var: item.categoryName,
  buyWay_var: buyWay,
  goodsSpecif_var: item.sname,
  goodsSpecifId_var: String(item.skuId),
  ...generateGIOMaterialsInfo(item.materialIdNames),
});

/** Analytics reports list the products of a combo meal separately. */
export const reportedProducts = (item: TeaBagItem): IShoppingBagItem[] =>
  item.type === 'IComboMealItem' ? item.items : [item];
