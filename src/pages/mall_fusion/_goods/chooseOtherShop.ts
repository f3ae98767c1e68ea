import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { switchTab } from '#/framework/stack';

/** With the customer's shop nothing of the department store is sold. */
export async function chooseOtherShop() {
  await switchTab(routes.menu);
  Navigator.to(routes.chooseShop);
}
