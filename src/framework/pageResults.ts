import { EventEmitter } from './events';

/** What each result carries. A family adds those of its pages in its params.ts. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the families
export interface PageResults {}

/**
 * Hands a result from one page to the page below it: the remark, the chosen coupon, area or address, the
 * end of a hosted card payment. It is apart from the app event bus: a name on one never reaches the other.
 */
const results = new EventEmitter<PageResults>();

export const on: typeof results.on = (name, handler) => results.on(name, handler);
export const emit: typeof results.trigger = (name, ...value) => results.trigger(name, ...value);
export const off = (name: keyof PageResults) => results.off(name);
