import type { Amount } from '#/api/records/order';
import { inYuan } from '#/lang/phrases';
import { money } from '#/utils/money';

const whole = (amount: Amount | undefined) => Math.trunc(Number.parseFloat(String(amount)));

/** What a card is sold as, without cents: "￥100". What is on it is written by `money`, as the server sent it. */
export const faceValue = (amount?: Amount) => money(whole(amount), 'CNY');

/** "许个愿 100元", "Make a wish ￥100" */
export const nameAndValue = (name = '', amount?: Amount) =>
  `${name} ${inYuan(whole(amount))}`.trim();
