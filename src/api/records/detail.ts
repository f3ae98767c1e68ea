import { isRecord, type Shape } from '#/utils/shape';

/**
 * Reads a single record. If the server leaves out its number, that is in `known`, by which the record
 * was asked for. An empty response contains no record.
 */
export const detailFrom =
  <T extends object>(record: Shape<T>, known: Partial<T> = {}): Shape<T> =>
  (sent) => {
    if (!isRecord(sent) || !Object.keys(sent).length) return undefined;
    const missing = Object.entries(known).filter(([name]) => !sent[name as never]);
    return record({ ...sent, ...Object.fromEntries(missing) });
  };
