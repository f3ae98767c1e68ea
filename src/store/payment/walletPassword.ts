import type { LookUp } from './standing';

/** What the wallet pays of something, as customers read it. */
export interface WalletShare {
  /** What pays, where more than the wallet does. */
  name?: string;
  amount: string;
  /** What is left to pay then, in words. */
  rest: string;
  tradeNo: number | string;
  /** Whose wallet it is; unless it is told, the orders' own server says under which id it knows the customer. */
  userId?: number | string;
  /** How what is being paid stands: another window may pay it, too. */
  lookUp: LookUp;
}

/** "short": the balance doesn't suffice, and the customer knows. */
export type WalletAnswer = 'paid' | 'closed' | 'short';
type Ask = (share: WalletShare) => Promise<WalletAnswer>;

let ask: Ask = async () => 'closed';

/** The app draws the sheet that takes the password. */
export const bindWalletPassword = (sheet: Ask) => {
  ask = sheet;
};

export const askWalletPassword: Ask = (share) => ask(share);
