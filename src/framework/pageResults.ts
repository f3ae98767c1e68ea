import { EventEmitter } from './events';
import { currentPages } from './stack';

/** What each result carries. A family adds those of its pages in its params.ts. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the families
export interface PageResults {}

/**
 * Hands a result from one page to the page below it: the remark, the chosen coupon, area or address, the
 * end of a hosted card payment. It is apart from the app event bus: a name on one never reaches the other.
 */
const results = new EventEmitter<PageResults>();

export const on: typeof results.on = (name, handler) => results.on(name, handler);

/** Results that nobody has heard, each with the keys of the pages that were open then. */
const unheard = new Map<keyof PageResults, { values: unknown[]; pages: string[] }>();

export function emit<Name extends keyof PageResults>(name: Name, ...values: PageResults[Name]) {
  unheard.delete(name);
  if (results.trigger(name, ...values)) return;
  unheard.set(name, { values, pages: currentPages().map(({ key }) => key) });
}

/** After a reload the page that asked is made anew only when the customer gets there: its result waits for it. */
export function takeUnheard<Name extends keyof PageResults>(name: Name, page: string) {
  const result = unheard.get(name);
  if (!result?.pages.includes(page)) return undefined;
  unheard.delete(name);
  return result.values as PageResults[Name];
}

export const off = (name: keyof PageResults) => results.off(name);
