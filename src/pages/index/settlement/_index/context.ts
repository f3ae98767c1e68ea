import type { Stores } from '#/store/registry';

/**
 * What the goods and the ways to pay need of the order. It is made from them, so they never import it, and the
 * page connects them.
 */
interface OrderBeingMade {
  /** Cancels an order whose payment failed, which may still hold coupons or a balance. */
  cancelUnpaid(): Promise<unknown>;
  /** Takes over this same order if it was already made, and waits for its payment. Returns whether it was. */
  takesOver(): Promise<boolean>;
  /** The customer has chosen how to pay, so that choices for earlier orders count no more. */
  choosesAnew(): void;
  /** Resolves when the page is visible and nothing is being ordered or paid there. */
  tapEnded(): Promise<void>;
}

/** What the checkout page provides to its parts. */
export interface Checkout extends OrderBeingMade {
  readonly stores: Stores;
  readonly isParty: boolean;
  /** The customer has to choose a time, because the shop makes nothing right now. */
  readonly isAppoint: boolean;
  /** Number of the flash sale, if the checkout is for one. */
  readonly seckillNo?: string;
  isInView(): boolean;
  /** Resolves when the page is visible. Never resolves if the customer closes it. */
  comingIntoView(): Promise<void>;
  awaits(name: string, wanted?: unknown): () => boolean;
  /** Checks the drinks against the menu again, whose limits have changed. */
  renewPrices(): Promise<unknown>;
  /** Resolves after the milliseconds. Never resolves if the page has been closed. */
  rest(ms: number): Promise<void>;
}
