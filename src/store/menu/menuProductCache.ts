import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import { AppConfig } from '#/config/appConfig';
import type { IShoppingBagItem } from '#/rules/bag/records';

/** Carries the drinks of a past order, which the customer wants again, to the menu. */
export class MenuProductCache {
  private static only?: MenuProductCache;

  static getInstance() {
    MenuProductCache.only ??= new MenuProductCache();
    return MenuProductCache.only;
  }

  private items: IShoppingBagItem[] | null = null;
  private address: DeliveryAddress | null = null;

  /** Without an address it was picked up. */
  setOMOItems(items: IShoppingBagItem[] | null, address: DeliveryAddress | null) {
    this.items = items;
    this.address = address;
  }

  getOMOItems() {
    return { oneMoreOrderItems: this.items, oneMoreOrderAddress: this.address };
  }

  /** The address stays: it is read only along with items. */
  initialOMOItems() {
    this.items = null;
  }
}

/** A product of the menu at the price of a redemption. */
export interface RedemptionPayload {
  redemption_no: string;
  /** Factor of the price, "0.8". */
  redemption_discount_value: string;
  category_name: string;
  category_id: number;
}

export interface SheetRequest {
  productId: number | string;
  /** The menu has opened the sheet, or has no such product. */
  onSuccess?: () => void;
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

/** Asks the menu in view for the sheet of a product. */
export function showSelectSpecificationView(request: SheetRequest) {
  const { productId, onSuccess, onError, payload } = request;
  const { events } = AppEvents.getInstance();
  events.trigger(AppConfig.eventNames.showSelectSpecEvent, productId, onSuccess, onError, payload);
}
