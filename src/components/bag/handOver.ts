import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isLost } from '#/api/client';
import { goPartyAddGoods } from '#/api/party';
import type { PartyMember } from '#/api/records/party';
import { asMember } from '#/components/login/asMember';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';
import { awaitWebLogin } from './webLogin';

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** Undefined if the server sent no members, or if its response is late. */
    partyOrderDataChange: [members?: PartyMember[]];
  }
}

interface Options {
  needCode?: boolean;
}

/**
 * Adds the selection to the group order, and returns to its page unless the customer has left
 * meanwhile.
 */
export function handOverDrinks(stores: Stores, options: Options) {
  const menu = currentFrame();
  return asMember(stores.user, () => handOver(stores, options, menu));
}

async function handOver(
  { shoppingBagStore: bags, user }: Stores,
  { needCode }: Options,
  menu: ReturnType<typeof currentFrame>,
) {
  const no = user.partyOrder?.uniqueId ?? '';
  const products = JSON.stringify(bags.selectedPartyShoppingBagList);
  const { code, data, msg } = await waiting(
    LangStore.getLang('', 'party').common_loading,
    goPartyAddGoods({ unique_id: no, products }),
  );
  if (asksForLogin(code)) return;
  // A refusal doesn't tell whether an earlier attempt has succeeded.
  if (code === 0 || isLost(code)) bags.hasSentUnheard = code !== 0;
  const isWaiting = currentFrame() === menu;
  if (code !== 0) return refuse(code, msg, isWaiting);
  // A room that the customer sees meanwhile may know what the others have chosen since.
  const members = isWaiting ? data?.data : undefined;
  AppEvents.getInstance().events.trigger(eventNames.partyOrderDataChange, members);
  if (!isWaiting) return;
  bags.choosingFor = undefined;
  const room = url(routes.partyOrder, { no });
  if (!needCode) return Navigator.reset(room);
  awaitWebLogin(no);
  const page = { showLoading: 1, url: settings.webLogin, url_param: room };
  Navigator.reset(url(routes.webview, page));
}

function refuse(code: unknown, msg: string | undefined, isWaiting: boolean) {
  const texts = LangStore.getLang('', 'party');
  const menu = () => Navigator.tab(routes.menu);
  const over = { content: texts.party_join_error_tips_c, onConfirmPress: menu };
  const refusals: Record<number, Parameters<typeof UiFeedback.showModal>[0]> = {
    4014: { title: texts.party_join_error_tips_e, onConfirmPress: menu },
    4: over,
    4008: over,
    4013: { title: texts.party_join_error_tips_d, onConfirmPress: () => Navigator.back() },
  };
  const refusal = refusals[Number(code)];
  if (!refusal || !isWaiting) return tell(msg || texts.common_request_error);
  void UiFeedback.showModal({ showCancel: false, confirmText: texts.common_know, ...refusal });
}
