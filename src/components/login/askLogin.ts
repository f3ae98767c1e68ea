import { asksForLogin } from '#/api/client';
import type { User } from '#/store/user';

/**
 * Shows the login when an answer asks for it. Whoever logs in is known by little more than their name, so the form
 * waits for the rest, and for another tap.
 */
export function askLogin(user: User, code: unknown) {
  if (!asksForLogin(code)) return;
  void user.updateGuest(true);
  void user.checkLoginPipeline({
    isCheckApi: false,
    loginCallBack: () => void user.refreshUser(),
  });
}
