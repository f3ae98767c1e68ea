import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';

interface Props {
  /** Horizontal padding of the ticket, which the line extends into. */
  padding: number;
  style?: StyleProp<ViewStyle>;
}

/** Dashed line with two notches between the halves of a ticket. */
export const TornEdge = ({ padding, style }: Props) => (
  <View style={[styles.edge, { marginHorizontal: -u(padding) }, style]}>
    <View style={[styles.notch, styles.left]} />
    <View style={styles.dashes} />
    <View style={[styles.notch, styles.right]} />
  </View>
);

const notch = 16;

const styles = createStyles({
  edge: { height: notch, justifyContent: 'center' },
  dashes: {
    height: 1,
    marginHorizontal: notch,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#D8D4CF',
  },
  notch: {
    position: 'absolute',
    width: notch,
    height: notch,
    borderRadius: notch / 2,
    backgroundColor: colors.ground,
  },
  left: { left: -notch / 2 },
  right: { right: -notch / 2 },
});
