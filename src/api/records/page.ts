import { listFrom, number, orEmpty, recordOf, type Shape } from '#/utils/shape';

export interface PageOf<T> {
  records: T[];
  /** Number of records on all pages. */
  total?: number;
  /** Number of this page, from 1. */
  current?: number;
  pages?: number;
}

/** Reads a page of a list, for `PagedRecords`. A missing page is empty. */
export const pageFrom = <T>(entry: Shape<T>): Shape<PageOf<T>> =>
  orEmpty(
    recordOf<PageOf<T>>(
      { records: listFrom(entry), current: number, pages: number, total: number },
      'records',
    ),
  );

export interface PageQuery {
  /** Starts at 1. */
  current: number;
  size: number;
}
