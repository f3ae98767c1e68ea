import { session } from '#/adapter/session';
import type { ApiResponse } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Shape } from '#/utils/shape';
import { isSilent, orderIsOver, type Standing } from './standing';

type Shares = ApiResponse<PrepayEntry[]>;
type Known<T> = T & { standing: Standing };

/** What stands before another order; nothing, if one can be made. */
interface Former<T> {
  /** It is paid, or nobody can say; or it is the one to pay, by these shares. */
  last?: Known<T>;
  shares?: Shares;
  /** Why the same can't be paid. */
  refusal?: Shares;
}

/**
 * What the customer ordered last of one kind, and isn't known to have paid. It outlives the app, which the phone may
 * close meanwhile. Whoever wants the same again pays this order, so that there is only one to pay.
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

  /** A late answer about one leaves the next alone. */
  async forget(no: string) {
    const last = await getStorage(this.key, this.shape);
    if (last?.no === no) await removeStorage(this.key);
  }

  /** How it stands. That it is paid is said once: the customer hears of it now. */
  async lookUp(): Promise<Known<T> | undefined> {
    const last = await getStorage(this.key, this.shape);
    if (!last) return undefined;
    const standing = await this.standingOf(last);
    if (standing === 'paid') await this.forget(last.no);
    return { ...last, standing };
  }

  /** Before another order: while nobody can say whether this one is paid, there is none. */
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
    // What was spent, or is on its way, looks unpaid: the customer decides whether they want to pay again.
    await this.forget(last.no);
    return shares.code === orderIsOver ? {} : { refusal: shares };
  }
}
