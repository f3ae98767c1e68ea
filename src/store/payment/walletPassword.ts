import type { LookUp } from './standing';

/** What the password sheet displays about a payment by wallet. */
export interface WalletShare {
  /** Name of the balance, if gift cards pay along with the wallet. */
  name?: string;
  amount: string;
  /** What is left to pay afterwards, as a phrase. */
  rest: string;
  tradeNo: number | string;
  /** Id of the wallet's owner; by default, the one that the order server knows. */
  userId?: number | string;
  /** Checks the payment status, because another window may pay as well. */
  lookUp: LookUp;
}

/** "short": the balance is too low, and the customer has been told. */
export type ShareEnd = 'paid' | 'closed' | 'short';
type Ask = (share: WalletShare) => Promise<ShareEnd>;

let ask: Ask = async () => 'closed';

/** Registers the sheet that asks for the password. */
export const bindWalletPassword = (sheet: Ask) => {
  ask = sheet;
};

export const askWalletPassword: Ask = (share) => ask(share);
