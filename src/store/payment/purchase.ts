import type { Currency } from '#/adapter/money';
import type { ApiResponse } from '#/api/client';
import type { Amount } from '#/api/records/order';
import type { PrepayEntry } from '#/api/records/payment';
import type { CurrentShop } from '../currentShop';
import type { PaymentMethodItem } from './methods';
import type { LookUp } from './standing';

export interface Purchase {
  orderNo: string;
  orderId?: number | string;
  price: { amount: Amount; currency: Currency };
  /** The order's shop, which card gateways ask for. Default: the current one. */
  shop?: CurrentShop;
  lookUp: LookUp;
  /**
   * Returns false once the customer has left, so that they aren't asked for money any more. By
   * default, that is when another page is in view than at the beginning of the payment.
   */
  isWanted?: () => boolean;
  /**
   * Runs when the customer stops waiting. They may have begun another payment then, so they are
   * only told of this one if it may have taken money.
   */
  onLeave?: () => void;
  /** Message for an unknown result. It says where the customer can check it later. */
  unknown: string | undefined;
  /** Message after the customer has cancelled; by default there is none. */
  cancelled?: string;
  /** Message if nothing has been paid; by default it says why. */
  failed?: string;
  /** `isByBalance`: the balance has paid everything. */
  onPaid: (isByBalance: boolean) => unknown;
  /**
   * Page of an order that ends after a while, also during the payment, which then buys nothing. The
   * customer reads there whom to ask for the money.
   */
  page?: string;
  /** Whether to wait until the server has the money, because the next page depends on it. */
  waitsForMoney?: boolean;
  /** Whether an unpaid order is resumed. The server then says what is left to pay, and how. */
  isLeft?: boolean;
  /** Requests the payment data, instead of the usual request for orders. */
  shares?: () => Promise<ApiResponse<PrepayEntry[] | undefined>>;
}

export interface PaymentChoice {
  method: PaymentMethodItem;
  /** Whether the balance pays as much as it can. */
  selectWallet?: boolean;
  hasWallet?: boolean;
  /** Name of the balance as displayed. */
  balanceName?: string;
}
