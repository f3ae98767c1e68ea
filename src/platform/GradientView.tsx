import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  startColor: string;
  centerColor?: string;
  endColor: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A gradient from top to bottom. */
export const GradientView = ({ startColor, centerColor, endColor, ...view }: Props) => (
  <LinearGradient
    colors={centerColor ? [startColor, centerColor, endColor] : [startColor, endColor]}
    {...view}
  />
);
