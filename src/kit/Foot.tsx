import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from './FootRoom';

interface Props {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The fixed foot of a page, below its scrolling content. */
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
