import type { DeliveryAddress } from '../../src/api/records/address';
import type { Customer } from './customers';
import type { Subjects } from './world';

type NewAddress = Omit<DeliveryAddress, 'id'>;

/** Around the corner of the main shop. */
export const aroundTheCorner = ({ record }: Customer): NewAddress => ({
  name: record.name,
  phone: record.phone,
  sex: 'female',
  is_default: 0,
  address: '海岸公寓',
  complete_address: '广东省深圳市南山区海德二道 96 号海岸公寓',
  description: '3 栋 1202',
  latitude: 22.5191,
  longitude: 113.9401,
  citycode: '0755',
  ad_code: '440305',
  country: '中国',
  province: '广东省',
  city: '深圳市',
  address_channel: 1,
});

/** Where customers let their orders be delivered. */
export class Addresses {
  private books = new WeakMap<Customer, DeliveryAddress[]>();
  private lastId = 500;

  of = (customer: Customer) => this.books.get(customer) ?? [];

  add(customer: Customer, address: NewAddress) {
    this.lastId += 1;
    const added = { ...address, id: this.lastId };
    this.books.set(customer, [...this.of(customer), added]);
    return added;
  }
}

declare module './world' {
  interface World {
    addresses: Addresses;
  }
}

export default { addresses: () => new Addresses() } satisfies Subjects;
