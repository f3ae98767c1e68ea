import { ErrorMonitor } from '#/adapter/errorMonitor';
import type { Shape } from '#/utils/shape';

/** Reports responses that can't be read. */
export const reporting =
  <T>(read: Shape<T>, page: string): Shape<T> =>
  (sent) => {
    const record = read(sent);
    if (record === undefined) {
      void ErrorMonitor.pointScriptError({ error: new Error("The answer can't be read"), page });
    }
    return record;
  };
