import type { Customer } from '../customers';
import type { MallLine } from '../mall/prices';
import type { World } from '../world';
import { neededPieces } from './checks';
import type { Order } from './order';
import type { TeaPart } from './tea';

/** Drinks are taken from stock all at once, goods line by line. */
type Taken = TeaPart | MallLine;

const partsOf = ({ tea, mall }: Order): Taken[] => [...(tea ? [tea] : []), ...(mall?.lines ?? [])];

/** Takes the products of orders from stock. Each part is put back at most once. */
export class Stock {
  private taken = new Set<Taken>();

  constructor(private world: World) {}

  take(order: Order) {
    for (const part of partsOf(order)) {
      this.taken.add(part);
      this.move(order.customer, part, 1);
    }
  }

  putBack(order: Order, parts = partsOf(order)) {
    for (const part of parts) {
      if (this.taken.delete(part)) this.move(order.customer, part, -1);
    }
  }

  /** For products that were already made or sent, and so never return to stock. */
  writeOff(parts: Taken[]) {
    for (const part of parts) this.taken.delete(part);
  }

  private move(customer: Customer, part: Taken, sign: 1 | -1) {
    if ('barcode' in part) return this.world.takeStock(part.barcode, sign * part.quantity);
    const { menus } = this.world;
    for (const [id, { quantity }] of neededPieces(part.lines)) {
      menus.take(part.form.shop_id, id, sign * quantity, part.day);
    }
    for (const { set, reduced, quantity } of part.lines) {
      if (set && reduced !== undefined) {
        menus.takeSets(customer, set.set_sku_no, sign * quantity);
      }
    }
  }
}
