import { type ApiResponse, isBusy } from '#/api/client';
import { getMallOrder, postExchangeLock, postMallExchange } from '#/api/pointsMall';
import type { ExchangeForm } from '#/api/records/pointsMall';

/** The number of the customer's newest exchange, 0 if there is none; undefined: nobody knows. */
async function newestExchange() {
  const { code, data } = await getMallOrder({ page: 1 });
  if (code !== 0 || !Array.isArray(data?.data)) return undefined;
  return data.data[0]?.id ?? 0;
}

/** "unknown": the points may be spent; the records tell. */
type ExchangeEnd = ApiResponse | 'unknown';

/** One exchange of points for a gift. An answer that was lost isn't taken for a refusal: the records are asked. */
export class GiftExchange {
  private before?: ReturnType<typeof newestExchange>;

  lock(id: number | string, skuId: number | null) {
    this.before = newestExchange();
    return postExchangeLock({ id, sku_id: skuId });
  }

  async pay(form: ExchangeForm): Promise<ExchangeEnd> {
    const answer = await postMallExchange(form);
    if (!isBusy(answer.code)) return answer;
    const [before, now] = [await this.before, await newestExchange()];
    if (before === undefined || now === undefined) return 'unknown';
    return now === before ? answer : { code: 0 };
  }
}
