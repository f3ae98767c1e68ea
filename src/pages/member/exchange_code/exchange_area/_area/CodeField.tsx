import type { ReactNode } from 'react';
import { TextInput, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

interface Props {
  value: string;
  placeholder?: string;
  onChange: (text: string) => void;
  /** At its end. */
  children?: ReactNode;
}

/** Codes are printed in capitals. */
export const CodeField = ({ value, placeholder, onChange, children }: Props) => (
  <View style={styles.field}>
    <TextInput
      aria-label={placeholder}
      style={styles.input}
      value={value}
      placeholder={placeholder}
      placeholderTextColor={colors.quiet}
      selectionColor={colors.gold}
      autoCapitalize="characters"
      autoComplete="off"
      autoCorrect={false}
      spellCheck={false}
      onChangeText={(text) => onChange(text.toUpperCase())}
    />
    {children}
  </View>
);

const styles = createStyles({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  input: { flex: 1, minWidth: 0, height: 52, padding: 0, fontSize: 16, color: colors.ink },
});
