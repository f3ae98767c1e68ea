/** One page of a list. */
export interface PageOf<T> {
  records: T[];
  /** Of all pages together. */
  total?: number;
  current: number;
  pages?: number;
  size: number;
}

export interface PageQuery {
  /** From 1. */
  current: number;
  size: number;
}
