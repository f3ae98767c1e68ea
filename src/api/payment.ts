import { listFrom, recordOf } from '#/utils/shape';
import { type ApiResponse, apiPath, httpDel, httpGet, httpPost, readAs } from './client';
import type {
  AllPaySign,
  AllPaySignQuery,
  CardSign,
  CardSignRequest,
  FirstDataSign,
  FirstDataSignRequest,
  SavedCard,
} from './records/card';

const service = '/api/service-order';
const wireCard = `${service}/payment/creditcard`;
const firstData = `${service}/vip/creditcard/firstdata`;

const cardsIn = readAs(
  listFrom(
    recordOf<SavedCard>(
      { cardId: '', maskedAccountNumber: '', cardType: '', tokenId: '' },
      'cardId',
    ),
  ),
);

export const fetchWireCardSign = (body: CardSignRequest) =>
  httpPost<CardSign>(`${wireCard}/signature`, body);
export const fetchCreditCards = (owner: { userId: number | string; currency: string }) =>
  httpGet(apiPath(`${wireCard}/card/:userId/:currency`, owner)).then(cardsIn);
export const deleteCreditCard = (card: { cardId: string }) =>
  httpDel(apiPath(`${wireCard}/card/:cardId`, card));

export const fetchFirstDataPaySign = (body: FirstDataSignRequest) =>
  httpPost<FirstDataSign>(`${firstData}/signature`, body);
export const getFirstDataCardList = (currency: string) =>
  httpGet(apiPath(`${firstData}/card/:currency`, { currency })).then(cardsIn);
export const deleteFirstDataCard = (cardId: string) =>
  httpDel(apiPath(`${firstData}/card/:cardId`, { cardId }));

/** The response has its data in `result`. */
export const fetchAllPaySign = (query: AllPaySignQuery) =>
  httpGet(`${service}/vip/order/payment`, query) as Promise<ApiResponse & { result?: AllPaySign }>;
