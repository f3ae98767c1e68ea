import type { StyleProp, ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';

interface Props {
  checked: boolean;
  name?: string;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
  children?: React.ReactNode;
}

const pictures = {
  on: '/img/common/round-black-selected.png',
  off: '/img/common/round-white-unselected.png',
};

/** A round checkbox. Its children can be tapped as well. */
export const Tick = ({ checked, name, style, onPress, children }: Props) => (
  <Tappable
    role="checkbox"
    aria-checked={checked}
    aria-label={name}
    hitSlop={6}
    style={[styles.tick, style]}
    onPress={onPress}
  >
    <Icon src={checked ? pictures.on : pictures.off} style={styles.icon} />
    {children}
  </Tappable>
);

const styles = createStyles({
  tick: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 18, height: 18 },
});
