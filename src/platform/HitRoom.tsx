import { Platform, type PressableProps, View } from 'react-native';

/** A browser knows no `hitSlop`: what lies in a button gets taps for it, also beyond its edge. */
export function HitRoom({ size }: { size: PressableProps['hitSlop'] }) {
  if (Platform.OS !== 'web' || !size) return null;
  const all = typeof size === 'number' ? size : 0;
  const { top = all, right = all, bottom = all, left = all } = typeof size === 'number' ? {} : size;
  return (
    <View
      style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }}
    />
  );
}
