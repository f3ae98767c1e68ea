import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

interface DialogProps {
  children: ReactNode;
  /** What it is about, for those who hear it. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  /** A tap beside the card closes it. */
  close?: { text?: string; onPress: () => void };
}

/** A card in the middle of its page, which is dimmed. Its host shows and hides it. */
export function Dialog({ children, label, style, close }: DialogProps) {
  return (
    <View style={styles.layer}>
      {close ? (
        <Pressable
          aria-label={close.text}
          style={StyleSheet.absoluteFill}
          onPress={close.onPress}
        />
      ) : null}
      <View role="dialog" aria-modal aria-label={label} style={[styles.card, style]}>
        {children}
      </View>
    </View>
  );
}

export interface DialogChoice {
  text?: string;
  disabled?: boolean;
  onPress?: () => void;
}

/** The buttons at the foot of a dialog: the last one is what it proposes. */
export const DialogButtons = ({ choices }: { choices: readonly DialogChoice[] }) => (
  <View style={styles.buttons}>
    {choices.map(({ text, disabled, onPress }, index) => {
      const isProposed = index === choices.length - 1;
      return (
        <Tappable
          key={text}
          disabled={disabled}
          style={[styles.button, isProposed && styles.proposed, disabled && styles.waiting]}
          onPress={onPress}
        >
          <Text style={[styles.text, isProposed && styles.proposedText]}>{text}</Text>
        </Tappable>
      );
    })}
  </View>
);

const styles = createStyles({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.dialog,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  card: { width: 295, padding: 20, borderRadius: 16, backgroundColor: '#fff' },
  buttons: { marginTop: 20, flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    minHeight: 42,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colors.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  proposed: { backgroundColor: colors.gold },
  waiting: { opacity: 0.5 },
  text: { fontSize: 14, textAlign: 'center', color: colors.link },
  proposedText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
