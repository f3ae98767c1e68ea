import type { ViewStyle } from 'react-native';
import type { MallNavigation } from '#/api/records/mallPage';
import { getSystemInfoSync } from '#/platform/systemInfo';

type Frame = Pick<MallNavigation, 'marginLeftRight' | 'marginUpDown' | 'radius'>;

/** Whoever composes a page gives its distances in points of the phone. */
export const framed = ({ marginLeftRight, marginUpDown, radius }: Frame): ViewStyle => ({
  marginHorizontal: marginLeftRight,
  marginVertical: marginUpDown,
  borderRadius: radius,
  overflow: 'hidden',
});

export const widthInside = ({ marginLeftRight = 0 }: Frame) =>
  getSystemInfoSync().windowWidth - 2 * marginLeftRight;
