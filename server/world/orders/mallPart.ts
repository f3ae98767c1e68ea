import type { DeliveryAddress } from '#/api/records/address';
import type { MallOrderForm } from '#/api/records/checkout';
import type { OrderStatus } from '#/api/records/order';
import {
  isServed,
  type MallBill,
  type MallLine,
  mallLines,
  priceMall,
  wantsOffer,
} from '../mall/prices';
import { say as wording } from '../menu/words';
import { sumOf } from '../sums';
import { cents } from './lines';
import { refusals } from './refusals';
import type { Asker } from './tea';
import type { Step } from './timeline';

/** Department store goods of an order. Amounts are in fen. */
export interface MallPart {
  form: MallOrderForm;
  lines: MallLine[];
  bill: MallBill;
  coupons: { id: number }[];
  payment: number;
  address: DeliveryAddress;
  /** Empty until the order is paid. */
  course: Step<OrderStatus>[];
}

export function mallPart(asker: Asker, form: MallOrderForm): MallPart {
  const { world, customer, say } = asker;
  const address = world.addresses.find(customer, form.addressId);
  if (!address || !isServed(address)) throw refusals.outOfReach();
  const lines = mallLines(world, form.items);
  const short = lines
    .filter(({ barcode, quantity }) => world.stockOf(barcode) < quantity)
    .map(({ good, skuId, barcode }) => {
      const variant = good.skus.find((sku) => sku.skuId === skuId);
      const name = say(wording(good.name));
      return {
        skuName: variant ? `${name} (${say(wording(variant.name))})` : name,
        stock: world.stockOf(barcode),
      };
    });
  if (short.length) throw refusals.short(short);
  for (const { good } of lines) {
    const wanted = sumOf(
      lines.filter((line) => line.good === good),
      ({ quantity }) => quantity,
    );
    if (good.limit && world.goods.soldOf(good, customer) + wanted > good.limit) {
      throw refusals.tooMany(say(wording(good.name)), good.limit);
    }
  }
  const bill = priceMall(world, customer, lines, {
    couponNos: form.coupon?.map(({ couponNo }) => couponNo),
    hasOffer: wantsOffer(form.items),
  });
  if (bill.payment !== cents(form.totalFee)) {
    world.tell(
      `An order of the department store was refused: it costs ${bill.payment / 100}, the app says ${form.totalFee}\n  ${JSON.stringify(bill)}`,
    );
    throw refusals.totalDiffers();
  }
  return { form, lines, bill, coupons: bill.coupons, payment: bill.payment, address, course: [] };
}
