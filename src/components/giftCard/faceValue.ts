import { money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import { inYuan } from '#/lang/phrases';

const whole = (amount: Amount | undefined) => Math.trunc(Number.parseFloat(String(amount)));

/** The price of a card without cents: "￥100". Use `money` for its balance. */
export const faceValue = (amount?: Amount) => money(whole(amount), 'CNY');

/** Name and price of a card: "许个愿 100元", "Make a wish 100 yuan". */
export const nameAndValue = (name = '', amount?: Amount) =>
  `${name} ${inYuan(whole(amount))}`.trim();
