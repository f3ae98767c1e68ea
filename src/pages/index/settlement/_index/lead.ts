import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import type { Lead, Prompt } from '#/rules/checkout/constants';
import type { Checkout } from './context';
import type { PickupTimes } from './PickupTimes';

type Times = Pick<PickupTimes, 'getOrderPeriodTime'>;

/** Opens the page where a problem can be solved. Group orders are changed on the previous page. */
export function follow(lead: Lead, { isParty, stores }: Checkout, times: Times) {
  const { takeoutAddress } = stores.shoppingBagStore;
  const shops = takeoutAddress ? routes.chooseTakeawayStore : routes.chooseShop;
  switch (lead) {
    case 'menuTab':
      return Navigator.tab(routes.menu);
    case 'menu':
      return isParty ? Navigator.back() : Navigator.tab(routes.menu);
    case 'chooseShop':
      return Navigator.redirect(shops);
    case 'otherShop':
      return isParty ? Navigator.back() : Navigator.redirect(shops);
    case 'reloadPeriods':
      return void times.getOrderPeriodTime();
    case 'clearBag':
      if (isParty) return Navigator.back();
      stores.shoppingBagStore.clearShoppingBag();
      return Navigator.tab(routes.menu);
  }
}

/** Shows the question and opens the page for the answer. Returns whether it was "yes". */
export async function showPrompt(prompt: Prompt, checkout: Checkout, times: Times) {
  const isConfirmed = await askModal(prompt.modal);
  if (isConfirmed === undefined) return false;
  const lead = isConfirmed ? prompt.confirm : prompt.cancel;
  // An Android phone's alert stays open when another page opens.
  if (lead && checkout.isInView()) follow(lead, checkout, times);
  return isConfirmed;
}
