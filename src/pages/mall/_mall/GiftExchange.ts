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
  /** Nobody knows what became of an attempt: the next one may be refused because it went well. */
  private wasLost = false;
  private paying?: Promise<ExchangeEnd>;

  lock(id: number | string, skuId: number | null) {
    this.before = newestExchange();
    this.wasLost = false;
    this.paying = undefined;
    return postExchangeLock({ id, sku_id: skuId });
  }

  /** Until it is refused, whoever asks again gets the same answer: a lock is paid for once. */
  pay(form: ExchangeForm): Promise<ExchangeEnd> {
    this.paying ??= this.spend(form).then((end) => {
      if (end !== 'unknown' && end.code !== 0) this.paying = undefined;
      return end;
    });
    return this.paying;
  }

  private async spend(form: ExchangeForm): Promise<ExchangeEnd> {
    const answer = await postMallExchange(form);
    this.wasLost ||= isBusy(answer.code);
    if (answer.code === 0 || !this.wasLost) return answer;
    const [before, now] = [await this.before, await newestExchange()];
    if (before === undefined || now === undefined) return 'unknown';
    return now === before ? answer : { code: 0 };
  }
}
