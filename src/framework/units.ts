import { StyleSheet } from 'react-native';
import { fontScale, windowWidth } from '#/platform/windowWidth';

/** Converts a length of the design, which is 375 wide, to points of this window. */
export const u = (length: number) => (length * windowWidth()) / 375;

/** The phone's text size as a factor, at least 1. Fixed heights of texts have to be multiplied by it. */
export const textScale = () => Math.max(1, fontScale());

/** Whether texts are so large that what usually shares a line needs one of its own. */
export const hasLargeText = () => textScale() >= 1.3;

/** Width of a column of labels. It grows with large texts, but leaves room for the values. */
export const labelWidth = (length: number) => ({ width: u(length) * Math.min(textScale(), 1.4) });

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

/**
 * `StyleSheet.create` for lengths of the 375-wide design. The styles are created when first read,
 * and again after the window has changed: observers render again then. A constant computed from a
 * style is not updated.
 */
export const createStyles = <T extends StyleSheet.NamedStyles<T> | StyleSheet.NamedStyles<unknown>>(
  styles: T & StyleSheet.NamedStyles<unknown>,
): T => {
  let made: { width: number; sheet: T } | undefined;
  return new Proxy(styles, {
    get(_, name) {
      const width = windowWidth();
      if (made?.width !== width) made = { width, sheet: StyleSheet.create(scale(styles) as T) };
      return made.sheet[name as keyof T];
    },
  });
};
