import { drinkFields, priceFields, setFields } from '#/rules/bag/entryFields';
import type {
  BagItemPrice,
  BagSelection,
  IComboMealItem,
  IShoppingBagItem,
  MallShoppingBagItem,
  TeaBagItem,
} from '#/rules/bag/records';
import { asIs, like, listOf, number, oneOf, recordOf, type Shape, text } from '#/utils/shape';

/*
 * Shapes of the stored bags. An earlier version of the app may have written them, so entries are
 * only dropped if they don't tell what to order.
 */

const price = recordOf<BagItemPrice>(priceFields, 'originPrice');

const drinkIn = recordOf<IShoppingBagItem>(
  { ...drinkFields, type: oneOf(['IShoppingBagItem']), price },
  'type',
  'uniqueId',
  'originUniqueId',
  'quantity',
  'productId',
  'skuId',
  'specificationIds',
  'materialIds',
  'price',
);

/** A set without one of its drinks would be another one. */
const partsIn: Shape<IShoppingBagItem[]> = (stored) => {
  const parts = listOf(drinkIn)(stored);
  return parts?.length === (stored as unknown[] | undefined)?.length ? parts : undefined;
};
const setIn = recordOf<IComboMealItem>(
  { ...setFields, type: oneOf(['IComboMealItem']), items: partsIn, price },
  'type',
  'uniqueId',
  'quantity',
  'comboMealNo',
  'items',
  'price',
);

const goodsIn = recordOf<MallShoppingBagItem>(
  {
    type: oneOf(['MallShoppingBagItem']),
    uniqueId: '',
    ids: listOf(text),
    quantity: 0,
    id: 0,
    itemNo: '',
    mainItemNo: text,
    name: '',
    thumbnail: '',
    attrs: '',
    categoryId: 0,
    salePrice: 0,
    memberPrice: 0,
    sku: asIs,
    stock: number,
    barcode: '',
    freight: number,
    activities: asIs,
    mallActivityId: text,
    limitSaleNum: number,
  },
  'type',
  'uniqueId',
  'quantity',
  'salePrice',
);

export const storedTea = listOf<TeaBagItem>((stored) => drinkIn(stored) ?? setIn(stored));
export const storedSelection = listOf(like<BagSelection>({ type: 'zolvea', uniqueId: '' }));
export const storedGoods = listOf(goodsIn);
export const storedFailed: Shape<{ failBagList: MallShoppingBagItem[] }> = (stored) => {
  const record = like<{ failBagList: unknown[] }>({ failBagList: [] })(stored);
  return record && { failBagList: storedGoods(record.failBagList) ?? [] };
};
