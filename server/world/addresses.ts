import type { DeliveryAddress } from '../../src/api/records/address';
import type { Customer } from './customers';

/** Where customers let their orders be delivered. */
export class Addresses {
  private books = new WeakMap<Customer, DeliveryAddress[]>();
  private lastId = 500;

  of = (customer: Customer) => this.books.get(customer) ?? [];

  add(customer: Customer, address: Omit<DeliveryAddress, 'id'>) {
    this.lastId += 1;
    const added = { ...address, id: this.lastId };
    this.books.set(customer, [...this.of(customer), added]);
    return added;
  }
}
