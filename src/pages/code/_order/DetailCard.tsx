import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block, type BlockProps } from '#/kit/Block';

export const DetailCard = ({ style, ...block }: BlockProps) => (
  <Block {...block} style={[styles.card, style]} />
);

export const CardLine = () => <View style={styles.line} />;

/** The amounts of an order, below a line. */
export const CardSums = ({ children }: { children: ReactNode }) => (
  <View style={styles.sums}>{children}</View>
);

const styles = createStyles({
  card: { marginHorizontal: 16, borderRadius: 8 },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.line },
  sums: { paddingVertical: 6 },
});
