export interface PageOf<T> {
  records: T[];
  /** Number of records on all pages. */
  total?: number;
  current?: number;
  pages?: number;
  size?: number;
}

export interface PageQuery {
  /** Starts at 1. */
  current: number;
  size: number;
}
