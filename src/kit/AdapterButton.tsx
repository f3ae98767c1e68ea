import type { StyleProp, ViewStyle } from 'react-native';
import { Button } from './Button';
import { Foot } from './Foot';
import { FootRoom } from './FootRoom';

interface Props {
  title?: string;
  /** Background of the button. */
  color?: string;
  /** Looks disabled but stays tappable, so that the page can say what is missing. */
  disable?: boolean;
  customStyle?: StyleProp<ViewStyle>;
  /** Leaves only the space for the phone's navigation bar. */
  isOnlyEmpty?: boolean;
  onClick?: () => void;
}

/** The main button at the foot of a page. */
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
