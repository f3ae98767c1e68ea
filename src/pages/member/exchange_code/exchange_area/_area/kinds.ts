import { narrow } from '#/utils/digits';

/** Texts and pictures of the page for each kind of code. */
export const exchangeKinds = {
  coupon: {
    title: 'exchange_title_coupon',
    placeholder: 'exchange_placeholder_coupon',
    picture: 'icon_exchange_coupon_new',
    maybe: 'maybeCoupon',
  },
  member: {
    title: 'exchange_title_member',
    placeholder: 'exchange_placeholder_member',
    picture: 'icon_exchange_member',
    maybe: 'maybeMember',
  },
  giftCard: {
    title: 'exchange_title_gift_card',
    placeholder: 'exchange_placeholder_giftCard_card_no',
    picture: 'icon_exchange_gift_card',
    maybe: 'maybeGiftCard',
  },
} as const;

export type ExchangeCodeType = keyof typeof exchangeKinds;

/** The kind that an address names, or coupons if it is unknown. */
export const exchangeKind = (type = ''): ExchangeCodeType =>
  Object.hasOwn(exchangeKinds, type) ? (type as ExchangeCodeType) : 'coupon';

/** Membership codes are accepted on the coupon page, too. A pasted code may start with spaces. */
export const isMembershipCode = (code: string) => /^\s*(HY|ZV)/i.test(narrow(code));
