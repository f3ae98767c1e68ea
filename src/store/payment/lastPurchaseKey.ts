import { session } from '#/adapter/session';

/** Kinds of purchases outside the bag. The app follows the last one of each when it starts (`followInterrupted.ts`). */
export type PurchaseKind = 'openCardOrder' | 'openRecharge' | 'openMembership' | 'openWonOrder';

/** Where the last order of a kind is stored. It belongs to its customer. */
export const lastPurchaseKey = (name: string) => `${name} ${session().customerId}`;
