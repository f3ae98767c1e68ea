import { AppEvents } from '#/adapter/appEvents';
import { getCurrentLanguage } from '#/adapter/languageUtil';
import { session } from '#/adapter/session';
import { type ApiResponse, asksForLogin, isBusy, isLost } from '#/api/client';
import { postExchangeLock, postMallExchange } from '#/api/pointsMall';
import type { ExchangeForm, ExchangeLock } from '#/api/records/pointsMall';
import { serverTime } from '#/api/serverTime';
import { soon } from '#/utils/asyncUtil';
import {
  endOf,
  type Face,
  type GiftId,
  mayBeQueued,
  newestIds,
  type OpenExchange,
  openExchanges,
  recordNow,
} from './openExchanges';

/** Milliseconds to wait for records that are rarely needed. */
const patience = 3000;

/** Whether an exchange without a response turned out to be successful. Returns true only once. */
export async function hasArrived(gift: GiftId): Promise<boolean> {
  const open = await openExchanges.of(gift);
  if (!open || !(await recordNow(open))) return false;
  await openExchanges.hear(open);
  return true;
}

/** "unknown" if the points may have been spent. The exchange records show the outcome. */
export type ExchangeEnd = ApiResponse | 'unknown';

/**
 * One exchange of points for a gift. After a lost response, it checks the exchange records. Another
 * attempt uses the same lock, which the server accepts only once.
 */
export class GiftExchange {
  private locked?: ApiResponse<ExchangeLock>;
  /** Time of the first attempt with this lock. */
  private since?: number;

  async lock(id: GiftId, skuId: number | null): Promise<ApiResponse<ExchangeLock>> {
    // The earlier request may still arrive. With a second lock, the points could be spent twice.
    const last = this.since && (await openExchanges.of(id));
    if (this.locked && last && last.since === this.since) return this.locked;
    this.since = undefined;
    const answer = await postExchangeLock({ id, sku_id: skuId });
    this.locked = answer.code === 0 ? answer : undefined;
    return answer;
  }

  /** Whether an earlier attempt was successful; undefined if that is unknown. */
  private async isDone(gift: GiftId): Promise<boolean | undefined> {
    const last = await openExchanges.of(gift);
    if (!last) return false;
    if (last.since === this.since) return hasArrived(gift);
    // It had another lock, so that its points could be spent beside those of this exchange.
    const record = await endOf(last);
    if (record === undefined) return undefined;
    if (record || !mayBeQueued(last)) await openExchanges.hear(last);
    return record !== null;
  }

  private async firstAttempt(gift: GiftId, face: Face): Promise<OpenExchange> {
    const { name, image_url, score } = face;
    // Loaded only now, because the customer may have the same gift from another phone since the lock.
    const before = await soon(newestIds(), undefined, patience);
    const lang = await getCurrentLanguage();
    const at = serverTime();
    const { customerId } = session();
    return { gift: Number(gift), customerId, lang, since: at, at, name, image_url, score, before };
  }

  /** The server has refused this attempt. An earlier one may still be in its queue. */
  private async giveUp(open: OpenExchange, last?: OpenExchange) {
    this.since = undefined;
    if (last && mayBeQueued(last)) await openExchanges.begin(last);
    else await openExchanges.hear(open);
  }

  async pay(form: ExchangeForm, face: Face): Promise<ExchangeEnd> {
    const isDone = await this.isDone(form.id);
    if (isDone !== false) return isDone ? { code: 0 } : 'unknown';
    // An earlier attempt. Its request may still arrive.
    const last = await openExchanges.of(form.id);
    const open = last ? { ...last, at: serverTime() } : await this.firstAttempt(form.id, face);
    this.since = open.since;
    await openExchanges.begin(open);
    const answer = await postMallExchange(form);
    const { code } = answer;
    if (asksForLogin(code)) {
      if (!last) await openExchanges.hear(open);
      return answer;
    }
    if (code !== 0) {
      const isUnsure = !!last || isLost(code);
      // Browsers repeat a request whose connection breaks, and the server may refuse the second one.
      // It may also refuse a second attempt while it still handles the first.
      const look = last && !isBusy(code) ? endOf(last) : recordNow(open);
      const record = await (isUnsure ? look : soon(look, undefined, patience));
      if (record === undefined) return isUnsure ? 'unknown' : answer;
      if (!record) {
        // A lost request may still arrive.
        if (!isBusy(code)) await this.giveUp(open, last);
        return answer;
      }
    }
    await openExchanges.hear(open);
    AppEvents.getInstance().events.trigger('giftExchanged');
    return { ...answer, code: 0 };
  }
}
