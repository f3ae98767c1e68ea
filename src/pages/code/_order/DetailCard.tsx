import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

/** What belongs together on the order's page. */
export const DetailCard = ({ children }: { children: ReactNode }) => (
  <View style={styles.card}>{children}</View>
);

export const CardLine = () => <View style={styles.line} />;

const styles = createStyles({
  card: {
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.line },
});
