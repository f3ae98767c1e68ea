import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

interface Props {
  label?: string;
  hasLine?: boolean;
  children: ReactNode;
}

export const ProfileRow = ({ label, hasLine, children }: Props) => (
  <View style={[styles.row, hasLine && styles.line]}>
    <Text style={styles.label}>{label}</Text>
    <View style={styles.value}>{children}</View>
  </View>
);

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    paddingHorizontal: 16,
    gap: 16,
  },
  line: { borderBottomWidth: 0.5, borderColor: '#F0F2F6' },
  label: { flexShrink: 1, fontSize: 15, color: colors.ink },
  value: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 4,
  },
});
