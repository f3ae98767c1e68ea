import type { ViewStyle } from 'react-native';

export type ShadowStyle = Pick<
  ViewStyle,
  'elevation' | 'shadowColor' | 'shadowOffset' | 'shadowOpacity' | 'shadowRadius'
>;

/** The shadow of a card at this height above the page. None below 0. */
export function getRnShadowStyle(
  level: number,
  useGiven = false,
  given: ShadowStyle = {
    elevation: level + 1,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.22,
    shadowRadius: 1.23,
  },
): ShadowStyle {
  if (level < 0) return {};
  if (useGiven) return given;
  const elevation = level + 1;
  return {
    elevation,
    shadowColor: '#000000',
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: (18 + 2 * elevation) / 100,
    shadowRadius: (100 + 41 * elevation) / 100,
  };
}
