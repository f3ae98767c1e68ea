import { askModal, tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isBusy } from '#/api/client';
import { postGiftCardActive } from '#/api/giftCard';
import { lookForOwnCards } from '#/components/giftCard/ownCards';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';

const refusals = {
  7002008: 'activateFull',
  7004001: 'activateNotNow',
} as const;

type Problem = (typeof refusals)[keyof typeof refusals] | 'activateFailed' | 'activateUnheard';

/** Why it can't be paid with; nothing if it can. */
async function problemOf(cardNo: string): Promise<Problem | 'login' | undefined> {
  const { code } = await postGiftCardActive(cardNo);
  if (code === 0) return undefined;
  if (asksForLogin(code)) return 'login';
  if (!isBusy(code)) {
    return refusals[Number(code) as keyof typeof refusals] ?? 'activateFailed';
  }
  // The server may have done its part, and its answer was lost.
  const cards = await lookForOwnCards();
  if (!cards) return 'activateUnheard';
  const isActive = cards.usable.some((card) => card.cardNo === cardNo);
  return isActive ? undefined : 'activateFailed';
}

/** The customer keeps a card for themselves: once they are sure, they can pay with it. */
export async function activateCard(cardNo: string) {
  const isSure = await askModal({
    title: giftCardTexts.activateAsk,
    content: giftCardTexts.activateMeans,
    confirmText: giftCardTexts.activateYes,
  });
  if (isSure) await activate(cardNo);
}

async function activate(cardNo: string): Promise<void> {
  const problem = await waiting(giftCardTexts.activating, problemOf(cardNo));
  if (problem === 'login') return logInAndGoOn(stores.user, () => activate(cardNo));
  if (problem) tell(giftCardTexts[problem], 2500);
  // Refused, the card may stand otherwise than the list says.
  tellOfCards(problem ? undefined : 1);
}
