import type { PrepayEntry } from '#/api/records/payment';
import type { Customer } from './customers';
import { cents } from './orders/lines';
import type { Subjects } from './world';

export interface Bill {
  orderNo: string;
  /** Decimal number in the currency of the order. */
  amount: number | string;
  /** Number of the currency, as in shop records. */
  currency: number;
}

type Channel = 'APP' | 'ALIPAY' | 'IPAY' | 'ELEPAY';

interface Order extends Bill {
  payType: Channel;
  /** Wallet for IPAY and ELEPAY, as in prepay requests: "wechatpay", "alipay", "paypay". */
  schema?: string;
}

/** An attempt to pay an order, as recorded by the payment channel. */
export interface Trade extends Bill {
  reference: string;
  state: 'open' | 'paid' | 'failed' | 'closed';
  /** Part of the amount that the channel has refunded. */
  returned?: number;
  /** Called after the payment. Gets the card number if the customer typed one. */
  onPaid?: (cardNumber?: string) => void;
}

/** Data for each channel's SDK. The channel identifies the payment only by the reference in it. */
function payload(reference: string, { payType, amount, schema }: Order, now: number): PrepayEntry {
  switch (payType) {
    case 'APP':
      return {
        payType,
        preCreateData: {
          partnerId: '1000000001',
          prepayId: reference,
          nonceStr: crypto.randomUUID().replaceAll('-', ''),
          timeStamp: String(Math.floor(now / 1000)),
          packageValue: 'prepay',
          sign: crypto.randomUUID().replaceAll('-', '').toUpperCase(),
        },
      };
    case 'ALIPAY': {
      const body = new URLSearchParams({ trans_no: reference, total_amount: String(amount) });
      return { payType, preCreateData: { body: String(body), transNo: reference } };
    }
    case 'IPAY':
      return { payType, preCreateData: { transNo: reference, wallet: schema } };
    case 'ELEPAY':
      return { payType, preCreateData: { id: reference, paymentMethod: schema } };
  }
}

/** Called with the amount that was paid, a decimal number like that of the bill. */
type PaidListener = (orderNo: string, amount: Bill['amount']) => void;
/** Looks up what a customer still has to pay for an order. */
type Book = (order: string, customer: Customer) => Bill | undefined;

/**
 * Payment channels. A seller opens a payment here and is told by the channel when the money has
 * arrived. The app's word doesn't count.
 */
class Payments {
  private trades = new Map<string, Trade>();
  private listeners: PaidListener[] = [];
  private books: Book[] = [];

  constructor(private now: () => number) {}

  find = (reference: string) => this.trades.get(reference);

  /** The listener is called once for each payment. */
  onPaid(listener: PaidListener) {
    this.listeners.push(listener);
  }

  /** Registers a lookup by order number or id, which card payments need to find the amount. */
  keepsBills(billOf: Book) {
    this.books.push(billOf);
  }

  billOf(order: string, customer: Customer): Bill | undefined {
    for (const book of this.books) {
      const bill = book(order, customer);
      if (bill) return bill;
    }
    return undefined;
  }

  start({ orderNo, amount, currency }: Bill, onPaid?: Trade['onPaid']): Trade {
    const reference = crypto.randomUUID();
    const trade: Trade = { reference, orderNo, amount, currency, state: 'open', onPaid };
    this.trades.set(reference, trade);
    return trade;
  }

  /** Starts a payment and returns what the app passes to the channel. */
  open(order: Order): PrepayEntry {
    const { reference } = this.start(order);
    return { ...payload(reference, order, this.now()), amount: order.amount };
  }

  /** Closes all open payments of an order that is paid or cancelled. */
  close(orderNo: string) {
    for (const trade of this.trades.values())
      if (trade.orderNo === orderNo && trade.state === 'open') trade.state = 'closed';
  }

  /** Refunds an order, or a part of it. */
  giveBack(orderNo: string, amount: number) {
    let rest = cents(amount);
    for (const trade of this.trades.values()) {
      if (trade.orderNo !== orderNo || trade.state !== 'paid') continue;
      const part = Math.min(rest, cents(trade.amount) - cents(trade.returned));
      if (!part) continue;
      trade.returned = (cents(trade.returned) + part) / 100;
      rest -= part;
    }
  }

  /** Reports the outcome of a payment. Returns false if it had already ended in another way. */
  notice(reference: string, outcome: 'paid' | 'failed', cardNumber?: string): boolean {
    const trade = this.trades.get(reference);
    if (trade?.state !== 'open') return trade?.state === outcome;
    trade.state = outcome;
    if (outcome === 'failed') return true;
    this.close(trade.orderNo);
    trade.onPaid?.(cardNumber);
    for (const listener of this.listeners) listener(trade.orderNo, trade.amount);
    return true;
  }
}

declare module './world' {
  interface World {
    payments: Payments;
  }
}

export default { payments: (world) => new Payments(() => world.clock.now()) } satisfies Subjects;
