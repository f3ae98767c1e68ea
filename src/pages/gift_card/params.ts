import type { GiftCardProduct, GivableGiftCard, ReceiveGiftResult } from '#/api/records/giftCard';

/** What the list of the customer's cards does first. */
interface MyCards {
  /** "1": says that a card was added. */
  exchange?: string;
  /** "1": says that a gift was taken. */
  acceptSuccess?: string;
  /** "1": shows the cards that aren't active yet. */
  acceptTab?: string;
}

interface GiftCardsRefreshPayload {
  /** 1: one was activated, 2: one was bought to be given later, 3: one was added, 4 and 6: one was given. */
  toastType?: number;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/gift_card/index': MyCards & {
      /** "1": the customer's own cards. */
      tab?: string;
    };
    '/pages/gift_card/my_gift_card/index': MyCards;
    '/pages/gift_card/theme_detail/index': {
      themeId?: string;
      themeName?: string;
      shopId?: string;
    };
    '/pages/gift_card/purchase_detail/purchase_detail': {
      /** Of the card on sale. */
      id?: string;
    };
    /** By the order that bought the card, or by the card. */
    '/pages/gift_card/card_detail/index': {
      orderNo?: string;
      cardNo?: string;
      /** The page where it was bought. */
      from?: string;
      /** "1": it was paid just now. */
      isTradeSucc?: string;
    };
    '/pages/gift_card/card_payment_detail/index': { tradeNo?: string };
    '/pages/gift_card/received_card_detail/index': { id?: string };
    '/pages/gift_card/transform_card_detail/index': { id?: string };
    '/pages/gift_card/card_consume_record/index': { cardNo?: string };
    '/pages/gift_card/accept_gift_card/index': { codeKey?: string };
    '/pages/gift_card/send_gift_card/index': {
      /** "1": the customer's cards are told at the end. */
      pageFrom?: string;
      /** "hostAgain": a gift that nobody took is given again. */
      pageName?: string;
    };
    '/pages/gift_card/exchange_gift_card/index': {
      /** "myGiftCard" or "myIndex". */
      from?: string;
    };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** The customer's cards have changed. */
    refreshMyGiftCards: [change: GiftCardsRefreshPayload];
  }
}

declare module '#/adapter/routePassParams' {
  interface RoutePassParams {
    /** The cards of one theme. */
    giftCardsDetails?: GiftCardProduct[] | null;
    /** The card to buy, or the card to give. */
    giftCardDetail?:
      | (GiftCardProduct & { shopId: number })
      | (GivableGiftCard & { isForm?: 'purchaseSucc' })
      | null;
    acceptSuccData?: ReceiveGiftResult | null;
  }
}
