import type { Amount } from '#/api/records/order';
import { money } from '#/utils/money';

/** What a card is sold as, without cents: "￥100". What is on it is written by `money`. */
export const faceValue = (amount: Amount) => money(Math.trunc(Number(amount)), 'CNY');
