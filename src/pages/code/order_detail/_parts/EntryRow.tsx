import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';

interface Props {
  title?: string;
  /** What there is to see, in a word. */
  hint?: string;
  onPress: () => void;
  children?: ReactNode;
}

/** A card that leads to more about the order. */
export const EntryRow = ({ title, hint, onPress, children }: Props) => (
  <Tappable style={styles.card} onPress={onPress}>
    <View style={styles.left}>
      <Text style={styles.title}>{title}</Text>
      {children}
    </View>
    {!!hint && <Text style={styles.hint}>{hint}</Text>}
    <Icon src="/img/code/detail/ic_arrow_right_light_grey.png" style={styles.arrow} />
  </Tappable>
);

const styles = createStyles({
  card: {
    minHeight: 52,
    marginHorizontal: 16,
    marginBottom: 8,
    padding: 16,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '#fff',
  },
  left: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, color: colors.ink },
  hint: { marginLeft: 12, fontSize: 13, lineHeight: 18, color: colors.link },
  arrow: { width: 14, height: 14, marginLeft: 4 },
});
