import type { Stores } from '#/store/registry';

/** What the parts of the checkout know of its page. */
export interface Checkout {
  readonly stores: Stores;
  /** The drinks are those of a group order. */
  readonly isParty: boolean;
  /** A time must be chosen: the shop makes nothing right now. */
  readonly isAppoint: boolean;
  /** The flash sale whose goods are bought; its only goods. */
  readonly seckillNo?: string;
  isInView(): boolean;
  /** Once the customer sees the page; never, if they close it. */
  comingIntoView(): Promise<void>;
  awaits(name: string, wanted?: unknown): () => boolean;
  /** Something else is wanted than what couldn't be paid: that holds nothing any more. */
  giveUpTried?(): Promise<unknown>;
  /** The order as it stands here was made before, and waits for its payment. */
  isMade?(): Promise<boolean>;
  /** Ends after so many milliseconds; never, once the page is closed. */
  rest(ms: number): Promise<void>;
}
