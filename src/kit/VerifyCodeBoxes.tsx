import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from './type';

interface Props {
  value: string;
  label?: string;
  /** Shows dots in place of the digits. */
  isPassword?: boolean;
  handleChangeInput: (text: string) => void;
}

export const codeLength = 6;
const places = Array.from({ length: codeLength }, (_, place) => place);

/** Six boxes; an unseen field over them takes what is typed, pasted or filled in from a text message. */
export function VerifyCodeBoxes({ value, label, isPassword, handleChangeInput }: Props) {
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
        autoComplete={isPassword ? 'off' : 'one-time-code'}
        secureTextEntry={isPassword}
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
    // The digits lie left of the boxes, so that a tap on any box puts the cursor behind the last one.
    left: -120,
    right: 0,
    top: 0,
    bottom: 0,
    padding: 0,
    fontSize: 16,
    // Phones give no taps to what is wholly transparent.
    opacity: 0.02,
  },
});
