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

/** Painted from the top to the bottom. */
export const GradientView = ({ startColor, centerColor, endColor, ...view }: Props) => (
  <LinearGradient
    colors={centerColor ? [startColor, centerColor, endColor] : [startColor, endColor]}
    {...view}
  />
);
