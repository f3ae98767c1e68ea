import { AppEvents } from '#/adapter/appEvents';
import { type ApiResponse, isBusy } from '#/api/client';
import { getMallOrder, postExchangeLock, postMallExchange } from '#/api/pointsMall';
import type { ExchangeForm, ExchangeLock } from '#/api/records/pointsMall';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { soon } from '#/utils/asyncUtil';
import { like, listIn } from '#/utils/shape';

type GiftId = number | string;

/** An exchange that was sent, until its end is known. */
interface Doubt {
  gift: number;
  /** The customer's newest exchange for this gift until then, 0 if there was none; undefined: nobody knows. */
  before?: number;
}

/** Milliseconds: nobody waits longer for records that are needed only if an answer is lost. */
const patience = 3000;

const key = 'exchangeInDoubt';
/** It outlives a reload: the server may go on with it meanwhile. */
let doubt = tabMemory.read(key, like<Doubt>({ gift: 0 }));
const isInDoubt = (gift: GiftId) => doubt?.gift === Number(gift);

function note(next?: Doubt) {
  doubt = next;
  tabMemory.write(key, next);
}
stores.user.onCustomerChange(() => note());

const soundRecord = like<{ id: number; product_id: number }>({ id: 0, product_id: 0 });

/** The number of the customer's newest exchange for a gift, 0 if there is none; undefined: nobody knows. */
async function newestOf(gift: GiftId) {
  const { code, data } = await getMallOrder({ page: 1 });
  const records = code === 0 ? listIn(data?.data, soundRecord) : undefined;
  return records && (records.find(({ product_id }) => product_id === Number(gift))?.id ?? 0);
}

/** Whether the gift is theirs by an exchange whose end the customer hasn't seen. It is told once. */
export async function hasArrived(gift: GiftId): Promise<boolean> {
  const open = isInDoubt(gift) ? doubt : undefined;
  if (open?.before === undefined) return false;
  const now = await newestOf(gift);
  if (now === undefined || now === open.before || open !== doubt) return false;
  note();
  return true;
}

/** "unknown": the points may be spent; the records tell. */
export type ExchangeEnd = ApiResponse | 'unknown';

/**
 * One exchange of points for a gift. An answer that was lost isn't taken for a refusal: the records are asked. What is
 * tried again after that is the same exchange, by the same lock, and the server carries it out once.
 */
export class GiftExchange {
  private before: ReturnType<typeof newestOf> = Promise.resolve(undefined);
  private locked?: ApiResponse<ExchangeLock>;

  async lock(id: GiftId, skuId: number | null): Promise<ApiResponse<ExchangeLock>> {
    // What was sent may still arrive: another lock would let it and the next one be paid.
    if (this.locked && isInDoubt(id)) return this.locked;
    this.before = newestOf(id);
    const answer = await postExchangeLock({ id, sku_id: skuId });
    this.locked = answer.code === 0 ? answer : undefined;
    return answer;
  }

  async pay(form: ExchangeForm): Promise<ExchangeEnd> {
    if (await hasArrived(form.id)) return { code: 0 };
    // Records that come after it is sent may hold this very exchange.
    const before = await soon(this.before, undefined, patience);
    const open = { gift: Number(form.id), before };
    note(open);
    const answer = await postMallExchange(form);
    const isLost = isBusy(answer.code);
    const now = isLost ? await newestOf(form.id) : undefined;
    if (isLost && (before === undefined || now === undefined)) return 'unknown';
    if (isLost && now === before) return answer;
    // The next customer may be here by now.
    if (doubt === open) note();
    const end = isLost ? { code: 0 } : answer;
    if (end.code === 0) AppEvents.getInstance().events.trigger('giftExchanged');
    return end;
  }
}
