import { Navigator } from '../../../../adapter/navigate';
import { routes } from '../../../../config/routes';
import type { Lead, Prompt } from '../_utils/constants';
import { askModal } from '../_utils/feedback';
import type { Checkout } from './context';

type Times = { getOrderPeriodTime: () => Promise<void> };

function follow(lead: Lead | undefined, { isParty, stores }: Checkout, times: Times) {
  switch (lead) {
    case 'menuTab':
      return Navigator.tab(routes.menu);
    case 'chooseShop':
      return Navigator.redirect(routes.chooseShop);
    case 'reloadPeriods':
      return void times.getOrderPeriodTime();
    case 'otherShop':
      return isParty ? Navigator.back() : Navigator.redirect(routes.chooseShop);
    case 'clearBag':
      if (!isParty) stores.shoppingBagStore.clearShoppingBag();
      return isParty ? Navigator.back() : Navigator.tab(routes.menu);
    case 'menu':
      return isParty ? Navigator.back() : Navigator.tab(routes.menu);
  }
}

/** Shows it, and goes where the customer's answer leads. Answers whether they said yes. */
export async function showPrompt(prompt: Prompt, checkout: Checkout, times: Times) {
  const isConfirmed = await askModal(prompt.modal);
  follow(isConfirmed ? prompt.confirm : prompt.cancel, checkout, times);
  return isConfirmed;
}
