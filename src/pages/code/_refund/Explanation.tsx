import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { TextField } from '#/platform/TextField';

const longest = 30;

interface Props {
  label?: string;
  hint?: string;
  value: string;
  onChange: (value: string) => void;
  /** Called when the customer presses the submit key of the keyboard. */
  onSubmit?: () => void;
}

/** Text field for the explanation of a refund request. */
export const Explanation = ({ label, hint, value, onChange, onSubmit }: Props) => (
  <View style={styles.box}>
    <TextField
      multiline
      submitBehavior="blurAndSubmit"
      aria-label={label}
      placeholder={hint}
      placeholderTextColor={colors.quiet}
      maxLength={longest}
      value={value}
      style={styles.input}
      onChangeText={onChange}
      onSubmitEditing={onSubmit}
    />
    <Text style={styles.count}>
      {value.length} / {longest}
    </Text>
  </View>
);

const styles = createStyles({
  box: {
    height: 112,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  input: { ...type.text, flex: 1, padding: 0, color: colors.ink, textAlignVertical: 'top' },
  count: { ...type.note, marginTop: 4, textAlign: 'right' },
});
