import type {
  GiftCardProduct,
  GivableGiftCard,
  ReceiveGiftResult,
  SenderCodeResult,
} from '#/api/records/giftCard';

/** A card that the customer is giving to a friend. */
export interface GivenCard extends GivableGiftCard {
  isForm?: 'purchaseSucc';
  words?: string;
  /** The code of the gift, once it is created. */
  sealed?: SenderCodeResult;
  /** The gift was created on an earlier visit, so the friend may already have its link. */
  isAgain?: boolean;
}

/** Initial state of the list of the customer's cards. */
interface MyCards {
  /** "1" shows the message that a card was added. */
  exchange?: string;
  /** "1" shows the message that a gift was received. */
  acceptSuccess?: string;
  /** "1" opens the inactive cards. */
  acceptTab?: string;
}

interface GiftCardsRefreshPayload {
  /** 1: activated, 2: bought for later, 3: added, 4: given away, 6: the same with `pageFrom` "1". */
  toastType?: number;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/gift_card/index': MyCards & {
      /** "1" opens the customer's own cards. */
      tab?: string;
    };
    '/pages/gift_card/my_gift_card/index': MyCards;
    '/pages/gift_card/theme_detail/index': {
      themeId?: string;
      themeName?: string;
      shopId?: string;
    };
    '/pages/gift_card/purchase_detail/purchase_detail': {
      /** Id of the card on sale. */
      id?: string;
    };
    /** Takes either the number of the order or of the card. */
    '/pages/gift_card/card_detail/index': {
      orderNo?: string;
      cardNo?: string;
      /** Set if the card was bought in the shop. */
      from?: string;
      /** "1" right after the payment. */
      isTradeSucc?: string;
    };
    '/pages/gift_card/card_payment_detail/index': { tradeNo?: string };
    '/pages/gift_card/received_card_detail/index': { id?: string };
    '/pages/gift_card/transform_card_detail/index': { id?: string };
    '/pages/gift_card/card_consume_record/index': { cardNo?: string };
    '/pages/gift_card/accept_gift_card/index': { codeKey?: string };
    '/pages/gift_card/send_gift_card/index': {
      /** "1" if the customer returns to their own cards at the end. */
      pageFrom?: string;
      /** "hostAgain" if the gift was sent before and nobody took it. */
      pageName?: string;
    };
    '/pages/gift_card/exchange_gift_card/index': {
      /** Page below: "myGiftCard" or "myIndex". */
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
    /** Cards of the theme to open. */
    giftCardsDetails?: GiftCardProduct[] | null;
    /** The card to buy or to give away. */
    giftCardDetail?: (GiftCardProduct & { shopId: number }) | GivenCard | null;
    acceptSuccData?: ReceiveGiftResult | null;
  }
}
