import { StyleSheet, Text, TextInput, View } from 'react-native';
import { DialogRoom } from './DialogRoom';
import { Layer } from './Layer';
import { Tappable } from './Tappable';

interface DialogButton {
  text: string;
  color?: string;
  strong?: boolean;
  onPress: () => void;
}

interface Props {
  title?: string;
  content?: string;
  buttons: DialogButton[];
  input?: { value: string; placeholder: string; onChange: (text: string) => void };
  /** Called on Escape and the back key. */
  onBack?: () => void;
}

/** A dialog that looks like a system alert. Two buttons share a row, more form a column. */
export function Dialog({ title, content, buttons, input, onBack }: Props) {
  const row = buttons.length <= 2;
  return (
    <Layer role="alertdialog" name={title || content} onClose={onBack}>
      <DialogRoom>
        <View style={styles.card}>
          <View style={styles.texts}>
            {!!title && <Text style={styles.title}>{title}</Text>}
            {!!content && <Text style={title ? styles.content : styles.lone}>{content}</Text>}
            {input && (
              <TextInput
                style={styles.input}
                value={input.value}
                placeholder={input.placeholder}
                placeholderTextColor="#999"
                onChangeText={input.onChange}
                autoFocus
              />
            )}
          </View>
          <View style={row ? styles.row : undefined}>
            {buttons.map((button, index) => (
              <Tappable
                key={button.text}
                onPress={button.onPress}
                style={[styles.button, row && styles.rowButton, row && index > 0 && styles.divided]}
              >
                <Text
                  style={[
                    styles.buttonText,
                    button.strong && styles.strong,
                    !!button.color && { color: button.color },
                  ]}
                >
                  {button.text}
                </Text>
              </Tappable>
            ))}
          </View>
        </View>
      </DialogRoom>
    </Layer>
  );
}

const hairline = { borderColor: '#ECEAE7' };

const styles = StyleSheet.create({
  card: {
    width: '80%',
    maxWidth: 300,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  texts: { paddingVertical: 24, paddingHorizontal: 22, gap: 10 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '600', textAlign: 'center', color: '#343434' },
  content: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: '#777' },
  lone: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: '#343434' },
  input: {
    ...hairline,
    height: 42,
    borderWidth: 1,
    borderRadius: 8,
    paddingHorizontal: 12,
    fontSize: 15,
    color: '#343434',
  },
  row: { flexDirection: 'row' },
  button: {
    ...hairline,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rowButton: { flex: 1 },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth },
  buttonText: { fontSize: 16, color: '#777', textAlign: 'center' },
  strong: { color: '#343434', fontWeight: '600' },
});
