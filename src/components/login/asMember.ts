import { keyInView } from '#/framework/stack';
import type { User } from '#/store/user';
import { logInAndGoOn } from './askLogin';

/** Does what a member has tapped. If their session is over, or turns out to be, they log in first. */
export async function asMember(user: User, act: () => unknown): Promise<void> {
  const place = keyInView();
  if (user.isMember) await act();
  // Whoever has been led on needn't do it again.
  if (!user.isMember && keyInView() === place) logInAndGoOn(user, act);
}
