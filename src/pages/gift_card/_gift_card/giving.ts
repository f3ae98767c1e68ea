import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { asksForLogin, isBusy } from '#/api/client';
import { postSenderCodeCancel } from '#/api/giftCard';
import type { GivableGiftCard } from '#/api/records/giftCard';
import { isOnItsWay, lookForOwnCards } from '#/components/giftCard/ownCards';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import type { IEventName } from '#/config/analyticsEvents';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';

/** Where the card is kept for a reload, with what is written to it. */
export const letterToFriend = 'letterToFriend';

type Opener = RouteParams['/pages/gift_card/send_gift_card/index'];

/** As reports tell of a card. */
export const cardFacts = ({ cardNo, cardName, cardAmount }: Partial<GivableGiftCard>) => ({
  cardNo_var: cardNo ?? '',
  cardName_var: cardName ?? '',
  cardAmount_var: cardAmount ?? '',
});

/** Opens the page on which a card is given to a friend. */
export function giveCard(
  card: GivableGiftCard & { isForm?: 'purchaseSucc' },
  opener: Opener = {},
  event?: (typeof IEventName)[keyof typeof IEventName],
) {
  if (!card.cardNo) return;
  RoutePassParams.getInstance().giftCardDetail = card;
  // A reload may come before that page does.
  tabMemory.write(letterToFriend, { card });
  Navigator.to(url(routes.sendGiftCard, opener));
  if (event) track(event, '', cardFacts(card));
}

/** While the gift is taken back. */
export const withdrawing = () =>
  giftCardTexts.withdrawing || `${LangStore.getLang('', 'vopp').vopp_card_cancel_giving}...`;

/** The card is the sender's again, unless a friend was faster. */
export async function takeBack(cardNo: string) {
  const answer = await postSenderCodeCancel(cardNo);
  if (!isBusy(answer.code)) return answer;
  // It may be, though no answer came.
  const cards = await lookForOwnCards();
  const card = cards?.waiting.find((one) => one.cardNo === cardNo);
  return card && !isOnItsWay(card) ? { ...answer, code: 0 } : answer;
}

/** Takes a gift back, if the customer is sure and no friend was faster. `onBack`: the card is theirs again. */
export async function withdrawGift(card: GivableGiftCard, onBack = () => {}) {
  const isSure = await askModal({
    title: giftCardTexts.withdrawAsk,
    content: giftCardTexts.withdrawMeans,
    confirmText: giftCardTexts.withdrawYes,
    cancelText: giftCardTexts.withdrawNo,
  });
  if (isSure) await withdraw(card, onBack);
}

async function withdraw(card: GivableGiftCard, onBack: () => void): Promise<void> {
  const texts = LangStore.getLang('', 'vopp');
  const { code, msg } = await waiting(withdrawing(), takeBack(card.cardNo));
  if (asksForLogin(code)) return logInAndGoOn(stores.user, () => withdraw(card, onBack));
  const isBack = code === 0;
  tell(isBack ? texts.vopp_card_cancel_success : msg || texts.vopp_card_cancel_fail, 2000);
  if (isBack) onBack();
  // Refused: a friend has taken it meanwhile, and the list doesn't know yet.
  tellOfCards();
}
