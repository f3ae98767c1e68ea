import { session } from '#/adapter/session';

/** Where the last order of a kind is stored. It belongs to its customer. */
export const lastOrderKey = (name: string) => `${name} ${session().customerId}`;
