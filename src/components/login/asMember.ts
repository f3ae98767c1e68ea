import { keyInView } from '#/framework/stack';
import type { User } from '#/store/user';
import { askLogin } from './askLogin';

const needed = -1;

/**
 * Does what a member has tapped. If their session is over, or turns out to be, they log in, and it is done then: for
 * them, and for nobody else.
 */
export async function asMember(user: User, act: () => unknown): Promise<void> {
  const place = keyInView();
  if (user.loginStatus) await act();
  // Whoever has been led on needn't do it again.
  if (user.loginStatus || keyInView() !== place) return;
  const { customerId } = user;
  const goOn = async () => {
    await user.refreshUser();
    if (!customerId || user.customerId === customerId) await act();
  };
  askLogin(user, needed, () => void goOn());
}
