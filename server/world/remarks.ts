import type { Customer } from './customers';
import type { Subjects } from './world';

interface Remark {
  id: number;
  remarks: string;
}

/** Customers' earlier notes to the kitchen, newest first. */
class Remarks {
  private written = new WeakMap<Customer, Remark[]>();
  private lastId = 0;

  of = (customer: Customer) => this.written.get(customer) ?? [];

  add(customer: Customer, remarks: string) {
    this.lastId += 1;
    const others = this.of(customer).filter((one) => one.remarks !== remarks);
    this.written.set(customer, [{ id: this.lastId, remarks }, ...others]);
  }
}

declare module './world' {
  interface World {
    remarks: Remarks;
  }
}

export default { remarks: () => new Remarks() } satisfies Subjects;
