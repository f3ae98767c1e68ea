import type { OrderButtonCode, OrderRecord } from '#/api/records/order';
import { delivery } from './lines';
import type { TeaPart } from './tea';
import type { TeaState } from './timeline';

/** How a shop hands its drinks over, if not by hand, and what it does besides. */
interface Counter {
  /** Finished drinks stand on a shelf that reads the customer's code, or lie in lockers. */
  place?: 'shelf' | 'lockers';
  /** Asks whoever was served how it was. */
  isCurious?: boolean;
  /** Its cups wear the sticker of the season. */
  isFestive?: boolean;
}

const counters: Record<number, Counter> = {
  3: { place: 'shelf', isCurious: true },
  4: { place: 'lockers', isFestive: true },
  13: { place: 'lockers', isCurious: true },
  14: { place: 'shelf', isFestive: true },
  61: { isFestive: true },
  101: { place: 'shelf' },
};

const counterOf = ({ form }: TeaPart) => counters[form.shop_id] ?? {};

/** Where paid drinks are collected; undefined when somebody hands them over. */
const placeOf = (part: TeaPart) =>
  part.form.is_takeaway === delivery ? undefined : counterOf(part).place;

/** They wait there for their customer. */
export const isInLocker = (part: TeaPart, state: TeaState) =>
  placeOf(part) === 'lockers' && state === 'WAIT_BUYER_CONFIRM_GOODS';

const beforePickup: TeaState[] = [
  'BUYER_PAY',
  'WAIT_SELLER_SEND_GOODS',
  'WAIT_BUYER_CONFIRM_GOODS',
];
const hasCode = (part: TeaPart, state: TeaState) =>
  placeOf(part) === 'shelf' && beforePickup.includes(state);

/** What the customer collects the drinks with. */
export function pickupButtons(part: TeaPart | undefined, state: TeaState): OrderButtonCode[] {
  if (!part) return [];
  // Whoever confirmed instead would leave them locked in.
  if (isInLocker(part, state)) return ['open_cabinet'];
  return [
    ...(hasCode(part, state) ? (['pickup_code'] as const) : []),
    ...(state === 'WAIT_BUYER_CONFIRM_GOODS' ? (['confirm'] as const) : []),
  ];
}

/** What the order's record says of it; `no` and `id` are the order's. */
export function counterFields(
  part: TeaPart,
  state: TeaState,
  { id, no }: { id: number; no: string },
  picture: (path: string) => string,
): Partial<OrderRecord> {
  const { isCurious, isFestive } = counterOf(part);
  return {
    gather_feedback: !!isCurious && state === 'TRADE_CLOSED' && !part.feedback,
    ...(hasCode(part, state) && { pickup_code_qrcode: picture(`qr/${no}`) }),
    ...(isInLocker(part, state) && {
      cupboard: {
        cupboard_no: `${'ABCD'[id % 4]}${String((id % 24) + 1).padStart(2, '0')}`,
        cupboard_code: String((id * 7919) % 1_000_000).padStart(6, '0'),
      },
    }),
    ...(isFestive && {
      christmasCupStickersIco: picture('season/icon'),
      christmasCupStickersBanner: picture('season/banner'),
      christmasCupStickersImage: picture('season/sticker'),
    }),
  };
}
