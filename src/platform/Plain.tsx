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

// Building blocks for rows of long lists. In a browser, each is a single element.

export interface PlainViewProps {
  role?: Role;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A `View` without layout and touch events. */
export const PlainView = (props: PlainViewProps) => <View {...props} />;

export interface PlainTextProps {
  /** Maximum number of lines. */
  lines?: number;
  style?: StyleProp<TextStyle>;
  /** What screen readers of phones say instead of the text. */
  'aria-label'?: string;
  /** Plain text; nested `Text` is not supported. */
  children?: ReactNode;
}

export const PlainText = ({ lines, ...props }: PlainTextProps) => (
  <Text numberOfLines={lines} {...props} />
);

export type PlainButtonProps = Pick<
  ComponentProps<typeof Tappable>,
  | 'accessibilityLabel'
  | 'aria-busy'
  | 'aria-disabled'
  | 'aria-label'
  | 'children'
  | 'disabled'
  | 'hitSlop'
  | 'onPress'
  | 'style'
>;

/** A `Tappable` that is always a button and has no events besides `onPress`. */
export const PlainButton = (props: PlainButtonProps) => <Tappable {...props} />;
