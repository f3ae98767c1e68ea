import { session } from '#/adapter/session';
import type { ApiResponse } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Shape } from '#/utils/shape';
import { isSilent, orderIsOver, type Standing } from './standing';

type Shares = ApiResponse<PrepayEntry[]>;
type Known<T> = T & { standing: Standing };

/** Result of checking the last order; empty if a new one can be made. */
interface Former<T> {
  /** The last order, if it is paid, its status is unknown, or it should be paid now by `shares`. */
  last?: Known<T>;
  shares?: Shares;
  /** Response that refuses to let the last order be paid. */
  refusal?: Shares;
}

/**
 * The last order of one kind, unless it is known to be paid. It is stored because the phone may
 * close the app. A customer who wants the same again pays this order instead of a second one.
 */
export class LastOrder<T extends { no: string }> {
  constructor(
    private readonly name: string,
    private readonly shape: Shape<T>,
    private readonly standingOf: (order: T) => Promise<Standing>,
  ) {}

  private get key() {
    return `${this.name} ${session().customerId}`;
  }

  keep = (order: T) => setStorage(this.key, order);

  /** Ignores orders that a newer one has replaced. */
  async forget(no: string) {
    const last = await getStorage(this.key, this.shape);
    if (last?.no === no) await removeStorage(this.key);
  }

  /** Returns the order and its payment status. A paid order is returned only once. */
  async lookUp(): Promise<Known<T> | undefined> {
    const last = await getStorage(this.key, this.shape);
    if (!last) return undefined;
    const standing = await this.standingOf(last);
    if (standing === 'paid') await this.forget(last.no);
    return { ...last, standing };
  }

  /** Checks the last order. While its status is unknown, no new one can be made. */
  async resume(
    isSame: (last: T) => boolean,
    askShares: (no: string) => Promise<Shares>,
  ): Promise<Former<T>> {
    const last = await this.lookUp();
    if (!last) return {};
    if (!last.standing || last.standing === 'paid') return { last };
    if (!isSame(last)) return {};
    const shares = await askShares(last.no);
    if (shares.code === 0) return { last, shares };
    if (isSilent(shares.code)) return { refusal: shares };
    // It looks unpaid, but money may be on its way. The customer decides whether to pay again.
    await this.forget(last.no);
    return shares.code === orderIsOver ? {} : { refusal: shares };
  }
}
