import { StyleSheet, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block, type BlockProps } from '#/kit/Block';

export const DetailCard = ({ style, ...block }: BlockProps) => (
  <Block {...block} style={[styles.card, style]} />
);

export const CardLine = () => <View style={styles.line} />;

const styles = createStyles({
  card: { marginHorizontal: 16, borderRadius: 8 },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.line },
});
