import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

/** Sizes are those of a screen 750 wide. */
interface Props {
  name?: string | (() => string | undefined);
  borderColor?: string;
  color?: string;
  /** White on this ground: the one thing that the customer probably wants. */
  ground?: string;
  width?: number;
  height?: number;
  fontSize?: number;
  marginLeft?: number;
  marginRight?: number;
  /** "contact": opens the chat, and tells of the tap once it is open. */
  openType?: 'contact';
  onClick?: () => void;
}

/** A small button with a border, as orders have them in a row. */
export const OrderButton = observer((props: Props) => {
  const { name, borderColor = '#E9E9E9', color = '#6F6F6F', ground, width, openType } = props;
  const { height = 60, fontSize = 26, marginLeft = 0, marginRight = 0, onClick } = props;
  const box = {
    borderColor: ground ?? borderColor,
    backgroundColor: ground ?? '#fff',
    height: rpx2px(height),
    borderRadius: rpx2px(height) / 2,
    marginLeft: rpx2px(marginLeft),
    marginRight: rpx2px(marginRight),
    ...(width && { width: rpx2px(width), minWidth: rpx2px(120) }),
  };
  const button = (
    <Tappable hitSlop={6} style={[styles.button, box]} onPress={() => onClick?.()}>
      <Text
        numberOfLines={1}
        style={{ fontSize: rpx2px(fontSize), color: ground ? '#fff' : color }}
      >
        {typeof name === 'function' ? name() : name}
      </Text>
    </Tappable>
  );
  if (openType !== 'contact') return button;
  return <CustomerServiceButton onCallBack={onClick}>{button}</CustomerServiceButton>;
});

const styles = createStyles({
  button: {
    borderWidth: 1,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
