import type { Customer } from './customers';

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
