import { EventEmitter } from './events';

/**
 * Hands a result from one page to the page below it: the remark, the chosen coupon, area or address, the
 * end of a hosted card payment. It is apart from the app event bus: a name on one never reaches the other.
 */
const results = new EventEmitter();

export const on = <T>(name: string, handler: (value: T) => void) => results.on(name, handler);
export const emit = (name: string, value?: unknown) => results.trigger(name, value);
export const off = (name: string) => results.off(name);
