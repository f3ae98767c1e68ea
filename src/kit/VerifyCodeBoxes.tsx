import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from './type';

interface Props {
  value: string;
  label?: string;
  /** Shows dots instead of digits. */
  isPassword?: boolean;
  /** The code was sent to the customer, so phones offer to fill it in. */
  isSent?: boolean;
  handleChangeInput: (text: string) => void;
}

export const codeLength = 6;
const places = Array.from({ length: codeLength }, (_, place) => place);

/** Six boxes for a code. An invisible field over them takes typed, pasted and autofilled digits. */
export function VerifyCodeBoxes(props: Props) {
  const { value, label, isPassword, isSent = !isPassword, handleChangeInput } = props;
  const [focused, setFocused] = useState(true);
  const active = focused ? Math.min(value.length, codeLength - 1) : -1;
  return (
    <View style={styles.boxes}>
      {places.map((place) => (
        <View key={place} aria-hidden style={[styles.box, place === active && styles.active]}>
          <Text style={styles.digit}>{isPassword && value[place] ? '●' : value[place]}</Text>
          {place === active && !value[place] && <View style={styles.cursor} />}
        </View>
      ))}
      <TextInput
        aria-label={label}
        style={styles.field}
        value={value}
        maxLength={codeLength}
        inputMode="numeric"
        autoComplete={isSent ? 'one-time-code' : 'off'}
        secureTextEntry={!isSent}
        autoFocus
        caretHidden
        onChangeText={handleChangeInput}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </View>
  );
}

const styles = createStyles({
  boxes: { flexDirection: 'row', justifyContent: 'space-between' },
  box: {
    width: 44,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: 'transparent',
    backgroundColor: colors.ground,
  },
  active: { borderColor: colors.gold, backgroundColor: '#fff' },
  digit: type.title,
  cursor: { position: 'absolute', width: 2, height: 22, backgroundColor: colors.gold },
  field: {
    position: 'absolute',
    // Puts the digits left of the boxes, so that a tap on any box sets the cursor behind the last
    // digit.
    left: -120,
    right: 0,
    top: 0,
    bottom: 0,
    padding: 0,
    fontSize: 16,
    // Phones ignore taps on fully transparent elements.
    opacity: 0.02,
  },
});
