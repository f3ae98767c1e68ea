import { asksForLogin } from '#/api/client';
import type { User } from '#/store/user';

/**
 * Shows the login when an answer asks for it. Whoever logs in is known by little more than their name, so a form
 * waits for the rest, and for another tap. What needs no more than the login goes on by itself.
 */
export function askLogin(
  user: User,
  code: unknown,
  goOn: () => void = () => void user.refreshUser(),
) {
  if (!asksForLogin(code)) return;
  void user.updateGuest(true);
  void user.checkLoginPipeline({ isCheckApi: false, loginCallBack: goOn });
}

/**
 * The same where the customer has said yes to something already: after the login it goes on by itself, for them and
 * nobody else. Answers whether the login is asked for.
 */
export function askLoginAndGoOn(user: User, code: unknown, goOn: () => void) {
  const { customerId } = user;
  askLogin(user, code, async () => {
    const known = await user.refreshUser();
    if (known.code === 0 && user.customerId === customerId) goOn();
  });
  return asksForLogin(code);
}
