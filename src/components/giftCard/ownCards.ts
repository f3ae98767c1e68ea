import { getMyGiftCards } from '#/api/giftCard';
import type { MyGiftCard, MyGiftCardsResult } from '#/api/records/giftCard';
import { fieldsOf, like, listOf, number, type Shape, text } from '#/utils/shape';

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

const flag = like<boolean>(false);
const amount: Shape<string | number> = (sent) => text(sent) ?? number(sent);

const fields = fieldsOf<MyGiftCard>({
  cardNo: text,
  cardName: text,
  cardAmount: amount,
  cardImage: text,
  imagePath: text,
  description: text,
  label: text,
  remainingAmount: (sent) => amount(sent)?.toString(),
  newTab: flag,
  state: number,
  giftButton: flag,
});

const cardsIn = listOf<MyGiftCard>((sent) => {
  const card = fields(sent);
  return card?.cardNo ? card : undefined;
});

export function ownCardsIn(sent: unknown): OwnCards | undefined {
  const result = like<MyGiftCardsResult>({})(sent);
  if (!result) return undefined;
  const { records, total } = result.inActivePrepaidCardVoPrepaidCardPage ?? {};
  const waiting = cardsIn(records) ?? [];
  return {
    usable: cardsIn(result.usedPrepaidCardVos) ?? [],
    waiting,
    waitingCount: number(total) ?? waiting.length,
    usedUp: cardsIn(result.usedUpPrepaidCardVos) ?? [],
    hasNews: result.inActiveTab === true,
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
