import type { ShopRecord } from '../../src/api/records/shop';

/** The chain's shops. */
export class Shops {
  all: ShopRecord[] = [];

  byId = (id: number) => this.all.find((shop) => shop.id === id);
}
