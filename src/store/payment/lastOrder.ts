import { postCancelOrder } from '#/api/order';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Shape } from '#/utils/shape';
import { getLang } from '../orderConstants';
import { type Standing, standingOfNumber } from './standing';

/**
 * What was ordered last of one kind, by its number. It outlives the app, which the phone may close while the customer
 * pays.
 */
export class LastOrder<T extends { no: string }> {
  constructor(
    private readonly key: string,
    private readonly shape: Shape<T>,
  ) {}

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
    const standing = await standingOfNumber(last.no);
    if (standing === 'paid') await this.forget(last.no);
    return { ...last, standing };
  }

  /** The same before another one is ordered: what isn't paid is cancelled, or both could be. */
  async giveUp() {
    const last = await this.lookUp();
    if (last?.standing !== 'unpaid') return last;
    const reason = getLang().take_cancel_order0 ?? '';
    const { code } = await postCancelOrder({ reason, orderNo: last.no });
    // The money may have come at that moment.
    return code === 0 ? undefined : this.lookUp();
  }
}
