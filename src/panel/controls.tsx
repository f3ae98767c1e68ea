import type { ReactNode } from 'react';
import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { Tappable } from '#/platform/Tappable';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  );
}

interface ChoiceProps<T> {
  label: string;
  value: T;
  options: [text: string, value: NoInfer<T>][];
  onChange: (value: NoInfer<T>) => void;
}

export function Choice<T>({ label, value, options, onChange }: ChoiceProps<T>) {
  const chosen = JSON.stringify(value);
  return (
    <View style={styles.row} role="radiogroup" aria-label={label}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.options}>
        {options.map(([text, option]) => {
          const selected = JSON.stringify(option) === chosen;
          return (
            <Tappable
              key={text}
              role="radio"
              aria-checked={selected}
              style={[styles.option, selected && styles.selected]}
              onPress={() => onChange(option)}
            >
              <Text style={[styles.optionText, selected && styles.selectedText]}>{text}</Text>
            </Tappable>
          );
        })}
      </View>
    </View>
  );
}

interface SenderProps {
  label: string;
  placeholder: string;
  action: string;
  onSend: (text: string) => void;
}

/** A text field with a button that sends its text. */
export function Sender({ label, placeholder, action, onSend }: SenderProps) {
  const [text, setText] = useState('');
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <TextInput
        style={styles.input}
        aria-label={label}
        placeholder={placeholder}
        placeholderTextColor="#B5AFA8"
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => onSend(text)}
      />
      <Button text={action} onPress={() => onSend(text)} />
    </View>
  );
}

export const Button = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Tappable style={styles.button} onPress={onPress}>
    <Text style={styles.buttonText}>{text}</Text>
  </Tappable>
);

const styles = StyleSheet.create({
  section: { gap: 10, padding: 18, borderRadius: 14, backgroundColor: '#fff' },
  title: { fontSize: 13, fontWeight: '600', color: '#343434' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { width: 92, fontSize: 13, color: '#777' },
  options: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  option: {
    paddingVertical: 5,
    paddingHorizontal: 11,
    borderRadius: 14,
    backgroundColor: '#F5F1EC',
  },
  selected: { backgroundColor: '#343434' },
  optionText: { fontSize: 12, color: '#5C564F' },
  selectedText: { color: '#fff' },
  input: {
    flex: 1,
    minWidth: 0,
    height: 32,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: '#E6E0D8',
    borderRadius: 8,
    fontSize: 13,
  },
  button: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 8,
    backgroundColor: '#DBA871',
  },
  buttonText: { fontSize: 13, fontWeight: '600', color: '#343434' },
});
