import type { UserInfo } from '#/api/records/member';
import { stores } from '#/store/registry';
import { standIn } from './setup';

/** A member of the stand-in server who is logged in on this phone. */
export function signIn(known: Partial<UserInfo> = { phone: '13800000001' }) {
  const { customers } = standIn().world;
  const customer = customers.add(known);
  stores.user.setToken(customers.logIn(customer));
  stores.user.setUser(customer.record);
  return customer;
}

export function signOut() {
  stores.user.logOut();
}
