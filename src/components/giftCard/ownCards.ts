import { readAs } from '#/api/client';
import { getMyGiftCards } from '#/api/giftCard';
import type { MyGiftCard } from '#/api/records/giftCard';

/** The customer's gift cards, as their pages group them. */
export interface OwnCards {
  /** Activated cards with a balance. */
  usable: MyGiftCard[];
  /** Cards not yet activated, which can also be given away. The server sends the first ten. */
  waiting: MyGiftCard[];
  waitingCount: number;
  usedUp: MyGiftCard[];
  /** Among the waiting cards is one that the customer hasn't seen. */
  hasNews: boolean;
}

/** The card was sent to a friend who hasn't accepted it yet. */
export const isOnItsWay = ({ state }: MyGiftCard) => state === 2;

export const askForOwnCards = () =>
  getMyGiftCards({ page: 1, pageSize: 10 }).then(
    readAs((cards): OwnCards => {
      const { records: waiting, total } = cards.inActivePrepaidCardVoPrepaidCardPage;
      return {
        usable: cards.usedPrepaidCardVos,
        waiting,
        waitingCount: total ?? waiting.length,
        usedUp: cards.usedUpPrepaidCardVos,
        hasNews: cards.inActiveTab,
      };
    }),
  );

/** The customer's current cards, to find out whether a request with a lost response succeeded. */
export async function lookForOwnCards() {
  const { code, data } = await askForOwnCards();
  return code === 0 ? data : undefined;
}
