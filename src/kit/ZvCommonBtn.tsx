import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { Button } from './Button';

interface Props {
  text?: string;
  btStyle?: 'light' | 'dark';
  disabled?: boolean;
  loading?: boolean;
  compStyle?: StyleProp<ViewStyle>;
  onClick?: () => void;
  /**
   * `plain`, `openType` and `textStyle` are for other hosts of the shared pages. The app ignores
   * them.
   */
  plain?: boolean;
  openType?: string;
  textStyle?: StyleProp<TextStyle>;
}

/** The kit's `Button` with the name and props that the shared pages use. */
export const ZvCommonBtn = ({ btStyle, loading, compStyle, onClick, ...props }: Props) => (
  <Button
    {...props}
    kind={btStyle === 'dark' ? 'main' : 'second'}
    isAtWork={loading}
    style={compStyle}
    onPress={onClick}
  />
);
