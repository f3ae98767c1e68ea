import { routes } from '#/config/routes';
import { splitAddress, url } from '#/framework/address';
import { currentPages, showPages, started } from '#/framework/stack';
import { initialLink } from '#/platform/links';
import { openLogin } from '#/store/openLogin';
import { stores } from '#/store/registry';

const page = (address: string, key = address) => ({ ...splitAddress(address), key });

/**
 * The phone may have closed the app while its customer was reading the code for their login in another
 * one. Leads them back to the page that asks for it, unless they have opened something else.
 */
export async function resumeLeftLogin() {
  const login = await openLogin.resume();
  if (!login) return;
  const link = await initialLink();
  await stores.user.restored;
  await started;
  const pages = currentPages();
  const isAtHome = `/${pages.at(-1)?.path}` === routes.home;
  if (link || !isAtHome || stores.user.isMember) return openLogin.forget();
  const { type, value, mode, zone } = login.params;
  await showPages([
    ...pages,
    page(url(routes.loginPhone, { type, value, mode, zone })),
    page(url(routes.verCode, login.params), login.page),
  ]);
}
