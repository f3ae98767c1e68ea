import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames } from '#/config/names';
import type { Redemption } from '#/rules/bag/offers';
import type { OrderedDrink } from '#/rules/bag/records';

/** Hands over the drinks of a past order to the menu, where they are ordered again. */
export class MenuProductCache {
  private static only?: MenuProductCache;

  static getInstance() {
    MenuProductCache.only ??= new MenuProductCache();
    return MenuProductCache.only;
  }

  private items: OrderedDrink[] | null = null;
  private address: DeliveryAddress | null = null;

  /** `address` is null if the order was picked up. */
  setOMOItems(items: OrderedDrink[] | null, address: DeliveryAddress | null) {
    this.items = items;
    this.address = address;
  }

  getOMOItems() {
    return { oneMoreOrderItems: this.items, oneMoreOrderAddress: this.address };
  }

  /** Keeps the address, which is only read together with items. */
  initialOMOItems() {
    this.items = null;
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
  events.trigger(eventNames.showSelectSpecEvent, productId, onSuccess, onError, payload);
}
