import PartyRoomPage from '#/pages/index/party/party';
import { phone } from '#/platform/phone';
import type { TeaBagItem } from '#/rules/bag/records';
import { stores } from '#/store/registry';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import { signIn } from './customer';
import { bagAt } from './menuBag';
import { noteOpened } from './opened';
import { showPage } from './render';
import { standIn } from './setup';
import { pass } from './steps';

/*
 * Shared by tests of the page of a group order, its room. `enter` opens it.
 */

const { shoppingBagStore: bags } = stores;

/** Path of the requests about group orders. */
export const service = '/api/service-order/vip/spell';
export const blossom = 1002;
export const toast = 1201;

/** Addresses that were opened from the page. */
export let opened: string[];
export let page: PartyRoomPage;
/** Number of the group order. */
export let no: string;
export let me: Customer;
export let friend: Customer;
/** Drinks that somebody can choose. */
export let drinks: TeaBagItem[];
let address_id: number | undefined;

beforeEach(async () => {
  phone.reset();
  opened = noteOpened();
  me = signIn();
  friend = standIn().world.customers.add({ name: 'Mia', phone: '13800000002' });
  await bagAt(1, { [blossom]: 1, [toast]: 2 });
  drinks = [...bags.shoppingBagList];
  address_id = undefined;
});
afterEach(() => {
  page.componentWillUnmount();
  page.dispose();
  jest.restoreAllMocks();
});

export const parties = () => standIn().world.parties;
export const asked = (path = '/api/') =>
  standIn().switches.calls.filter((call) => call.path.startsWith(path)).length;
export const fail = (path: string) => standIn().switches.answer({ path, none: true });
/** Waits until the room has looked for changes again, which it does every two seconds. */
export const nextCheck = () => pass(2100);

export const milkTea = () => drinks.find(({ name }) => name === '樱花草莓奶茶') as TeaBagItem;

export const choose = (customer: Customer, products: TeaBagItem[]) =>
  parties().choose(customer, no, { isChoosing: false, products: JSON.stringify(products) });

/** The drinks of a member as the server stores them. */
export const drinksOf = (customer: Customer): TeaBagItem[] => {
  const party = parties().of(customer, no);
  return JSON.parse(parties().memberOf(party, customer)?.products || '[]');
};

/** The next group order will be delivered to this master. Returns the id of the address. */
export function letDeliver(master: Customer) {
  address_id = standIn().world.addresses.add(master, aroundTheCorner(master)).id;
  return address_id;
}

export async function openRoom() {
  page = new PartyRoomPage({ no });
  await showPage(page, 'zh-CN');
  await pass(1000);
}

export async function enter(master: Customer, ...members: Customer[]) {
  ({ uniqueId: no } = parties().start(master, { shop_id: 1, address_id }));
  for (const member of members) parties().join(member, no);
  await openRoom();
}
