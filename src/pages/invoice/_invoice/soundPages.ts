import type { ApiResponse } from '#/api/client';
import type { PageOf } from '#/api/records/page';
import { listIn, type Shape } from '#/utils/shape';

type Ask = (page: number, size: number) => Promise<ApiResponse<PageOf<unknown>>>;

/** Pages of a list for `PagedRecords`, with what `read` makes of each record. */
export const soundPages =
  <T>(ask: Ask, read: Shape<T>) =>
  async (page: number, size: number) => {
    const { data, ...answer } = await ask(page, size);
    const records = listIn(data?.records, read);
    // Some answers say how many records there are, and not how many pages.
    const pages = data?.pages ?? (Math.ceil(Number(data?.total) / size) || undefined);
    return { ...answer, data: records && { records, pages } };
  };
