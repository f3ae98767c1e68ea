import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from './FootRoom';

interface Props {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Stays in view while what is above it scrolls: a page's main button, or an amount beside it. */
export const Foot = ({ style, children }: Props) => (
  <View style={styles.foot}>
    <View style={[styles.content, style]}>{children}</View>
    <FootRoom />
  </View>
);

const styles = createStyles({
  foot: { borderTopWidth: 1, borderColor: colors.line, backgroundColor: '#fff' },
  content: { paddingVertical: 10, paddingHorizontal: 16 },
});
