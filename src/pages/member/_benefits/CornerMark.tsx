import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** At the upper right of a benefit's icon. */
export const CornerMark = ({ text }: { text?: string }) => <Text style={styles.mark}>{text}</Text>;

const styles = createStyles({
  mark: {
    ...type.mark,
    position: 'absolute',
    top: -8,
    left: '55%',
    paddingHorizontal: 5,
    borderRadius: 7,
    borderBottomLeftRadius: 0,
    overflow: 'hidden',
    color: '#fff',
    backgroundColor: '#E25E5C',
  },
});
