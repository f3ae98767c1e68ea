import { session } from '#/adapter/session';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Shape } from '#/utils/shape';
import type { Standing } from './standing';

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
  async lookUp(): Promise<(T & { standing: Standing }) | undefined> {
    const last = await getStorage(this.key, this.shape);
    if (!last) return undefined;
    const standing = await this.standingOf(last);
    if (standing === 'paid') await this.forget(last.no);
    return { ...last, standing };
  }
}
