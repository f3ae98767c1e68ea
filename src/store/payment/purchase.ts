import type { ApiResponse } from '#/api/client';
import type { Amount } from '#/api/records/order';
import type { PrepayEntry } from '#/api/records/payment';
import type { Currency } from '#/utils/money';
import type { PaymentMethodItem } from './methods';
import type { LookUp } from './standing';

/** What is bought, how it can be looked up, and what happens when it is paid. */
export interface Purchase {
  /** The number of its order. */
  orderNo: string;
  orderId?: number | string;
  price: { amount: Amount; currency: Currency };
  lookUp: LookUp;
  /** False: the customer has gone elsewhere before anybody asked them for money, and nobody does any more. */
  isWanted?: () => boolean;
  /** Says where customers will see it who have paid without our hearing of it. */
  unknown: string | undefined;
  /** Says that they have changed their mind; without it, nothing does. */
  cancelled?: string;
  /** Their balance may have paid all of it. */
  onPaid: (isByBalance: boolean) => unknown;
  /** What comes next is told by the server, once it has the money. */
  waitsForMoney?: boolean;
  /** It was left unpaid before: the server says what is still to be paid, and in which ways. */
  isLeft?: boolean;
  /** How the server is asked for what the channels need, if not as usual. */
  shares?: () => Promise<ApiResponse<PrepayEntry[] | undefined>>;
}

/** How the customer wants to pay. */
export interface Choice {
  method: PaymentMethodItem;
  /** Their balance pays what it can. */
  selectWallet?: boolean;
  hasWallet?: boolean;
  /** As customers read it. */
  balanceName?: string;
}
