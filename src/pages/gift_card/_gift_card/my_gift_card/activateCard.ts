import { askModal, tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isLost } from '#/api/client';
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

/** Activates a card. Returns the reason if it failed. */
async function problemOf(cardNo: string): Promise<Problem | 'login' | undefined> {
  const { code } = await postGiftCardActive(cardNo);
  if (code === 0) return undefined;
  if (asksForLogin(code)) return 'login';
  if (!isLost(code)) {
    return refusals[Number(code) as keyof typeof refusals] ?? 'activateFailed';
  }
  // The card may be active although the response was lost.
  const cards = await lookForOwnCards();
  if (!cards) return 'activateUnheard';
  const isActive = cards.usable.some((card) => card.cardNo === cardNo);
  return isActive ? undefined : 'activateFailed';
}

/** Activates a card after a confirmation, so that the customer can pay with it. */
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
  // After a refusal, the list may show an outdated state of the card.
  tellOfCards(problem ? undefined : 1);
}
