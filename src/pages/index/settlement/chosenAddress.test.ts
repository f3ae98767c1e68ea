import { runInAction } from 'mobx';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import SettlementPage from './index';

const { shoppingBagStore: store } = stores;

test('changes in the address book apply to the chosen address', async () => {
  const customer = signIn();
  const address = standIn().world.addresses.add(customer, aroundTheCorner(customer));
  runInAction(() => {
    store.shop = { id: 1 };
    store.takeoutAddress = address;
    store.departmentAddress = address;
  });
  const page = new SettlementPage({});
  const { tea } = page;
  store.followAddresses([{ ...address, phone: '13900000009' }]);
  tea.componentDidShow();
  expect([tea.mode, tea.zolveaAddress?.phone]).toEqual(['take_out', '13900000009']);
  store.forgetAddress(address.id);
  tea.componentDidShow();
  expect([tea.mode, tea.zolveaAddress, page.mall.mallAddress]).toEqual(['store', null, null]);
  page.dispose();
  await settled();
});
