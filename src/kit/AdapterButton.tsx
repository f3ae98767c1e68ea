import type { StyleProp, ViewStyle } from 'react-native';
import { Button } from './Button';
import { Foot } from './Foot';
import { FootRoom } from './FootRoom';

interface Props {
  title?: string;
  /** Of the button's ground. */
  color?: string;
  /** The button still takes the tap: the page says what is missing. */
  disable?: boolean;
  customStyle?: StyleProp<ViewStyle>;
  /** Nothing but the room that the phone's own bar needs. */
  isOnlyEmpty?: boolean;
  onClick?: () => void;
}

/** The one button at the foot of a page. */
export function AdapterButton(props: Props) {
  const { title, color, disable, customStyle, isOnlyEmpty = false, onClick } = props;
  if (isOnlyEmpty) return <FootRoom />;
  return (
    <Foot style={customStyle}>
      <Button
        text={title}
        aria-disabled={disable}
        style={color ? { backgroundColor: color } : undefined}
        onPress={onClick}
      />
    </Foot>
  );
}
