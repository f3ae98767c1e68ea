/**
 * Result of a card payment: 0 closed, 1 successful, 2 failed, 3 unknown. The 0 also follows the others,
 * when the page closes.
 */
type CardPaymentEnd = 0 | 1 | 2 | 3;

interface NewCard {
  /** Currency of the order that the card is to pay. Default: that of the current shop. */
  currency?: string;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/card/index': NewCard;
    '/pages/card/first_data/index': NewCard;
    '/pages/card/all_pay/index': { ticket?: string };
    '/pages/card/first_data/pay/index': { ticket?: string };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    ALL_PAY: [end: CardPaymentEnd];
    FIRST_DATA: [end: CardPaymentEnd];
  }
}

export {};
