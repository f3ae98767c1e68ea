import { asksForLogin } from '#/api/client';
import type { User } from '#/store/user';

function logIn(user: User, loginCallBack: () => void) {
  void user.updateGuest(true);
  void user.checkLoginPipeline({ isCheckApi: false, loginCallBack });
}

/**
 * Shows the login when a response asks for it, and then loads the customer's data. The action isn't
 * repeated: the customer has to tap again.
 */
export function askLogin(user: User, code: unknown) {
  if (asksForLogin(code)) logIn(user, () => void user.refreshUser());
}

/** Shows the login, then runs `goOn` if the same customer has logged in again. */
export function logInAndGoOn(user: User, goOn: () => unknown) {
  const { customerId } = user;
  logIn(user, async () => {
    // Without a response, it is unknown who has logged in.
    const { code } = await user.refreshUser();
    if (code === 0 && (!customerId || user.customerId === customerId)) goOn();
  });
}
