import { asksForLogin } from '#/api/client';
import type { User } from '#/store/user';

function logIn(user: User, loginCallBack: () => void) {
  void user.updateGuest(true);
  void user.checkLoginPipeline({ isCheckApi: false, loginCallBack });
}

/**
 * Shows the login when an answer asks for it. Whoever logs in is known by little more than their name, so a form
 * waits for the rest, and for another tap.
 */
export function askLogin(user: User, code: unknown) {
  if (asksForLogin(code)) logIn(user, () => void user.refreshUser());
}

/** The session was over when somebody wanted something: they log in, and it is done. For anybody else it isn't. */
export function logInAndGoOn(user: User, goOn: () => unknown) {
  const { customerId } = user;
  logIn(user, async () => {
    // Without an answer nobody knows who has logged in.
    const { code } = await user.refreshUser();
    if (code === 0 && (!customerId || user.customerId === customerId)) goOn();
  });
}
