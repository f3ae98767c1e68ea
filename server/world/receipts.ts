import type { Customer } from './customers';
import type { Order } from './orders/order';
import { tillOrder } from './orders/past';
import type { Subjects, World } from './world';

/** Purchases at the shops' tills, by the number on the receipt. */
class Receipts {
  private orders = new Map<string, Order | undefined>();

  constructor(private world: World) {}

  /** A receipt belongs to the first customer who scans it. */
  orderOf(receipt: string, customer: Customer): Order | undefined {
    if (!this.orders.has(receipt)) {
      const [order] = this.world.orders.addPast([tillOrder(this.world, customer, receipt)]);
      this.orders.set(receipt, order);
    }
    return this.orders.get(receipt);
  }
}

declare module './world' {
  interface World {
    receipts: Receipts;
  }
}

export default { receipts: (world) => new Receipts(world) } satisfies Subjects;
