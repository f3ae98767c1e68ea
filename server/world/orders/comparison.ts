import type { TeaOrderForm } from '#/api/records/checkout';
import type { World } from '../world';
import type { Bill } from './bill';
import { cents, type Line } from './lines';
import { refusals } from './refusals';

const money = (hundredths: number) => String(hundredths / 100);

const row = (name: string, ...columns: string[]) =>
  `  ${name.padEnd(10)}${columns.map((column) => column.padStart(9)).join('')}`;

const lineText = ({ name, quantity, listed, reduced, offer }: Line) => {
  const lower = reduced === undefined ? '' : `, ${offer ?? 'set'} ${money(reduced)}`;
  return `    ${quantity} × ${name}: ${money(listed)}${lower}`;
};

/** Refuses an order whose amounts differ from the shop's, and logs both computations. */
export function checkTotal(
  world: World,
  form: TeaOrderForm,
  lines: readonly Line[],
  { packing, delivery, payment, coupons, free }: Bill,
) {
  const asked = { packing: cents(form.box_fee), delivery: cents(form.deliveryFee) };
  const goods = cents(form.total_fee);
  const total = goods + asked.packing + asked.delivery;
  const isFeeRight = asked.delivery === delivery;
  if (isFeeRight && asked.packing === packing && total === payment) return;
  const told = [
    `An order at shop ${form.shop_id} was refused: its amounts differ`,
    row('', 'app', 'shop'),
    row('goods', money(goods), money(payment - packing - delivery)),
    row('packing', money(asked.packing), money(packing)),
    row('delivery', money(asked.delivery), money(delivery)),
    row('total', money(total), money(payment)),
    '  by the shop:',
    ...lines.map(lineText),
    ...coupons.map((off) => `    coupon: -${money(off)}`),
    ...(free ? [`    ${free.name}: -${money(free.amount)}`] : []),
  ];
  world.tell(told.join('\n'));
  throw isFeeRight ? refusals.totalDiffers() : refusals.feeDiffers();
}
