import type { PressableProps } from 'react-native';

/**
 * Browsers don't support `hitSlop`. An element inside the button that reaches beyond its edges
 * catches those taps.
 */
export function hitRoom(size: PressableProps['hitSlop']) {
  if (!size) return null;
  const all = typeof size === 'number' ? size : 0;
  const { top = all, right = all, bottom = all, left = all } = typeof size === 'number' ? {} : size;
  return (
    <div style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }} />
  );
}
