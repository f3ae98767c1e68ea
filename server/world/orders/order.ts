import type { TradeType } from '#/api/payment';
import type { OrderReward } from '#/api/records/order';
import type { Language } from '../../cdn/texts';
import type { Customer } from '../customers';
import type { Region } from '../menu/prices';
import type { MallPart } from './mallPart';
import type { TeaPart } from './tea';

/** One purchase: drinks, department store goods, or both. */
export interface Order {
  id: number;
  no: string;
  customer: Customer;
  /** Language in which the order was placed. */
  language: Language;
  createdAt: number;
  paidAt?: number;
  canceledAt?: number;
  isDeleted?: boolean;
  region: Region;
  tea?: TeaPart;
  mall?: MallPart;
  /** In hundredths, like all amounts below. */
  payment: number;
  /** Amounts paid from gift cards, from the wallet, and through a channel. */
  gift: number;
  cash: number;
  channel: number;
  /** The wallet's share of the payment, which still needs the password. */
  cashTrade?: { no: string; amount: number };
  tradeType?: TradeType;
  /** Wallet that customers in Japan have chosen, such as "paypay". */
  paymentSchema?: string;
  /** Points and levels that the order earned. */
  reward?: OrderReward;
}
