import type { Customer } from './customers';
import type { Subjects } from './world';

/** For joining. */
const welcome = 200;

/** What each member may spend in the points mall. */
export class Points {
  private held = new WeakMap<Customer, number>();

  of = (customer: Customer) => this.held.get(customer) ?? welcome;

  add(customer: Customer, amount: number) {
    this.held.set(customer, this.of(customer) + amount);
  }
}

declare module './world' {
  interface World {
    points: Points;
  }
}

export default { points: () => new Points() } satisfies Subjects;
