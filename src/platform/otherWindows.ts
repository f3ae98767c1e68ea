import type { Shape } from '#/utils/shape';

/**
 * Calls `listen` when another window of the app has stored a value. A phone has only one window.
 */
export const onStoredElsewhere = <T>(
  _key: string,
  _shape: Shape<T>,
  _listen: (value: T) => void,
) => {};
