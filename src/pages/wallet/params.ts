declare module '#/config/routes' {
  interface RouteParams {
    '/pages/wallet/card_recharge/index': {
      /** "settlement" if the customer came from the checkout. */
      fromPage?: string;
    };
    '/pages/wallet/recharge_result/index': { fromPage?: string };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    refreshCash: [];
  }
}

export {};
