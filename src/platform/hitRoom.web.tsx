import type { PressableProps } from 'react-native';

/**
 * A browser knows no `hitSlop`: what lies in a button gets taps for it, also beyond its edge. Many buttons of a long
 * list have none, and draw nothing for it.
 */
export function hitRoom(size: PressableProps['hitSlop']) {
  if (!size) return null;
  const all = typeof size === 'number' ? size : 0;
  const { top = all, right = all, bottom = all, left = all } = typeof size === 'number' ? {} : size;
  return (
    <div style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }} />
  );
}
