import { type ApiResponse, readAs } from '#/api/client';
import type { PageOf } from '#/api/records/page';
import { PagedRecords } from '#/kit/PagedRecords';

/** A paged list of cards without those that `isListed` rejects. */
export const cardRecords = <T>(
  ask: (query: { page: number; size: number }) => Promise<ApiResponse<PageOf<T>>>,
  isListed: (record: T) => boolean,
  keyOf: (record: T) => string,
) =>
  new PagedRecords<T>(
    (page, size) =>
      ask({ page, size }).then(
        readAs((found) => ({ ...found, records: found.records.filter(isListed) })),
      ),
    keyOf,
  );
