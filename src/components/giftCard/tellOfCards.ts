import { AppEvents } from '#/adapter/appEvents';
import { eventNames } from '#/config/names';

/** Pages that list the customer's cards ask for them anew. What the numbers mean stands with the event. */
export const tellOfCards = (toastType?: number) =>
  AppEvents.getInstance().events.trigger(eventNames.refreshMyGiftCards, { toastType });
