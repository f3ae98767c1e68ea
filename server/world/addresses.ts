import type { DeliveryAddress } from '#/api/records/address';
import type { Customer } from './customers';
import type { Subjects } from './world';

export type NewAddress = Omit<DeliveryAddress, 'id'>;

/** Delivery address within reach of the main shop. */
export const aroundTheCorner = ({ record }: Customer): NewAddress => ({
  name: record.name,
  phone: record.phone,
  sex: 'female',
  is_default: 0,
  address: '海岸公寓',
  complete_address: '广东省深圳市南山区海德二道96号海岸公寓',
  description: '3栋1202',
  latitude: 22.5191,
  longitude: 113.9401,
  citycode: '0755',
  ad_code: '440305',
  country: '中国',
  province: '广东省',
  city: '深圳市',
  address_channel: 1,
});

class Addresses {
  private books = new WeakMap<Customer, DeliveryAddress[]>();
  private parcels = new WeakMap<Customer, number>();

  constructor(private lastId: number) {}

  of = (customer: Customer) => this.books.get(customer) ?? [];

  find = (customer: Customer, id: unknown) =>
    this.of(customer).find((address) => address.id === Number(id));

  add(customer: Customer, address: NewAddress) {
    this.lastId += 1;
    const added = { ...address, id: this.lastId };
    this.keep(customer, [...this.of(customer), added], added);
    return added;
  }

  replace(customer: Customer, { id }: DeliveryAddress, address: NewAddress) {
    const changed = { ...address, id };
    const book = this.of(customer).map((other) => (other.id === id ? changed : other));
    this.keep(customer, book, changed);
  }

  remove(customer: Customer, address: DeliveryAddress) {
    this.books.set(
      customer,
      this.of(customer).filter(({ id }) => id !== address.id),
    );
  }

  /** Address of the customer's last department store order, unless it has been deleted. */
  lastParcel = (customer: Customer) => this.find(customer, this.parcels.get(customer));

  sendParcel(customer: Customer, { id }: DeliveryAddress) {
    this.parcels.set(customer, id);
  }

  /** Saves the address book. If the latest address is the default one, the others no longer are. */
  private keep(customer: Customer, book: DeliveryAddress[], latest: DeliveryAddress) {
    const isOnly = latest.is_default === 1;
    this.books.set(
      customer,
      isOnly ? book.map((one) => (one === latest ? one : { ...one, is_default: 0 })) : book,
    );
  }
}

declare module './world' {
  interface World {
    addresses: Addresses;
    /** Flash sales have an address book of their own. */
    saleAddresses: Addresses;
  }
}

export default {
  addresses: () => new Addresses(500),
  saleAddresses: () => new Addresses(9000),
} satisfies Subjects;
