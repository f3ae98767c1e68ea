import { type ApiResponse, isLost } from '#/api/client';
import { postExchangeGiftCard } from '#/api/giftCard';
import type { GiftCardExchangeReply } from '#/api/records/giftCard';
import { narrow } from '#/utils/digits';
import { lookForOwnCards } from './ownCards';

/** Messages for the server's error codes when a printed card is added. */
const refusals = {
  7002005: 'vopp_card_exchange_failed_tip2',
  7002006: 'vopp_card_exchange_failed_tip3',
  7002007: 'vopp_card_exchange_failed_tip4',
  7002008: 'vopp_card_exchange_failed_tip5',
  7002011: 'vopp_card_exchange_failed_tip6',
} as const;

export const printedCardProblem = (code: unknown) =>
  refusals[Number(code) as keyof typeof refusals] ?? 'vopp_card_exchange_failed_tip1';

/** Adds a printed card to the customer's account. */
export async function addPrintedCard(typed: {
  cardNo: string;
  password: string;
}): Promise<ApiResponse<GiftCardExchangeReply>> {
  const printed = { cardNo: narrow(typed.cardNo), password: narrow(typed.password) };
  const answer = await postExchangeGiftCard(printed);
  if (!isLost(answer.code)) return answer;
  // The request may have succeeded although its response was lost.
  const cards = await lookForOwnCards();
  const card = cards?.usable.find(({ cardNo }) => cardNo === printed.cardNo.toUpperCase());
  if (!card) return answer;
  const { cardName, cardAmount, cardImage: imagePath } = card;
  return { ...answer, code: 0, data: { cardName, cardAmount, imagePath } };
}
