import type { Subjects } from './world';

/** What the orders tab says of them. `isActive` 1: there is one; `count`: the customer's orders in it. */
export class FlashSales {
  isActive = 0;
  count = 0;

  reset() {
    this.isActive = 0;
    this.count = 0;
  }
}

declare module './world' {
  interface World {
    flashSales: FlashSales;
  }
}

export default { flashSales: () => new FlashSales() } satisfies Subjects;
