import { scarceGoods } from './mall/goods';
import type { Subjects } from './world';

declare module './world' {
  interface World {
    /** Pieces left of department store goods with little stock, by barcode. */
    scarce: Map<string, number>;
  }
}

export default { scarce: () => new Map(scarceGoods()) } satisfies Subjects;
