/** One page of a list, in the format of the paged responses. Pages are counted from 1. */
export function pageOf<Item>(all: readonly Item[], page: unknown, pageSize: unknown = 10) {
  const current = Number(page) || 1;
  const size = Number(pageSize) || 10;
  return {
    records: all.slice((current - 1) * size, current * size),
    total: all.length,
    size,
    current,
    pages: Math.ceil(all.length / size),
  };
}
