import { getMyGiftCards } from '#/api/giftCard';
import type { MyGiftCard, MyGiftCardsResult } from '#/api/records/giftCard';
import { number, recordOf, text } from '#/utils/shape';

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

const card = recordOf<MyGiftCard>(
  {
    cardNo: '',
    cardName: '',
    cardAmount: text,
    cardImage: '',
    remainingAmount: text,
    newTab: false,
    state: 0,
    giftButton: false,
    description: '',
    label: '',
  },
  'cardNo',
);

const resultIn = recordOf<MyGiftCardsResult>({
  inActivePrepaidCardVoPrepaidCardPage: { records: [card], total: number },
  usedPrepaidCardVos: [card],
  usedUpPrepaidCardVos: [card],
  inActiveTab: false,
});

export function ownCardsIn(sent: unknown): OwnCards | undefined {
  const result = resultIn(sent);
  if (!result) return undefined;
  const { records: waiting = [], total } = result.inActivePrepaidCardVoPrepaidCardPage ?? {};
  return {
    usable: result.usedPrepaidCardVos ?? [],
    waiting,
    waitingCount: total ?? waiting.length,
    usedUp: result.usedUpPrepaidCardVos ?? [],
    hasNews: !!result.inActiveTab,
  };
}

/** The card was sent to a friend who hasn't accepted it yet. */
export const isOnItsWay = ({ state }: MyGiftCard) => state === 2;

export const askForOwnCards = () => getMyGiftCards({ page: 1, pageSize: 10 });

/** The customer's current cards, to find out whether a request with a lost response succeeded. */
export async function lookForOwnCards() {
  const { code, data } = await askForOwnCards();
  return code === 0 ? ownCardsIn(data) : undefined;
}
