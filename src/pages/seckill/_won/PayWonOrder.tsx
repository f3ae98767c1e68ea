import type { ReactNode } from 'react';
import { Navigator } from '#/adapter/navigate';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { payWonOrder } from './payWonOrder';
import type { WonOrder } from './wonOrder';

interface Props {
  order: WonOrder;
  /** How what was bought is opened: in place of the page, unless it is said otherwise. */
  open?: (address: string) => void;
  /** However it ended: the order may stand otherwise now. */
  onEnd: () => void;
  /** The button; it opens the ways to pay. */
  children: (choose: () => void) => ReactNode;
}

/** Whoever chooses a way to pay pays by it. */
export const PayWonOrder = ({ order, open = Navigator.redirect, onEnd, children }: Props) => (
  <PaymentWay
    isAlipayPayment
    ableSingleWay
    onSelect={(method) => void payWonOrder(order, method, open).then(onEnd)}
  >
    {children}
  </PaymentWay>
);
