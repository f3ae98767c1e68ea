import type { ApiResponse } from '#/api/client';
import type { PageOf } from '#/api/records/page';
import { listIn, type Shape } from '#/utils/shape';

type Ask = (page: number, size: number) => Promise<ApiResponse<PageOf<unknown>>>;

/** Loads pages for `PagedRecords` and checks each record with `read`. */
export const soundPages =
  <T>(ask: Ask, read: Shape<T>) =>
  async (page: number, size: number) => {
    const { data, ...answer } = await ask(page, size);
    const records = listIn(data?.records, read);
    // Some responses contain the number of records, but not of pages.
    const pages = data?.pages ?? (Math.ceil(Number(data?.total) / size) || undefined);
    return { ...answer, data: records && { records, pages } };
  };
