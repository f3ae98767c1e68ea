import { httpPost } from './client';
import type { GiftCardExchangeReply } from './records/giftCard';

export const postExchangeGiftCard = (card: { cardNo: string; password: string }) =>
  httpPost<GiftCardExchangeReply>('/memberApi/service-member/vip/prepaid-card/exchange', card);

/** The member has seen what was new there. */
export const postCancelRedPoint = (triggerType: 'GIFT-CARD' | 'INACTIVE-TAB') =>
  httpPost<null>('/memberApi/service-member/vip/event/trigger', { triggerType });
