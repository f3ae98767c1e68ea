import { observer } from 'mobx-react-lite';
import type { StyleProp, ViewStyle } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';

interface Props {
  name?: string | (() => string | undefined);
  /** Fills the button, so that it stands out from the others. */
  isMain?: boolean;
  /** "contact" opens the customer service chat and calls `onClick` once it is open. */
  openType?: 'contact';
  style?: StyleProp<ViewStyle>;
  onClick?: () => void;
}

export const OrderButton = observer((props: Props) => {
  const { name, isMain = false, openType, style, onClick } = props;
  const button = (
    <Button
      kind={isMain ? 'main' : 'second'}
      size="small"
      text={typeof name === 'function' ? name() : name}
      color={isMain ? undefined : colors.text}
      style={[!isMain && styles.second, style]}
      onPress={() => onClick?.()}
    />
  );
  if (openType !== 'contact') return button;
  return <CustomerServiceButton onCallBack={onClick}>{button}</CustomerServiceButton>;
});

const styles = createStyles({ second: { borderColor: colors.line } });
