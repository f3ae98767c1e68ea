import { AppEvents } from '#/adapter/appEvents';
import { eventNames } from '#/config/names';

/** Makes pages that list the customer's cards reload. `GiftCardsRefreshPayload` explains the numbers. */
export const tellOfCards = (toastType?: number) =>
  AppEvents.getInstance().events.trigger(eventNames.refreshMyGiftCards, { toastType });
