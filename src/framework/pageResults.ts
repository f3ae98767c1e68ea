import { EventEmitter } from './events';
import { currentPages } from './stack';

/** The values of each result. Each family of pages adds its own in its params.ts. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the families
export interface PageResults {}

/**
 * Results that a page hands to a page below it, such as a chosen coupon or address. They are
 * separate from the app's event bus, so both may use the same names.
 */
const results = new EventEmitter<PageResults>();

export const on: typeof results.on = (name, handler) => results.on(name, handler);

/** Results that had no listener, each with the keys of the pages that were open then. */
const pending = new Map<keyof PageResults, { values: unknown[]; pages: string[] }>();

export function emit<Name extends keyof PageResults>(name: Name, ...values: PageResults[Name]) {
  pending.delete(name);
  if (results.trigger(name, ...values)) return;
  pending.set(name, { values, pages: currentPages().map(({ key }) => key) });
}

/**
 * Returns a result that was emitted before the page with this key was mounted. After a reload, the
 * pages below the current one are only mounted when the customer goes back to them.
 */
export function takePending<Name extends keyof PageResults>(name: Name, page: string) {
  const result = pending.get(name);
  if (!result?.pages.includes(page)) return undefined;
  pending.delete(name);
  return result.values as PageResults[Name];
}

export const off = (name: keyof PageResults) => results.off(name);
