import { type Currency, money } from '#/adapter/money';
import { couponTexts } from '#/texts/coupon';
import { LangStore } from './langStore';

/** Says what coupons cost that end other offers: an amount, or 0 if they merely save nothing. */
export const couponExtraText = (extra: number, currency: Currency) =>
  extra
    ? LangStore.template(couponTexts.dearer, { amount: money(extra, currency) })
    : couponTexts.notCheaper;
