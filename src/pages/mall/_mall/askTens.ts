import type { ApiResponse } from '#/api/client';

const tens = 10;

interface Tens<T> extends ApiResponse {
  records?: T[];
  pages?: number;
}

/**
 * Loads a page of any size for `PagedRecords`. The points mall always sends ten records at a time.
 */
export async function askTens<T>(
  page: number,
  size: number,
  ask: (page: number) => Promise<Tens<T>>,
) {
  const records: T[] = [];
  for (let next = page; ; next += 1) {
    const { records: more, pages = 1, ...answer } = await ask(next);
    if (answer.code !== 0 || !more) return { ...answer, data: undefined };
    records.push(...more);
    const isEnd = !(next < pages);
    if (isEnd || next - page >= size / tens - 1) {
      return { ...answer, data: { records, pages: isEnd ? page : page + 1 } };
    }
  }
}
