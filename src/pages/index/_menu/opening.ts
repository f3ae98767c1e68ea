import { type ApiResponse, asksForLogin } from '#/api/client';
import type { ShopRecord } from '#/api/records/shop';
import { isDown } from '#/kit/reason';
import type { Stores } from '#/store/registry';
import type { MenuWishes } from './MenuWishes';
import type { ShopTips } from './ShopTips';

/** Functions and stores of the page that loads a shop. */
export interface Host {
  stores: Stores;
  isParty: boolean;
  wishes: MenuWishes;
  tips: ShopTips;
  isInView: () => boolean;
  hideLoading: () => void;
  awaits: (name: string, wanted?: unknown) => () => boolean;
  after: (ms: number, run: () => void) => void;
  /** Called when the menu is ready for what links and other pages have asked for. */
  onMenu: () => void;
}

/** A shop on its way into view. */
export interface Opening {
  shopId: number;
  /** Null if the customer doesn't get there. */
  shop: Promise<ShopRecord | null>;
  /** Whether the customer still wants this shop in this language. */
  isWanted: () => boolean;
}

/** Stands for errors that the app can't explain. */
export const anyFailure: ApiResponse = { code: 500000 };

/** Errors that every page shows in the same way. Unexpected data isn't one: other shops may be fine. */
export const isObstacle = (answer: ApiResponse) => isDown(answer) || asksForLogin(answer.code);

/**
 * Returns a function that tells whether a response still counts: the latest one, or an earlier one that has
 * succeeded.
 */
export function counting(host: Host, name: string, isWanted: () => boolean) {
  const isLatest = host.awaits(name);
  return ({ code }: ApiResponse) => isWanted() && (code === 0 || isLatest());
}
