import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Button } from './Button';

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
        <Button
          key={text}
          kind={isProposed ? 'main' : 'second'}
          size="medium"
          text={text}
          disabled={disabled}
          style={styles.button}
          onPress={onPress}
        />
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
  button: { flex: 1 },
});
