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

/** What the records have of a gift: the name in the customer's language, the picture in any. */
interface Face {
  name: string;
  image_url: string;
}

/** An exchange that was sent, until its end is known. */
interface Doubt extends Face {
  gift: number;
  /** The customer's newest exchanges until then; undefined: nobody knows. */
  before?: string[];
}

/** Milliseconds: nobody waits longer for records that are needed only if an answer is lost. */
const patience = 3000;

const key = 'exchangeInDoubt';
/** It outlives a reload: the server may go on with it meanwhile. */
let doubt = tabMemory.read(key, like<Doubt>({ gift: 0, name: '', image_url: '' }));
const isInDoubt = (gift: GiftId) => doubt?.gift === Number(gift);

function note(next?: Doubt) {
  doubt = next;
  tabMemory.write(key, next);
}
stores.user.onCustomerChange(() => note());

/** What the customer has exchanged lately; undefined: nobody knows. */
async function newest() {
  const { code, data } = await getMallOrder({ page: 1 });
  return code === 0 ? data?.data : undefined;
}

const newestIds = async () => (await newest())?.map(({ id }) => id);

/** Whether it was carried out, by the records that there weren't before; undefined: nobody knows. */
async function isCarriedOut({ name, image_url, before }: Doubt): Promise<boolean | undefined> {
  const records = before && (await newest());
  const added = records?.filter(({ id }) => !before?.includes(id));
  if (!added?.length) return added && false;
  const isIt = (record: Face) =>
    record.name === name || (!!image_url && record.image_url === image_url);
  // Another gift was exchanged elsewhere, or this one looks otherwise there.
  return added.some(isIt) || undefined;
}

/** Whether the gift is theirs by an exchange whose end the customer hasn't seen. It is told once. */
export async function hasArrived(gift: GiftId): Promise<boolean> {
  const open = isInDoubt(gift) ? doubt : undefined;
  if (!open || !(await isCarriedOut(open)) || open !== doubt) return false;
  note();
  return true;
}

/** "unknown": the points may be spent; the records tell. */
export type ExchangeEnd = ApiResponse | 'unknown';

/**
 * One exchange of points for a gift. An answer that was lost isn't taken for a refusal: the records are asked. What is
 * tried again after that goes by the same lock, which the server uses up once.
 */
export class GiftExchange {
  private before: ReturnType<typeof newestIds> = Promise.resolve(undefined);
  private locked?: ApiResponse<ExchangeLock>;

  async lock(id: GiftId, skuId: number | null): Promise<ApiResponse<ExchangeLock>> {
    // What was sent may still arrive: another lock would let it and the next one be paid.
    if (this.locked && isInDoubt(id)) return this.locked;
    this.before = newestIds();
    const answer = await postExchangeLock({ id, sku_id: skuId });
    this.locked = answer.code === 0 ? answer : undefined;
    return answer;
  }

  async pay(form: ExchangeForm, { name, image_url }: Face): Promise<ExchangeEnd> {
    if (await hasArrived(form.id)) return { code: 0 };
    const isRepeated = isInDoubt(form.id);
    // Records that come after it is sent may hold this very exchange.
    const before = await soon(this.before, undefined, patience);
    const open = { gift: Number(form.id), name, image_url, before };
    note(open);
    const answer = await postMallExchange(form);
    const isLost = isBusy(answer.code);
    // The lock may have been used up by what was sent before.
    const isUnsure = isLost || (isRepeated && Number(answer.code) === refusals.failed);
    const isTheirs = isUnsure ? await isCarriedOut(open) : answer.code === 0;
    // The next customer may be here by now.
    if (doubt === open && (isTheirs || !isLost)) note();
    if (isTheirs === undefined) return 'unknown';
    if (!isTheirs) return answer;
    AppEvents.getInstance().events.trigger('giftExchanged');
    return { ...answer, code: 0 };
  }
}
