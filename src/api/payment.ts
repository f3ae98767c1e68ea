import { type ApiResponse, apiPath, httpDel, httpGet, httpPost } from './client';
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

export const fetchWireCardSign = (body: CardSignRequest) =>
  httpPost<CardSign>(`${wireCard}/signature`, body);
export const fetchCreditCards = (owner: { userId: number | string; currency: string }) =>
  httpGet<SavedCard[]>(apiPath(`${wireCard}/card/:userId/:currency`, owner));
export const deleteCreditCard = (card: { cardId: number | string }) =>
  httpDel<null>(apiPath(`${wireCard}/card/:cardId`, card));

export const fetchFirstDataPaySign = (body: FirstDataSignRequest) =>
  httpPost<FirstDataSign>(`${firstData}/signature`, body);
export const getFirstDataCardList = (currency: string) =>
  httpGet<SavedCard[]>(apiPath(`${firstData}/card/:currency`, { currency }));
export const deleteFirstDataCard = (cardId: number | string) =>
  httpDel<null>(apiPath(`${firstData}/card/:cardId`, { cardId }));

/** Its record stands beside the usual fields. */
export const fetchAllPaySign = (query: AllPaySignQuery) =>
  httpGet(`${service}/vip/order/payment`, query) as Promise<ApiResponse & { result?: AllPaySign }>;
