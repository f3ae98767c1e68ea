import type { ViewStyle } from 'react-native';
import type { MallNavigation } from '#/api/records/mallPage';
import { getSystemInfoSync } from '#/platform/systemInfo';

type Frame = Pick<MallNavigation, 'marginLeftRight' | 'marginUpDown' | 'radius'>;

/**
 * Margins and radius of a module. The server sends them in points of the phone, not design units.
 */
export const framed = ({ marginLeftRight, marginUpDown, radius }: Frame): ViewStyle => ({
  marginHorizontal: marginLeftRight,
  marginVertical: marginUpDown,
  borderRadius: radius,
  overflow: 'hidden',
});

export const widthInside = ({ marginLeftRight = 0 }: Frame) =>
  getSystemInfoSync().windowWidth - 2 * marginLeftRight;
