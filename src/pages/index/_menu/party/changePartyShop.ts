import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';

/** Lets the master choose another shop for the group order. Other members are told who can. */
export function changePartyShop({ user }: Pick<Stores, 'user'>) {
  const { isMaster, addressId, uniqueId: partyId } = user.partyOrder ?? {};
  if (!isMaster) return tell(LangStore.getLang(user.lang, 'party').party_switch_shop_tips);
  Navigator.to(url(addressId ? routes.chooseTakeawayStore : routes.chooseShop, { partyId }));
}
