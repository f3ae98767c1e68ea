import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Text, TextInput, type TextInputProps, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { loginTexts } from '#/texts/login';

interface FieldProps extends Omit<TextInputProps, 'style'> {
  /** Content beside the text field, on the same line. */
  before?: ReactNode;
  after?: ReactNode;
}

export function Field({ before, after, ...input }: FieldProps) {
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.field, focused && styles.focused]}>
      {before}
      <TextInput
        aria-label={input.placeholder}
        placeholderTextColor={colors.quiet}
        selectionColor={colors.gold}
        {...input}
        style={styles.input}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
      {after}
    </View>
  );
}

interface ContactProps {
  value: string;
  placeholder?: string;
  onInput: (text: string) => void;
  /** Called when the keyboard's submit key is tapped. */
  onSubmit?: () => void;
}

/** Input for a phone number. Its calling code opens the list of all codes. */
export const PhoneInput = observer(
  ({ value, placeholder, onInput, onSubmit, code }: ContactProps & { code: string }) => {
    const zone = (
      <Tappable
        aria-label={`${loginTexts.zone} +${code}`}
        style={styles.zone}
        onPress={() => Navigator.to(routes.zoneSelect)}
      >
        <Text style={styles.code}>+{code}</Text>
        <Icon src="/img/my/icon_down.png" style={styles.arrow} />
        <View style={styles.divider} />
      </Tappable>
    );
    return (
      <Field
        before={zone}
        value={value}
        placeholder={placeholder}
        inputMode="numeric"
        autoComplete="tel-national"
        autoFocus
        onChangeText={onInput}
        onSubmitEditing={onSubmit}
      />
    );
  },
);

export const EmailInput = ({ value, placeholder, onInput, onSubmit }: ContactProps) => (
  <Field
    value={value}
    placeholder={placeholder}
    inputMode="email"
    autoComplete="email"
    autoCapitalize="none"
    autoCorrect={false}
    autoFocus
    onChangeText={onInput}
    onSubmitEditing={onSubmit}
  />
);

const styles = createStyles({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  focused: { borderColor: colors.gold },
  input: { flex: 1, minWidth: 0, height: 56, padding: 0, fontSize: 18, color: colors.ink },
  zone: { flexDirection: 'row', alignItems: 'center', height: 56 },
  code: { ...type.heading, fontWeight: '500' },
  arrow: { width: 14, height: 14, marginLeft: 6 },
  divider: { width: 1, height: 18, marginLeft: 14, backgroundColor: colors.line },
});
