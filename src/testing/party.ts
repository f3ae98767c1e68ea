import type { TeaOrderForm } from '#/api/records/checkout';
import type { Customer } from '../../server/world/customers';
import { ordered, orderForm } from './order';
import { standIn } from './setup';

const jasmine = { sku: 10411, price: 16 };

/** Places an unpaid group order of jasmine milk tea. The first customer of `cups` is its master. */
export function placeParty(cups: [Customer, number][], change: Partial<TeaOrderForm> = {}) {
  const { world } = standIn();
  const [[master] = []] = cups;
  if (!master) throw new Error('A group order has a master');
  const { shop_id = 1 } = change;
  const { uniqueId: id } = world.parties.start(master, { shop_id });
  for (const [customer, quantity] of cups) {
    world.parties.join(customer, id);
    const products = JSON.stringify([{ uniqueId: 'a', skuId: jasmine.sku, quantity }]);
    world.parties.choose(customer, id, { products });
  }
  const spell_users = cups.map(([{ record }, spell_quantity]) => ({
    spell_user_id: record.id,
    spell_quantity,
  }));
  const count = cups.reduce((sum, [, quantity]) => sum + quantity, 0);
  const products = [ordered(jasmine.sku, count, { spell_users })];
  const total_fee = count * jasmine.price;
  const zolveaOrder = orderForm({ spell_unique_id: id, products, total_fee, ...change });
  const asker = {
    world,
    customer: master,
    language: 'zh-CN' as const,
    origin: 'http://localhost',
    say: (wording: Record<'zh-CN', string>) => wording['zh-CN'],
    localTime: String,
  };
  const order = world.orders.submit(asker, { zolveaOrder });
  return { id, no: order.no, order };
}

/** Places a group order and pays it from the master's gift cards. */
export function paidParty(...wanted: Parameters<typeof placeParty>) {
  const party = placeParty(...wanted);
  const { orders, wallets } = standIn().world;
  const { customer, payment } = party.order;
  wallets.of(customer).gift = payment;
  orders.till.prepay(customer, { order_no: party.no, selectWallet: true });
  return party;
}
