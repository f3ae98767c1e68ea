import { recordOf, text } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import type {
  GiftCardBalanceRecordsResult,
  GiftCardExchangeReply,
  GiftCardMenu,
  GiftCardPurchaseDetail,
  GiftCardPurchaseRecord,
  GiftLinkDetail,
  MyGiftCardsResult,
  ReceivedGiftDetail,
  ReceivedGiftRecord,
  ReceiveGiftResult,
  SenderCodeResult,
  SentGiftDetail,
  SentGiftRecord,
} from './records/giftCard';
import type { PageOf } from './records/page';

const member = '/memberApi/service-member/vip';
const records = `${member}/prepaid-card-record`;
const cards = `${member}/prepaid-card`;

const giftIn = recordOf<GiftLinkDetail>({
  cardNo: '',
  cardName: '',
  cardAmount: text,
  cardPic: '',
  cardStatus: 0,
  isSender: false,
  isReceiver: false,
  remark: '',
  senderName: '',
  senderIcon: '',
  receiverName: '',
  receiverIcon: '',
  showTab: false,
});

/** Unlike `PageQuery`, this service calls the page number `page`. */
interface ListQuery {
  page: number;
  size?: number;
}

/** Gift cards on sale. */
export const getGiftCards = () => httpGet<GiftCardMenu>('/api/service-portal/vip/member-mall/menu');

// The customer's cards

export const getMyGiftCards = ({ page = 0, pageSize = 0 } = {}) =>
  httpGet<MyGiftCardsResult>(`${records}/my-card`, { page, size: pageSize || 10 });

export const getPurchaseHistory = (query: ListQuery) =>
  httpGet<PageOf<GiftCardPurchaseRecord>>(`${records}/card-purchased-list`, query);

/** Finds a purchase by the number of its card or of its order. */
export const getGiftCardOrderDetail = ({
  cardNo,
  orderNo,
}: {
  cardNo?: string;
  orderNo?: string;
}) =>
  httpGet<GiftCardPurchaseDetail>(`${records}/card_purchased-detail`, {
    ...(cardNo && { cardNo }),
    ...(orderNo && { orderNo }),
  });

/** `accountNo` is the card number. */
export const getGiftCardConsumeRecord = (query: ListQuery & { accountNo: string }) =>
  httpGet<GiftCardBalanceRecordsResult>(`${records}/account-change-record`, query);

export const postGiftCardActive = (cardNo: string) =>
  httpPost(apiPath(`${cards}/active?cardNo=:cardNo`, { cardNo }));

/** Code 0 and true: printed cards can be added now. */
export const getExchangeStatus = () => httpGet<boolean>(`${cards}/exchange/state`);

export const postExchangeGiftCard = (card: { cardNo: string; password: string }) =>
  httpPost<GiftCardExchangeReply>(`${cards}/exchange`, card);

/** Removes the red dot of a section that the member has seen. */
export const postCancelRedPoint = (triggerType: 'GIFT-CARD' | 'INACTIVE-TAB') =>
  httpPost(`${member}/event/trigger`, { triggerType });

// Gifts between friends

export const getReceivedListInfo = (query: ListQuery) =>
  httpGet<PageOf<ReceivedGiftRecord>>(`${cards}/receive-record/list`, query);
export const getReceiveRecordDetail = (id: number | string) =>
  httpGet<ReceivedGiftDetail>(`${cards}/receive-record/detail`, { id });

export const sendRecordListInfo = (query: ListQuery) =>
  httpGet<PageOf<SentGiftRecord>>(`${cards}/sender-record/list`, query);
export const getSenderRecordDetail = (id: number | string) =>
  httpGet<SentGiftDetail>(`${cards}/sender-record/detail`, { id });

/** From this call on, a friend who has the link can take the card. */
export const getSenderCode = (gift: { cardNo: string; remark: string }) =>
  httpPost(`${cards}/sender-code`, gift).then(
    readAs(recordOf<SenderCodeResult>({ tradeNo: '', linkImgUrl: '' }, 'tradeNo')),
  );

/** Code 0: the card belongs to the sender again. */
export const postSenderCodeCancel = (cardNo: string) =>
  httpPost(`${cards}/sender-code/cancel`, { cardNo });

export const requestSenderCodeDetail = (code: string) =>
  httpGet(`${cards}/sender-code/detail`, { code }).then(readAs(giftIn));

export const requestReceiveGiftCard = (code: string) =>
  httpPost(apiPath(`${cards}/receive?code=:code`, { code })).then(
    readAs(
      recordOf<ReceiveGiftResult>({ cardName: '', cardAmount: text, cardPic: '', active: true }),
    ),
  );
