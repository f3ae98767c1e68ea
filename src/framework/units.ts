import { StyleSheet } from 'react-native';
import { getSystemInfoSync } from '#/platform/systemInfo';

/** Design units of the pixel transform, and how designs of another width are brought to it. */
const transform = { designWidth: 750, deviceRatio: { 750: 1 } as Record<number, number> };

export function setPixelTransform(designWidth: number, deviceRatio: Record<number, number>) {
  Object.assign(transform, { designWidth, deviceRatio });
}

/** A length of a design of the given width, in points of this window. */
export function pxTransform(length: number, width = transform.designWidth): number {
  const { windowWidth } = getSystemInfoSync();
  return (length * (transform.deviceRatio[width] ?? 1) * windowWidth) / transform.designWidth;
}

/** One unit of the 375-wide screen on which the pages are drawn. */
const unit = getSystemInfoSync().windowWidth / 375 || 1;

/** A length of the 375-wide screen, in points of this window. */
export const u = (length: number) => length * unit;

const unscaled = new Set([
  'aspectRatio',
  'elevation',
  'flex',
  'flexGrow',
  'flexShrink',
  'fontWeight',
  'opacity',
  'scale',
  'scaleX',
  'shadowOpacity',
  'zIndex',
]);

function scale(value: unknown, key = ''): unknown {
  if (typeof value === 'number') {
    // A hairline stays the thinnest line that the screen can draw.
    return unscaled.has(key) || value === StyleSheet.hairlineWidth ? value : u(value);
  }
  if (Array.isArray(value)) return value.map((item) => scale(item));
  if (value && typeof value === 'object') {
    return Object.fromEntries(
      Object.entries(value).map(([name, item]) => [name, scale(item, name)]),
    );
  }
  return value;
}

/** `StyleSheet.create` for lengths of the 375-wide screen. */
export const createStyles = <T extends StyleSheet.NamedStyles<T> | StyleSheet.NamedStyles<unknown>>(
  styles: T & StyleSheet.NamedStyles<unknown>,
): T => StyleSheet.create(scale(styles) as T);
