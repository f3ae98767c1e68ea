import { TextInput, type TextInputProps, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

/** A text field in a box. Its children, such as a clear button, are at the end. */
export const InputBox = ({ placeholder, children, ...props }: TextInputProps) => (
  <View style={styles.box}>
    <TextInput
      aria-label={placeholder}
      placeholder={placeholder}
      placeholderTextColor={colors.quiet}
      selectionColor={colors.gold}
      {...props}
      style={styles.input}
    />
    {children}
  </View>
);

const styles = createStyles({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  input: { flex: 1, minWidth: 0, height: 54, padding: 0, fontSize: 16, color: colors.ink },
});
