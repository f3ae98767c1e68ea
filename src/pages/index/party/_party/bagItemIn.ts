import { drinkFields, priceFields, setFields } from '#/rules/bag/entryFields';
import { movedKey, productKey } from '#/rules/bag/keys';
import type {
  BagItemPrice,
  IComboMealItem,
  IShoppingBagItem,
  OrderedDrink,
  TeaBagItem,
} from '#/rules/bag/records';
import { flag, listOf, mapOf, number, type Readings, recordOf, type Shape } from '#/utils/shape';

/** Nobody's drink lowers the total of the others. */
const cost: Shape<number> = (sent) => Math.max(0, number(sent) ?? 0);
const amounts = mapOf(number);
const bit: Shape<number> = (sent) => (flag(sent) ? 1 : 0);
const unsent = () => undefined;

const price: Readings<BagItemPrice> = {
  ...priceFields,
  originPrice: cost,
  materialPrice: cost,
  unIncludeTaxMaterialPrice: cost,
  takeSelfMaterialPrice: cost,
  feedMaterialPrice: [amounts],
};

const common = { ids: unsent, price, spell_users: unsent, uId: unsent };

const product: Readings<OrderedDrink> = {
  ...drinkFields,
  ...common,
  attributeIds: () => [],
  isPreMade: bit,
  hasBoxFee: bit,
  isNowMaking: bit,
  addOns: unsent,
};
const productIn = recordOf<IShoppingBagItem>(product, 'uniqueId', 'quantity');
const partIn = recordOf<IShoppingBagItem>({ ...product, quantity: () => 1 });

/** Made from the choice itself, because equal keys would merge it with another member's drinks. */
const ownKey = (item: IShoppingBagItem) =>
  movedKey(item.originUniqueId || item.uniqueId, productKey(item));

/** What can't be read becomes a product that no menu has, so that a set never lacks one unnoticed. */
const partsIn: Shape<IShoppingBagItem[]> = (sent) => {
  const parts = Array.isArray(sent) && sent.length ? sent : [{}];
  return listOf((entry) => {
    const part = partIn(entry) ?? partIn({});
    return part && { ...part, uniqueId: ownKey(part) };
  })(parts);
};

const comboIn = recordOf<IComboMealItem>(
  {
    ...setFields,
    ...common,
    items: partsIn,
    limit_days: unsent,
  },
  'uniqueId',
  'quantity',
);

/** Reads a drink or a set; undefined if it can't be ordered. */
export const bagItemIn: Shape<TeaBagItem> = (sent) => {
  const isSet = (sent as Partial<TeaBagItem> | null)?.type === 'IComboMealItem';
  if (isSet) return comboIn(sent);
  const item = productIn(sent);
  return item && { ...item, originUniqueId: ownKey(item) };
};
