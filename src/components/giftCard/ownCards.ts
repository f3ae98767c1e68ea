import { getMyGiftCards } from '#/api/giftCard';
import type { MyGiftCard, MyGiftCardsResult } from '#/api/records/giftCard';
import { number, recordOf, text } from '#/utils/shape';

/** What the customer has, as their pages sort it. */
export interface OwnCards {
  /** They pay. */
  usable: MyGiftCard[];
  /** To be used or given: the first ten of them, and how many there are. */
  waiting: MyGiftCard[];
  waitingCount: number;
  usedUp: MyGiftCard[];
  /** Among those that wait there is one that the customer hasn't seen. */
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

/** A friend can take it. */
export const isOnItsWay = ({ state }: MyGiftCard) => state === 2;

export const askForOwnCards = () => getMyGiftCards({ page: 1, pageSize: 10 });

/** After an answer was lost: what the customer has now. Undefined: the server says nothing. */
export async function lookForOwnCards() {
  const { code, data } = await askForOwnCards();
  return code === 0 ? ownCardsIn(data) : undefined;
}
