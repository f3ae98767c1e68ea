import { keyInView } from '#/framework/stack';
import type { User } from '#/store/user';
import { logInAndGoOn } from './askLogin';

/** Runs an action for members. If the session has expired, the customer logs in first. */
export async function asMember(user: User, act: () => unknown): Promise<void> {
  const place = keyInView();
  if (user.isMember) await act();
  // `act` may already have led the customer to another page.
  if (!user.isMember && keyInView() === place) logInAndGoOn(user, act);
}
