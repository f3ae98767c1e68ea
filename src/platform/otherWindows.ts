import type { Shape } from '#/utils/shape';

/** Tells what another window of the app has stored. A phone has one window. */
export const onStoredElsewhere = <T>(
  _key: string,
  _shape: Shape<T>,
  _listen: (value: T) => void,
) => {};
