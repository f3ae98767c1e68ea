import type {
  BagItemPrice,
  BagSelection,
  IComboMealItem,
  IShoppingBagItem,
  MallShoppingBagItem,
  TeaBagItem,
} from '#/rules/bag/records';
import { isRecord, like, listOf, recordOf, type Shape } from '#/utils/shape';

const price = { originPrice: 0, discountPrice: 0, redemptionDiscountPrice: 0, materialPrice: 0 };

const product = {
  type: 'IShoppingBagItem' as const,
  uniqueId: '',
  originUniqueId: '',
  quantity: 0,
  name: '',
  attrs: '',
  productId: 0,
  skuId: 0,
  specificationIds: [''],
  materialIds: [''],
  price,
};
const productShape = like<IShoppingBagItem>(product);
const comboShape = like<IComboMealItem>({
  type: 'IComboMealItem',
  uniqueId: '',
  quantity: 0,
  name: '',
  comboMealNo: '',
  activityNo: '',
  items: [product],
  price: { originPrice: 0, discountPrice: 0 },
});
const goodsShape = like<MallShoppingBagItem>({
  type: 'MallShoppingBagItem',
  uniqueId: '',
  quantity: 0,
  name: '',
  salePrice: 0,
});

/** Earlier versions left out prices that don't apply. The menu tells them again. */
const priceIn = recordOf<BagItemPrice>(
  { originPrice: 0, discountPrice: -1, redemptionDiscountPrice: -1, materialPrice: 0 },
  'originPrice',
);

const priced = (entry: unknown): unknown => {
  if (!isRecord(entry)) return entry;
  const { price: sent, items } = entry as Partial<IComboMealItem>;
  return {
    ...entry,
    price: priceIn(sent),
    ...(Array.isArray(items) && { items: items.map(priced) }),
  };
};

/** Shapes of the stored bags; entries that don't match are dropped. */
export const storedTea = listOf<TeaBagItem>((stored) => {
  const entry = priced(stored);
  return productShape(entry) ?? comboShape(entry);
});
export const storedSelection = listOf(like<BagSelection>({ type: 'zolvea', uniqueId: '' }));
export const storedGoods = listOf(goodsShape);
export const storedFailed: Shape<{ failBagList: MallShoppingBagItem[] }> = (stored) => {
  const record = like<{ failBagList: unknown[] }>({ failBagList: [] })(stored);
  return record && { failBagList: storedGoods(record.failBagList) ?? [] };
};
