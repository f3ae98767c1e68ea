import { act } from '@testing-library/react-native';
import type { UserInfo } from '#/api/records/member';
import { stores } from '#/store/registry';
import type { Customer } from '../../server/world/customers';
import { standIn } from './setup';

/** Logs an existing customer of the stand-in server in on this phone. */
export function signInAs(customer: Customer) {
  act(() => {
    stores.user.setToken(standIn().world.customers.logIn(customer));
    stores.user.setUser(customer.record);
  });
  return customer;
}

/** Adds a member to the stand-in server and logs them in on this phone. */
export const signIn = (known: Partial<UserInfo> = { phone: '13800000001' }) =>
  signInAs(standIn().world.customers.add(known));

/** Ends the session on the server without telling the phone. */
export function endSession() {
  standIn().world.customers.logOut(stores.user.getToken().token);
}

/** Logs in through the login page, so that the page below it continues. */
export function logInAgain(customer: Customer) {
  signInAs(customer);
  stores.user.loginHandleCallBack();
}

export function signOut() {
  act(() => stores.user.logOut());
}
