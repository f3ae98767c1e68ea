import { session } from '#/adapter/session';

/** Where the last order of a kind is stored. It belongs to its customer. */
export const lastPurchaseKey = (name: string) => `${name} ${session().customerId}`;
