import { askModal, tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isBusy } from '#/api/client';
import { postGiftCardActive } from '#/api/giftCard';
import { lookForOwnCards } from '#/components/giftCard/ownCards';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';

const refusals = {
  7002008: 'vopp_card_activate_full',
  7004001: 'vopp_card_activate_not_now',
} as const;

type Problem =
  | (typeof refusals)[keyof typeof refusals]
  | 'vopp_card_activate_failed'
  | 'vopp_card_activate_unheard';

/** Why it can't be paid with; nothing if it can. */
async function problemOf(cardNo: string): Promise<Problem | 'login' | undefined> {
  const { code } = await postGiftCardActive(cardNo);
  if (code === 0) return undefined;
  if (asksForLogin(code)) return 'login';
  if (!isBusy(code)) {
    return refusals[Number(code) as keyof typeof refusals] ?? 'vopp_card_activate_failed';
  }
  // The server may have done its part, and its answer was lost.
  const cards = await lookForOwnCards();
  if (!cards) return 'vopp_card_activate_unheard';
  const isActive = cards.usable.some((card) => card.cardNo === cardNo);
  return isActive ? undefined : 'vopp_card_activate_failed';
}

/** The customer keeps a card for themselves: once they are sure, they can pay with it. */
export async function activateCard(cardNo: string) {
  const texts = LangStore.getLang('', 'vopp');
  const isSure = await askModal({
    title: texts.vopp_card_activate_ask,
    content: texts.vopp_card_activate_means,
    confirmText: texts.vopp_card_activate_yes,
  });
  if (isSure) await activate(cardNo);
}

async function activate(cardNo: string): Promise<void> {
  const texts = LangStore.getLang('', 'vopp');
  const problem = await waiting(texts.vopp_card_activating, problemOf(cardNo));
  if (problem === 'login') return logInAndGoOn(stores.user, () => activate(cardNo));
  if (problem) tell(texts[problem], 2500);
  // Refused, the card may stand otherwise than the list says.
  tellOfCards(problem ? undefined : 1);
}
