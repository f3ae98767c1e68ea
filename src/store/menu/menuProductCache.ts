import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames } from '#/config/names';
import type { Redemption } from '#/rules/bag/offers';
import type { OrderedDrink } from '#/rules/bag/records';

/** Where the customer wants to order next, and what. */
export interface Wish {
  /** Missing once the customer is there. */
  place?: {
    /** Missing if the nearest shop is meant, or the best one for the address. */
    shopId?: number;
    /** Delivery address; null for pickup. */
    address: DeliveryAddress | null;
  };
  /** Drinks of a past order, which wait for the menu of that place. */
  drinks?: OrderedDrink[];
  /** The scanned code that has led there. */
  code?: { shopId?: string; qrcodeId?: string; tips?: string };
}

/**
 * Holds the customer's latest choice of a place until the menu has fulfilled it. Each choice replaces the
 * last one as a whole. Group orders have a place of their own, and don't read it.
 */
export class MenuProductCache {
  private static only?: MenuProductCache;

  static getInstance() {
    MenuProductCache.only ??= new MenuProductCache();
    return MenuProductCache.only;
  }

  /** A request belongs to the wish that it was made for. Its response counts only while that is here. */
  wish: Wish = {};

  /** Without a wish, the customer stays where they are. */
  want(wish: Wish = {}) {
    this.wish = wish;
  }

  /** Orders the drinks of a past order again. `address` is null if the order was picked up. */
  setOMOItems(items: OrderedDrink[], address: DeliveryAddress | null) {
    const shopId = items[0]?.shopId;
    if (address) this.want({ drinks: items, place: { address } });
    else this.want({ drinks: items, place: shopId ? { shopId, address } : undefined });
  }
}

export interface RedemptionPayload extends Redemption {
  category_name: string;
  category_id: number;
}

export interface SheetRequest {
  productId: number | string;
  onSuccess?: () => void;
  /** Called if the menu has no such product. */
  onError?: () => void;
  payload?: RedemptionPayload;
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    showSelectSpecEvent: [
      productId: number | string,
      onSuccess?: () => void,
      onError?: () => void,
      payload?: RedemptionPayload,
    ];
  }
}

/** Asks the visible menu to open the sheet of a product. */
export function showSelectSpecificationView(request: SheetRequest) {
  const { productId, onSuccess, onError, payload } = request;
  const { events } = AppEvents.getInstance();
  let isAnswered = false;
  const answer = (then?: () => void) => () => {
    isAnswered = true;
    then?.();
  };
  const answers = [answer(onSuccess), answer(onError)] as const;
  events.trigger(eventNames.showSelectSpecEvent, productId, ...answers, payload);
  // A menu without products has no list that could answer.
  if (!isAnswered) onError?.();
}
