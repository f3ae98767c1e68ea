import { runInAction } from 'mobx';
import { combo } from '#/testing/goods';
import { clearOrdered } from './clearOrdered';
import { openOrder } from './openOrder';
import { stores } from './registry';

test('ordered sets use up the customer’s limit, so that others keep their price', async () => {
  const bag = stores.shoppingBagStore.bagOf();
  const set = combo({ shopId: 0, userLeftCount: 2, dealPrice: 19.9 });
  for (let unit = 1; unit <= 3; unit += 1) {
    bag.select(set.uniqueId);
    stores.shoppingBagStore.changeComboMealItem(set.uniqueId, 1, set);
  }
  runInAction(() => {
    bag.isChecked = true;
  });
  const ordered = bag.selected.map(({ uniqueId, quantity }) => ({ uniqueId, quantity }));
  const made = { kind: 'a', isParty: false, isFromBag: true, wish: '' } as const;
  await openOrder.keep({ ...made, orderId: '1', orderNo: 'M1', ordered });
  await clearOrdered('M1');
  expect(bag.list).toMatchObject([{ quantity: 1, price: { discountPrice: -1 } }]);
  expect(bag.isChecked).toBe(false);
});
