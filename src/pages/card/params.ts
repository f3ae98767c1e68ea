/** How a hosted card payment ended: 0 closed, 1 done, 2 failed. The 0 also follows the other two. */
type CardPaymentEnd = 0 | 1 | 2;

declare module '#/config/routes' {
  interface RouteParams {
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
