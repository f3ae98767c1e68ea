import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, labelWidth } from '#/framework/units';
import { type } from '#/kit/type';

export const rowHeight = 56;
export const titleWidth = 92;

interface Props {
  title?: string;
  isLast?: boolean;
  children: ReactNode;
}

export const FormRow = ({ title, isLast = false, children }: Props) => (
  <View style={[styles.row, !isLast && styles.border]}>
    <Text style={[styles.title, labelWidth(titleWidth)]}>{title}</Text>
    {children}
  </View>
);

const styles = createStyles({
  row: {
    minHeight: rowHeight,
    marginHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
  },
  border: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.line },
  title: { ...type.label, paddingRight: 8 },
});
