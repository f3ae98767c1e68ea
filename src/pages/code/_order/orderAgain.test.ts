import '../../../app/session';
import type { OrderRecord } from '../../../api/records/order';
import { routes } from '../../../config/routes';
import { feedbackState, hideToast } from '../../../framework/feedbackState';
import * as stack from '../../../framework/stack';
import { LangStore } from '../../../store/lang';
import { MenuProductCache } from '../../../store/menu/menuProductCache';
import { signIn } from '../../../testing/customer';
import { settled } from '../../../testing/setup';
import { OrderUtil } from './orderUtil';

const switchTab = jest.spyOn(stack, 'switchTab').mockResolvedValue(undefined);
const inView = jest.spyOn(stack, 'keyInView');
const order = (record: Partial<OrderRecord>) => record as OrderRecord;

beforeEach(async () => {
  await LangStore.setLang('en-US');
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  signIn();
});
afterEach(() => {
  hideToast();
  switchTab.mockClear();
  jest.useRealTimers();
});

test('drinks are ordered again, and who has had a set is told to choose it anew', async () => {
  const set_items = [{ set_name: 'Tea for two', quantity: 1, items: [] }];
  await OrderUtil.oneMoreOrder(order({ items: [{ quantity: 2, sku_id: 7 }], set_items }), null);
  expect(MenuProductCache.getInstance().getOMOItems().oneMoreOrderItems).toHaveLength(1);
  expect(feedbackState.shown?.title).toContain('Tea for two');
});

test.each([
  ['who has gone elsewhere stays there', true, []],
  ['who waits is led to the department store', false, [[routes.mallFusion]]],
])('goods again: %s', async (_, leaves, ways) => {
  inView.mockReturnValue('here');
  const again = OrderUtil.oneMoreOrder(null, order({ storeItems: [{ itemId: 'none' }] }));
  await settled();
  if (leaves) inView.mockReturnValue('elsewhere');
  await jest.advanceTimersByTimeAsync(4000);
  await again;
  expect(switchTab.mock.calls).toEqual(ways);
});
