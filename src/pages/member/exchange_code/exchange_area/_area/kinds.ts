/** What a code can be exchanged for, and how the page looks then. */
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

/** A link may name any kind. */
export const exchangeKind = (type = ''): ExchangeCodeType =>
  Object.hasOwn(exchangeKinds, type) ? (type as ExchangeCodeType) : 'coupon';

/** Either page takes them. A photo's code comes as it was read, a pasted one with what stood around it. */
export const isMembershipCode = (code: string) => /^\s*(HY|ZV)/i.test(code);
