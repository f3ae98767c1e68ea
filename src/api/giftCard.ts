import { httpPost } from './client';
import type { GiftCardExchangeReply } from './records/giftCard';

export const postExchangeGiftCard = (card: { cardNo: string; password: string }) =>
  httpPost<GiftCardExchangeReply>('/memberApi/service-member/vip/prepaid-card/exchange', card);
