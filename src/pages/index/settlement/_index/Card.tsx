import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

/** A white box for related rows of the checkout. It provides their margins. */
export const Card = ({ children }: { children: ReactNode }) => (
  <View style={styles.card}>{children}</View>
);

export const Line = () => <View style={styles.line} />;

const styles = createStyles({
  card: {
    marginHorizontal: 12,
    marginTop: 10,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.line },
});
