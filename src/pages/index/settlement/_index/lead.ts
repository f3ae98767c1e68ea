import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { unlockPartyOrder } from '#/api/party';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { Lead, Prompt } from '#/rules/checkout/constants';
import type { Checkout } from './context';
import type { PickupTimes } from './PickupTimes';

type Times = Pick<PickupTimes, 'getOrderPeriodTime'>;

/** Opens the page where a problem can be solved. Group orders are changed on the previous page. */
export function follow(lead: Lead, { isParty, stores }: Checkout, times: Times) {
  const { takeoutAddress } = stores.shoppingBagStore;
  const shops = takeoutAddress ? routes.chooseTakeawayStore : routes.chooseShop;
  const partyId = isParty ? stores.user.partyOrder?.uniqueId : undefined;
  switch (lead) {
    case 'menu':
      return isParty ? Navigator.back() : Navigator.tab(routes.menu);
    case 'chooseShop':
      // A locked group order keeps its shop.
      if (partyId) void unlockPartyOrder({ unique_id: partyId });
      return Navigator.redirect(url(shops, { partyId }));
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
