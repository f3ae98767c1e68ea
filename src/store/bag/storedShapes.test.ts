import { combo, drink, goods } from '#/testing/goods';
import { storedGoods, storedTea } from './storedShapes';

const { price, ...rest } = drink();
const { originPrice } = price;
const none = { discountPrice: -1, redemptionDiscountPrice: -1, materialPrice: 0 };

test('drinks and sets stay in the bag if an earlier version has left out prices that don’t apply', () => {
  const stored = { ...rest, price: { originPrice, discountPrice: '-1', unIncludeTaxPrice: null } };
  const read = { ...rest, price: { originPrice, ...none } };
  const set = combo({ items: [] });
  expect(storedTea([stored, { ...set, items: [stored] }])).toMatchObject([
    read,
    { ...set, items: [read] },
  ]);
});

test('entries that only tell what to order get the rest from the app; those that don’t are dropped', () => {
  const { type, uniqueId, originUniqueId, quantity, productId, skuId } = drink();
  const choice = { specificationIds: ['1:2'], materialIds: [] };
  const old = { type, uniqueId, originUniqueId, quantity, productId, skuId, ...choice };
  const stored = { ...old, price: { originPrice } };
  const kept = {
    ...stored,
    attributeIds: [],
    materialIdNames: [],
    supportTakeaway: true,
    name: '',
  };
  const set = combo();
  const sets = [
    { ...set, items: [stored] },
    { ...set, items: [stored, { ...old, specificationIds: undefined }] },
  ];
  const unclear = [old, { ...stored, quantity: 0 }, { ...stored, materialIds: null }, null];
  expect(storedTea([stored, ...unclear, ...sets])).toMatchObject([kept, { items: [kept] }]);

  const { memberPrice, barcode, itemNo, ...cup } = goods();
  expect(storedGoods([cup, { ...cup, salePrice: null }])).toEqual([
    { ...cup, memberPrice: 0, barcode: '', itemNo: '' },
  ]);
});
