import { type ApiResponse, isBusy } from '#/api/client';
import { getMallOrder, postExchangeLock, postMallExchange } from '#/api/pointsMall';
import type { ExchangeForm, ExchangeLock } from '#/api/records/pointsMall';

type GiftId = number | string;

/** The number of the customer's newest exchange for a gift, 0 if there is none; undefined: nobody knows. */
async function newestOf(gift: GiftId) {
  const { code, data } = await getMallOrder({ page: 1 });
  if (code !== 0 || !Array.isArray(data?.data)) return undefined;
  return data.data.find(({ product_id }) => product_id === Number(gift))?.id ?? 0;
}

/** "unknown": the points may be spent; the records tell. */
export type ExchangeEnd = ApiResponse | 'unknown';

/**
 * One exchange of points for a gift. An answer that was lost isn't taken for a refusal: the records are asked. What is
 * tried again after that is the same exchange, by the same lock, and the server carries it out once.
 */
export class GiftExchange {
  private before?: ReturnType<typeof newestOf>;
  private locked?: Promise<ApiResponse<ExchangeLock>>;
  private isInDoubt = false;

  lock(id: GiftId, skuId: number | null): Promise<ApiResponse<ExchangeLock>> {
    // What was sent may still arrive: another lock would let it and the next one be paid.
    if (this.isInDoubt && this.locked) return this.locked;
    this.before = newestOf(id);
    this.locked = postExchangeLock({ id, sku_id: skuId });
    return this.locked;
  }

  async pay(form: ExchangeForm): Promise<ExchangeEnd> {
    const answer = await postMallExchange(form);
    this.isInDoubt = isBusy(answer.code);
    if (!this.isInDoubt) return answer;
    const [before, now] = [await this.before, await newestOf(form.id)];
    if (before === undefined || now === undefined) return 'unknown';
    if (now === before) return answer;
    this.isInDoubt = false;
    return { code: 0 };
  }
}
