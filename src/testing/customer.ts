import type { UserInfo } from '#/api/records/member';
import { stores } from '#/store/registry';
import type { Customer } from '../../server/world/customers';
import { standIn } from './setup';

/** This phone is theirs from now on. */
export function signInAs(customer: Customer) {
  stores.user.setToken(standIn().world.customers.logIn(customer));
  stores.user.setUser(customer.record);
  return customer;
}

/** A new member of the stand-in server, who is logged in on this phone. */
export const signIn = (known: Partial<UserInfo> = { phone: '13800000001' }) =>
  signInAs(standIn().world.customers.add(known));

/** The server knows this phone's session no longer; the phone hasn't heard of it. */
export function endSession() {
  standIn().world.customers.logOut(stores.user.getToken().token);
}

/** Through the login that a page has shown. */
export function logInAgain(customer: Customer) {
  signInAs(customer);
  stores.user.loginHandleCallBack();
}

export function signOut() {
  stores.user.logOut();
}
