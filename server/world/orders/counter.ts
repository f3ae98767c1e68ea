import type { OrderButtonCode, OrderRecord } from '#/api/records/order';
import { delivery } from './lines';
import type { TeaPart } from './tea';
import type { TeaState } from './timeline';

/** What is special about a shop's counter. */
interface Counter {
  /** Where finished drinks wait: on a shelf that scans the customer's code, or in lockers. */
  place?: 'shelf' | 'lockers';
  asksForFeedback?: boolean;
  hasSeasonalStickers?: boolean;
}

const counters: Record<number, Counter> = {
  3: { place: 'shelf', asksForFeedback: true },
  4: { place: 'lockers', hasSeasonalStickers: true },
  13: { place: 'lockers', asksForFeedback: true },
  14: { place: 'shelf', hasSeasonalStickers: true },
  61: { hasSeasonalStickers: true },
  101: { place: 'shelf' },
};

const counterOf = ({ form }: TeaPart) => counters[form.shop_id] ?? {};

/** Undefined if the staff hand over the drinks, or a rider brings them. */
const placeOf = (part: TeaPart) =>
  part.form.is_takeaway === delivery ? undefined : counterOf(part).place;

export const isInLocker = (part: TeaPart, state: TeaState) =>
  placeOf(part) === 'lockers' && state === 'WAIT_BUYER_CONFIRM_GOODS';

const beforePickup: TeaState[] = [
  'BUYER_PAY',
  'WAIT_SELLER_SEND_GOODS',
  'WAIT_BUYER_CONFIRM_GOODS',
];
const hasCode = (part: TeaPart, state: TeaState) =>
  placeOf(part) === 'shelf' && beforePickup.includes(state);

/** Buttons for collecting the drinks. */
export function pickupButtons(part: TeaPart | undefined, state: TeaState): OrderButtonCode[] {
  if (!part) return [];
  // Confirming receipt instead would leave the drinks locked in.
  if (isInLocker(part, state)) return ['open_cabinet'];
  return [
    ...(hasCode(part, state) ? (['pickup_code'] as const) : []),
    ...(state === 'WAIT_BUYER_CONFIRM_GOODS' ? (['confirm'] as const) : []),
  ];
}

/** Fields of the order's record that depend on the shop's counter. */
export function counterFields(
  part: TeaPart,
  state: TeaState,
  { id, no }: { id: number; no: string },
  picture: (path: string) => string,
): Partial<OrderRecord> {
  const { asksForFeedback, hasSeasonalStickers } = counterOf(part);
  return {
    gather_feedback: !!asksForFeedback && state === 'TRADE_CLOSED' && !part.feedback,
    ...(hasCode(part, state) && { pickup_code_qrcode: picture(`qr/${no}`) }),
    ...(isInLocker(part, state) && {
      cupboard: {
        cupboard_no: `${'ABCD'[id % 4]}${String((id % 24) + 1).padStart(2, '0')}`,
        cupboard_code: String((id * 7919) % 1_000_000).padStart(6, '0'),
      },
    }),
    ...(hasSeasonalStickers && {
      christmasCupStickersIco: picture('season/icon'),
      christmasCupStickersBanner: picture('season/banner'),
      christmasCupStickersImage: picture('season/sticker'),
    }),
  };
}
