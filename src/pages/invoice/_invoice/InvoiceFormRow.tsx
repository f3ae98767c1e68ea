import type { ReactNode } from 'react';
import { Text, type TextInputProps, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText, labelWidth } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';

interface Props {
  menuTitle?: string;
  /** Text before the arrow of a row that opens another page. */
  explain?: string;
  problem?: string;
  isLast?: boolean;
  onPress?: () => void;
  children?: ReactNode;
}

export function InvoiceFormRow(props: Props) {
  const { menuTitle, explain, problem, isLast = false, onPress, children } = props;
  const isStacked = hasLargeText();
  const place = !isStacked && styles.beside;
  const content = (
    <>
      <View style={styles.line}>
        <View style={[styles.parts, isStacked && styles.stacked]}>
          <Text style={[styles.title, !isStacked && labelWidth(104)]}>{menuTitle}</Text>
          {onPress ? (
            <View style={[styles.values, place]}>
              <View>{children}</View>
              <Text style={styles.explain}>{explain}</Text>
            </View>
          ) : (
            <View style={place}>{children}</View>
          )}
        </View>
        {onPress && <Icon src="/img/common/a_arrow.png" style={styles.arrow} />}
      </View>
      {!!problem && (
        <AlertText style={[styles.problem, !isStacked && styles.indented]}>{problem}</AlertText>
      )}
    </>
  );
  const look = [styles.row, !isLast && styles.border];
  return onPress ? (
    <Tappable style={look} onPress={onPress}>
      {content}
    </Tappable>
  ) : (
    <View style={look}>{content}</View>
  );
}

type InputProps = Omit<TextInputProps, 'style' | 'children'> & Omit<Props, 'onPress' | 'children'>;

export const InvoiceInputRow = ({ menuTitle, problem, isLast, ...input }: InputProps) => (
  <InvoiceFormRow menuTitle={menuTitle} problem={problem} isLast={isLast}>
    <TextField
      aria-label={menuTitle}
      aria-invalid={!!problem}
      maxLength={140}
      placeholderTextColor={colors.quiet}
      selectionColor={colors.gold}
      autoCorrect={false}
      {...input}
      style={styles.input}
    />
  </InvoiceFormRow>
);

/** Read-only row; hidden if it is empty. */
export const InvoiceInfoRow = ({ menuTitle, content }: { menuTitle?: string; content?: string }) =>
  content ? (
    <View style={styles.info}>
      <Text style={[styles.label, labelWidth(104)]}>{menuTitle}</Text>
      <Text selectable style={styles.value}>
        {content}
      </Text>
    </View>
  ) : null;

const styles = createStyles({
  row: { marginHorizontal: 16, paddingVertical: 2 },
  border: { borderBottomWidth: 0.5, borderBottomColor: colors.line },
  line: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  parts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  stacked: { flexDirection: 'column', alignItems: 'stretch', gap: 0, paddingVertical: 8 },
  title: type.label,
  beside: { flex: 1, minWidth: 0 },
  // An amount stays whole: the text beside it moves below it if there is no room.
  values: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  explain: { ...type.note, flexShrink: 1 },
  arrow: { width: 12, height: 12 },
  problem: { ...type.note, paddingBottom: 10, color: colors.red },
  indented: { marginLeft: 116 },
  input: { minHeight: 48, padding: 0, fontSize: 15, color: colors.ink, outlineWidth: 0 },
  info: { flexDirection: 'row', gap: 12 },
  label: { ...type.text, color: colors.quiet },
  value: { ...type.label, flex: 1, fontWeight: '400' },
});
