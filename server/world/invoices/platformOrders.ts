/*
 * Keeps delivery orders in memory, already shaped as a `Purchase`, so that `purchasesOf` can pass
 * them on to invoicing without converting them.
 */
import { requestType } from '#/api/records/invoice';
import { words } from '../../wording';
import type { Customer } from '../customers';
import { day } from '../orders/timeline';
import type { Subjects, World } from '../world';
import type { Purchase } from './purchases';
import { sellerOf } from './sellers';

/** Orders from a delivery platform. The app knows only the numbers on their receipts. */
class PlatformOrders {
  private all: (Purchase & { customer: Customer })[] = [];

  constructor(private world: World) {}

  /**
   * Reverses the order of adding, not of `at`: an order added last comes first even with a large
   * `daysAgo`.
   */
  of = (customer: Customer) => this.all.filter((order) => order.customer === customer).toReversed();

  /**
   * Takes `amount` in fen. With 0 or less, or with `daysAgo` above 365, the order is listed but
   * refused an invoice.
   */
  add(customer: Customer, amount: number, daysAgo = 0) {
    const seller = sellerOf({ city: 'shenzhen' });
    if (!seller) throw new Error('Nobody sells drinks in Shenzhen');
    // Unique only while orders are never removed: the first gets P700001, the second P700002.
    const no = `P${700_001 + this.all.length}`;
    const name = words('外卖平台订单', '外送平台訂單', 'Delivery order', 'デリバリーの注文');
    this.all.push({
      customer,
      kind: requestType.meiOrder,
      id: no,
      no,
      at: this.world.clock.now() - daysAgo * day,
      name,
      seller,
      amount,
      goods: [{ name, quantity: 1 }],
      isSettled: true,
    });
    return no;
  }
}

declare module '../world' {
  interface World {
    platformOrders: PlatformOrders;
  }
}

export default { platformOrders: (world) => new PlatformOrders(world) } satisfies Subjects;
