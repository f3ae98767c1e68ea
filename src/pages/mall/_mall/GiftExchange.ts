import { AppEvents } from '#/adapter/appEvents';
import { type ApiResponse, isBusy } from '#/api/client';
import { getMallOrder, postExchangeLock, postMallExchange } from '#/api/pointsMall';
import type { ExchangeForm, ExchangeLock } from '#/api/records/pointsMall';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { refusals } from './refusals';

type GiftId = number | string;

/**
 * How a gift appears in the exchange records. The name depends on the language, the picture
 * doesn't.
 */
interface Face {
  name: string;
  image_url: string;
}

/** An exchange whose outcome is unknown. */
interface Doubt extends Face {
  gift: number;
  /** Ids of the latest records before the exchange; undefined if they are unknown. */
  before?: string[];
}

/** Milliseconds to wait for the earlier records, which are only needed if a response is lost. */
const patience = 3000;

const key = 'exchangeInDoubt';
/** Stored, because the server may complete the exchange during a reload. */
let doubt = tabMemory.read(key, like<Doubt>({ gift: 0, name: '', image_url: '' }));
const isInDoubt = (gift: GiftId) => doubt?.gift === Number(gift);

function note(next?: Doubt) {
  doubt = next;
  tabMemory.write(key, next);
}
stores.user.onCustomerChange(() => note());

/** The latest exchange records; undefined if they can't be loaded. */
async function newest() {
  const { code, data } = await getMallOrder({ page: 1 });
  return code === 0 ? data?.data : undefined;
}

const newestIds = async () => (await newest())?.map(({ id }) => id);

/** Looks for the exchange among the new records; undefined if the outcome stays unknown. */
async function isCarriedOut({ name, image_url, before }: Doubt): Promise<boolean | undefined> {
  const records = before && (await newest());
  const added = records?.filter(({ id }) => !before?.includes(id));
  if (!added?.length) return added && false;
  const isIt = (record: Face) =>
    record.name === name || (!!image_url && record.image_url === image_url);
  // The new record may belong to another gift, or show this one with other data.
  return added.some(isIt) || undefined;
}

/** Whether an exchange without a response turned out to be successful. Returns true only once. */
export async function hasArrived(gift: GiftId): Promise<boolean> {
  const open = isInDoubt(gift) ? doubt : undefined;
  if (!open || !(await isCarriedOut(open)) || open !== doubt) return false;
  note();
  return true;
}

/** "unknown" if the points may have been spent. The exchange records show the outcome. */
export type ExchangeEnd = ApiResponse | 'unknown';

/**
 * One exchange of points for a gift. After a lost response, it checks the exchange records. Another
 * attempt uses the same lock, which the server accepts only once.
 */
export class GiftExchange {
  private before: ReturnType<typeof newestIds> = Promise.resolve(undefined);
  private locked?: ApiResponse<ExchangeLock>;

  async lock(id: GiftId, skuId: number | null): Promise<ApiResponse<ExchangeLock>> {
    // The earlier request may still arrive. With a second lock, the points could be spent twice.
    if (this.locked && isInDoubt(id)) return this.locked;
    this.before = newestIds();
    const answer = await postExchangeLock({ id, sku_id: skuId });
    this.locked = answer.code === 0 ? answer : undefined;
    return answer;
  }

  async pay(form: ExchangeForm, { name, image_url }: Face): Promise<ExchangeEnd> {
    if (await hasArrived(form.id)) return { code: 0 };
    const isRepeated = isInDoubt(form.id);
    // Records that load after the exchange was sent may already include it.
    const before = await soon(this.before, undefined, patience);
    const open = { gift: Number(form.id), name, image_url, before };
    note(open);
    const answer = await postMallExchange(form);
    const isLost = isBusy(answer.code);
    // The earlier request may have used the lock.
    const isUnsure = isLost || (isRepeated && Number(answer.code) === refusals.failed);
    const isTheirs = isUnsure ? await isCarriedOut(open) : answer.code === 0;
    // `doubt` may belong to the next customer by now.
    if (doubt === open && (isTheirs || !isLost)) note();
    if (isTheirs === undefined) return 'unknown';
    if (!isTheirs) return answer;
    AppEvents.getInstance().events.trigger('giftExchanged');
    return { ...answer, code: 0 };
  }
}
