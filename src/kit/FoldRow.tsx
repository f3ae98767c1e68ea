import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { Icon } from './Icon';
import { textStyles } from './type';

interface Props {
  isOpen: boolean;
  onPress: () => void;
  /** Texts of the button while the list is closed and open. */
  more: string | undefined;
  less: string | undefined;
}

/** The button below a shortened list that shows or hides the rest. */
export const FoldRow = ({ isOpen, onPress, more, less }: Props) => (
  <Tappable aria-expanded={isOpen} style={styles.row} onPress={onPress}>
    <Text style={textStyles.text}>{isOpen ? less : more}</Text>
    <Icon src="/img/common/gray_arrow_down.png" style={[styles.arrow, isOpen && styles.turned]} />
  </Tappable>
);

const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  arrow: { width: 12, height: 12 },
  turned: { transform: [{ rotate: '180deg' }] },
});
