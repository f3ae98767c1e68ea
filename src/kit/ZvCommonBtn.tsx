import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { Button } from './Button';

interface Props {
  text?: string;
  btStyle?: 'light' | 'dark';
  disabled?: boolean;
  loading?: boolean;
  compStyle?: StyleProp<ViewStyle>;
  onClick?: () => void;
  /** Set for other hosts of the same pages; on a phone they change nothing. */
  plain?: boolean;
  openType?: string;
  textStyle?: StyleProp<TextStyle>;
}

/** The kit's `Button` under the name and with the properties that shared pages know. */
export const ZvCommonBtn = ({ btStyle, loading, compStyle, onClick, ...props }: Props) => (
  <Button
    {...props}
    kind={btStyle === 'dark' ? 'main' : 'second'}
    isAtWork={loading}
    style={compStyle}
    onPress={onClick}
  />
);
