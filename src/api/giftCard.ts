import { flag } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import {
  addedCardIn,
  balanceRecordsIn,
  giftCardMenuIn,
  giftLinkIn,
  myGiftCardsIn,
  purchaseIn,
  purchasesIn,
  receivedGiftIn,
  receivedGiftsIn,
  senderCodeIn,
  sentGiftIn,
  sentGiftsIn,
  takenCardIn,
} from './records/giftCard';

const member = '/memberApi/service-member/vip';
const records = `${member}/prepaid-card-record`;
const cards = `${member}/prepaid-card`;

/** Unlike `PageQuery`, this service calls the page number `page`. */
interface ListQuery {
  page: number;
  size?: number;
}

/** Gift cards on sale. */
export const getGiftCards = () =>
  httpGet('/api/service-portal/vip/member-mall/menu').then(readAs(giftCardMenuIn));

// The customer's cards

export const getMyGiftCards = ({ page = 0, pageSize = 0 } = {}) =>
  httpGet(`${records}/my-card`, { page, size: pageSize || 10 }).then(readAs(myGiftCardsIn));

export const getPurchaseHistory = (query: ListQuery) =>
  httpGet(`${records}/card-purchased-list`, query).then(readAs(purchasesIn));

/** Finds a purchase by the number of its card or of its order. */
export const getGiftCardOrderDetail = ({
  cardNo,
  orderNo,
}: {
  cardNo?: string;
  orderNo?: string;
}) =>
  httpGet(`${records}/card_purchased-detail`, {
    ...(cardNo && { cardNo }),
    ...(orderNo && { orderNo }),
  }).then(readAs(purchaseIn));

/** `accountNo` is the card number. */
export const getGiftCardConsumeRecord = (query: ListQuery & { accountNo: string }) =>
  httpGet(`${records}/account-change-record`, query).then(readAs(balanceRecordsIn));

export const postGiftCardActive = (cardNo: string) =>
  httpPost(apiPath(`${cards}/active?cardNo=:cardNo`, { cardNo }));

/** True: printed cards can be added now. */
export const getExchangeStatus = () =>
  httpGet(`${cards}/exchange/state`).then(readAs((sent) => flag(sent) ?? false));

export const postExchangeGiftCard = (card: { cardNo: string; password: string }) =>
  httpPost(`${cards}/exchange`, card).then(readAs(addedCardIn));

/** Removes the red dot of a section that the member has seen. */
export const postCancelRedPoint = (triggerType: 'GIFT-CARD' | 'INACTIVE-TAB') =>
  httpPost(`${member}/event/trigger`, { triggerType });

// Gifts between friends

export const getReceivedListInfo = (query: ListQuery) =>
  httpGet(`${cards}/receive-record/list`, query).then(readAs(receivedGiftsIn));
export const getReceiveRecordDetail = (id: number | string) =>
  httpGet(`${cards}/receive-record/detail`, { id }).then(readAs(receivedGiftIn));

export const sendRecordListInfo = (query: ListQuery) =>
  httpGet(`${cards}/sender-record/list`, query).then(readAs(sentGiftsIn));
export const getSenderRecordDetail = (id: number | string) =>
  httpGet(`${cards}/sender-record/detail`, { id }).then(readAs(sentGiftIn));

/** From this call on, a friend who has the link can take the card. */
export const getSenderCode = (gift: { cardNo: string; remark: string }) =>
  httpPost(`${cards}/sender-code`, gift).then(readAs(senderCodeIn));

/** Code 0: the card belongs to the sender again. */
export const postSenderCodeCancel = (cardNo: string) =>
  httpPost(`${cards}/sender-code/cancel`, { cardNo });

export const requestSenderCodeDetail = (code: string) =>
  httpGet(`${cards}/sender-code/detail`, { code }).then(readAs(giftLinkIn));

export const requestReceiveGiftCard = (code: string) =>
  httpPost(apiPath(`${cards}/receive?code=:code`, { code })).then(readAs(takenCardIn));
