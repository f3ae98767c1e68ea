import type { Shape } from '#/utils/shape';

/**
 * Reads a single record. It needs no number of its own: `known` contains that by which it was asked
 * for. An empty response contains no record.
 */
export const detailFrom =
  <T extends object>(record: Shape<T>, known?: Partial<T>): Shape<T> =>
  (sent) => {
    const found = Object.keys(sent ?? {}).length ? record(sent) : undefined;
    return found && { ...found, ...known };
  };
