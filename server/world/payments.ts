import type { PrepayEntry } from '#/api/records/payment';
import type { Customer } from './customers';
import { cents } from './orders/lines';
import type { Subjects } from './world';

export interface Bill {
  orderNo: string;
  /** A decimal in the shop's currency. */
  amount: number | string;
  /** As the shop's record has it. */
  currency: number;
}

type Channel = 'APP' | 'ALIPAY' | 'IPAY' | 'ELEPAY';

interface Order extends Bill {
  payType: Channel;
  /** Which wallet IPAY and ELEPAY open, by the names of the prepay request: "wechatpay", "alipay", "paypay" … */
  schema?: string;
}

/** One try to pay an order, as the channel knows it. */
export interface Trade extends Bill {
  reference: string;
  state: 'open' | 'paid' | 'failed' | 'closed';
  /** What the channel has given back of the amount. */
  returned?: number;
  /** What else the money brings about; told the number of a card that was typed. */
  onPaid?: (cardNumber?: string) => void;
}

/** What each channel's SDK is given. The reference in it is all that the channel knows the payment by. */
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

/** What was taken of an order, as a decimal like the bill's amount. */
type PaidListener = (orderNo: string, amount: Bill['amount']) => void;
/** What a customer has still to pay of an order of theirs. */
type Book = (order: string, customer: Customer) => Bill | undefined;

/**
 * The payment channels' side of orders. Whoever sells something opens a payment for it and hears of the
 * money from the channel itself, never from the app.
 */
class Payments {
  private trades = new Map<string, Trade>();
  private listeners: PaidListener[] = [];
  private books: Book[] = [];

  constructor(private now: () => number) {}

  find = (reference: string) => this.trades.get(reference);

  /** Tells of every order that has been paid, once. */
  onPaid(listener: PaidListener) {
    this.listeners.push(listener);
  }

  /** Says what is still to be paid of an order, by its number or its id: cards are charged by these. */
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

  /** What the app hands to the channel so that it takes the amount. */
  open(order: Order): PrepayEntry {
    const { reference } = this.start(order);
    return { ...payload(reference, order, this.now()), amount: order.amount };
  }

  /** No channel takes money for this order any more: it is paid, or nobody wants it. */
  close(orderNo: string) {
    for (const trade of this.trades.values())
      if (trade.orderNo === orderNo && trade.state === 'open') trade.state = 'closed';
  }

  /** The channel returns what it took for an order, or a part of it. */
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

  /** The channel's own word. Answers whether it holds: nobody pays twice, or for what is closed. */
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
