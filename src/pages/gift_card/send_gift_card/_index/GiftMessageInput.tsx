import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { TextField } from '#/platform/TextField';

interface Props {
  label?: string;
  /** Text that is sent if the customer writes nothing. */
  placeholder?: string;
  value: string;
  /** The gift is being created. */
  isLocked: boolean;
  onChangeText: (text: string) => void;
}

const longest = 50;

/** Input for a short message without line breaks. */
export function GiftMessageInput({ label, placeholder, value, isLocked, onChangeText }: Props) {
  const write = (text: string) => {
    if (text.length <= longest) onChangeText(text.replace(/\r?\n/g, ' '));
  };
  return (
    <View style={styles.paper}>
      <View style={styles.frame}>
        <Text role="heading" style={styles.heading}>
          {label}
        </Text>
        {isLocked ? (
          <Text style={styles.words}>{value || placeholder}</Text>
        ) : (
          <TextField
            autoFocus
            multiline
            blurOnSubmit
            returnKeyType="done"
            autoCapitalize="none"
            aria-label={label}
            maxLength={longest}
            placeholder={placeholder}
            placeholderTextColor={colors.quiet}
            selectionColor={colors.gold}
            value={value}
            style={styles.words}
            onChangeText={write}
            onSubmitEditing={({ nativeEvent }) => write(nativeEvent.text)}
          />
        )}
        <Text style={styles.left}>{longest - value.length}</Text>
      </View>
    </View>
  );
}

const styles = createStyles({
  paper: {
    flexGrow: 1,
    maxHeight: 260,
    padding: 8,
    borderRadius: 14,
    backgroundColor: '#FFFDF9',
    boxShadow: '0 4px 14px rgba(80, 50, 20, 0.08)',
  },
  frame: {
    flexGrow: 1,
    padding: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#E3C9A8',
    borderRadius: 9,
  },
  heading: { ...type.note, color: colors.link },
  words: {
    flexGrow: 1,
    minHeight: 90,
    marginTop: 8,
    padding: 0,
    fontSize: 17,
    lineHeight: 28,
    color: colors.ink,
    textAlignVertical: 'top',
  },
  left: { ...type.note, textAlign: 'right' },
});
