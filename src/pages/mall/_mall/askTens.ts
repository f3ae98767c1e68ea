import type { ApiResponse } from '#/api/client';
import type { PointsMallPage } from '#/api/records/pointsMall';

const tens = 10;

/**
 * Loads a page of any size for `PagedRecords`. The points mall always sends ten records at a time.
 */
export async function askTens<T>(
  page: number,
  size: number,
  ask: (page: number) => Promise<ApiResponse<PointsMallPage<T>>>,
) {
  const records: T[] = [];
  for (let next = page; ; next += 1) {
    const { data: sent, ...answer } = await ask(next);
    if (answer.code !== 0 || !sent) return { ...answer, data: undefined };
    records.push(...sent.data);
    const isEnd = next >= sent.meta.pagination.total_pages;
    if (isEnd || next - page >= size / tens - 1) {
      return { ...answer, data: { records, pages: isEnd ? page : page + 1 } };
    }
  }
}
