import type { ComponentProps, ReactNode } from 'react';
import {
  type Role,
  type StyleProp,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Tappable } from './Tappable';

// What rows are made of that come by the hundred. A browser draws one element for each.

export interface PlainViewProps {
  role?: Role;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A place that nobody measures or touches. */
export const PlainView = (props: PlainViewProps) => <View {...props} />;

export interface PlainTextProps {
  /** The most that it takes. */
  lines?: number;
  style?: StyleProp<TextStyle>;
  /** Words, and no other text. */
  children?: ReactNode;
}

export const PlainText = ({ lines, ...props }: PlainTextProps) => (
  <Text numberOfLines={lines} {...props} />
);

export type PlainButtonProps = Pick<
  ComponentProps<typeof Tappable>,
  | 'aria-busy'
  | 'aria-disabled'
  | 'aria-label'
  | 'children'
  | 'disabled'
  | 'hitSlop'
  | 'onPress'
  | 'style'
>;

/** A `Tappable` that is a button and hears of nothing but its tap. */
export const PlainButton = (props: PlainButtonProps) => <Tappable {...props} />;
