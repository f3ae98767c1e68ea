import { observer } from 'mobx-react-lite';
import type { StyleProp, ViewStyle } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { Button } from '#/kit/Button';

interface Props {
  name?: string | (() => string | undefined);
  borderColor?: string;
  color?: string;
  /** Filled with its colour: the one thing that the customer probably wants. */
  isMain?: boolean;
  /** "contact": opens the chat, and tells of the tap once it is open. */
  openType?: 'contact';
  style?: StyleProp<ViewStyle>;
  onClick?: () => void;
}

/** One of the buttons that orders have in a row. */
export const OrderButton = observer((props: Props) => {
  const { name, borderColor = '#E9E9E9', color = '#6F6F6F', isMain = false, style } = props;
  const { openType, onClick } = props;
  const look = isMain ? { borderColor: color, backgroundColor: color } : { borderColor };
  const button = (
    <Button
      kind="second"
      size="small"
      text={typeof name === 'function' ? name() : name}
      color={isMain ? colors.ink : color}
      style={[look, style]}
      onPress={() => onClick?.()}
    />
  );
  if (openType !== 'contact') return button;
  return <CustomerServiceButton onCallBack={onClick}>{button}</CustomerServiceButton>;
});
