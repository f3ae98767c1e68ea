import { productOf } from './catalogue';
import { isReady } from './options';

const perDay = { few: 30, ready: 40, made: 500 };

function filled(productId: number) {
  const row = productOf(productId)?.row;
  if (row?.[6] === 'few') return perDay.few;
  return row && isReady(row[1]) ? perDay.ready : perDay.made;
}

/** Pieces of each product left in each shop. Stocks are refilled every day. */
export class Shelves {
  private left = new Map<string, number>();

  constructor(private now: () => number) {}

  /** The date in China, such as "2026-12-24", which counts for shops abroad, too. */
  get today() {
    return new Date(this.now() + 8 * 3_600_000).toISOString().slice(0, 10);
  }

  of = (shopId: number, productId: number, day = this.today) =>
    this.left.get(`${shopId}-${productId}-${day}`) ?? filled(productId);

  set(shopId: number, productId: number, pieces: number, day = this.today) {
    this.left.set(`${shopId}-${productId}-${day}`, pieces);
  }
}
