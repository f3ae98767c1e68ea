import { combo, drink } from '#/testing/goods';
import { storedTea } from './storedShapes';

test('drinks and sets stay in the bag if an earlier version has left out prices that don’t apply', () => {
  const { price, ...rest } = drink();
  const { originPrice } = price;
  const none = { discountPrice: -1, redemptionDiscountPrice: -1, materialPrice: 0 };
  const stored = { ...rest, price: { originPrice, discountPrice: '-1', unIncludeTaxPrice: null } };
  const read = { ...rest, price: { originPrice, ...none } };
  const set = combo({ items: [] });
  expect(storedTea([stored, { ...set, items: [stored] }])).toMatchObject([
    read,
    { ...set, items: [read] },
  ]);
});
