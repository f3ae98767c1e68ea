import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { asksForLogin, isTurnedAway } from '#/api/client';
import { postSenderCodeCancel } from '#/api/giftCard';
import type { GivableGiftCard } from '#/api/records/giftCard';
import { isOnItsWay, lookForOwnCards } from '#/components/giftCard/ownCards';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import type { IEventName } from '#/config/analyticsEvents';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';
import type { GivenCard } from '../params';
import { letters } from './letters';

type Opener = RouteParams['/pages/gift_card/send_gift_card/index'];

/** Properties of a card in analytics events. */
export const cardFacts = ({ cardNo, cardName, cardAmount }: Partial<GivableGiftCard>) => ({
  cardNo_var: cardNo ?? '',
  cardName_var: cardName ?? '',
  cardAmount_var: cardAmount ?? '',
});

/** Opens the page where the customer gives a card to a friend. */
export function giveCard(
  card: GivenCard,
  opener: Opener = {},
  event?: (typeof IEventName)[keyof typeof IEventName],
) {
  if (!card.cardNo) return;
  RoutePassParams.getInstance().giftCardDetail = { ...card };
  Navigator.to(url(routes.sendGiftCard, opener));
  if (event) track(event, '', cardFacts(card));
}

/** Opens the gift of a card that is still waiting for the friend, to send it once more. */
export function sendAgain(card: GivableGiftCard, opener?: Opener) {
  const letter = letters.of(card.cardNo);
  giveCard({ ...card, ...letter, isAgain: !!letter?.sealed }, opener);
}

/** Text shown while a gift is being cancelled. */
export const withdrawing = () =>
  giftCardTexts.withdrawing || `${LangStore.getLang('', 'vopp').vopp_card_cancel_giving}...`;

/** Cancels a gift, unless the friend has already taken the card. */
export async function takeBack(cardNo: string) {
  const answer = await cancel(cardNo);
  if (answer.code === 0) void letters.forget(cardNo);
  return answer;
}

async function cancel(cardNo: string) {
  const answer = await postSenderCodeCancel(cardNo);
  const { code } = answer;
  if (code === 0 || asksForLogin(code) || isTurnedAway(code)) return answer;
  // The gift may already be cancelled: the response was lost, or another phone did it.
  const cards = await lookForOwnCards();
  const card = cards?.waiting.find((one) => one.cardNo === cardNo);
  return card && !isOnItsWay(card) ? { ...answer, code: 0 } : answer;
}

/** Cancels a gift after a confirmation. `onBack` runs if the customer has the card back. */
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
  // Lists are refreshed after a refusal, too: a friend may have taken the card.
  if (!isTurnedAway(code)) tellOfCards();
}
