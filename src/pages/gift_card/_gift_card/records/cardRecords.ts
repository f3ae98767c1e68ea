import type { ApiResponse } from '#/api/client';
import type { PageOf } from '#/api/records/page';
import { PagedRecords } from '#/kit/PagedRecords';
import { listIn, type Shape } from '#/utils/shape';

interface Stated {
  state: string | number;
}

/** A paged list of cards without those whose state `isListed` rejects. */
export const cardRecords = <T extends Stated>(
  ask: (query: { page: number; size: number }) => Promise<ApiResponse<PageOf<T>>>,
  sound: Shape<T>,
  isListed: (state: number) => boolean,
  keyOf: (record: T) => number | string,
) =>
  new PagedRecords<T>(async (page, size) => {
    const { data, ...answer } = await ask({ page, size });
    const records = listIn(data?.records, sound)?.filter(({ state }) => isListed(Number(state)));
    return { ...answer, data: records && { ...data, records } };
  }, keyOf);
