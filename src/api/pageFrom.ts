import { listFrom, number, recordOf, type Shape } from '#/utils/shape';
import type { PageOf } from './records/page';

/** Reads a page of a list, for `PagedRecords`. A missing page is empty. */
export function pageFrom<T>(entry: Shape<T>): Shape<PageOf<T>> {
  const page = recordOf<PageOf<T>>(
    { records: listFrom(entry), pages: number, total: number },
    'records',
  );
  return (sent) => page(sent ?? {});
}
