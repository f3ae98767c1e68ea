import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { PageModal } from '#/framework/PageModal';
import { createStyles, hasLargeText } from '#/framework/units';
import { DialogRoom } from '#/platform/DialogRoom';
import { useSeenTaps } from '#/platform/doubleTap';
import type { LayerProps } from '#/platform/layerProps';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { Button } from './Button';
import { Icon } from './Icon';

interface Props extends Pick<LayerProps, 'name' | 'role'> {
  /** Runs on Escape and "back". Without it, the customer has to choose a button. */
  onClose?: () => void;
  /** A tap beside the card also closes it. */
  closesBeside?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Shows a cross below the card. */
  hasCross?: boolean;
  children?: ReactNode;
}

/** A dialog in the middle of the window. Its owner shows and hides it. */
export const Box = observer((props: Props) => {
  const { name, role, onClose, closesBeside, hasCross, style, children } = props;
  const close = useSeenTaps(onClose);
  // A toast would cover the dialog.
  useEffect(() => UiFeedback.hideToast(), []);
  return (
    <PageModal name={name} role={role} onClose={onClose}>
      <DialogRoom>
        {closesBeside ? (
          <Pressable aria-hidden tabIndex={-1} style={StyleSheet.absoluteFill} onPress={close} />
        ) : null}
        <View style={[styles.card, style]}>{children}</View>
        {hasCross ? (
          <Tappable aria-label={commonTexts.close} style={styles.cross} onPress={onClose}>
            <Icon src="/img/code/detail/ic_modal_close2.png" style={styles.crossIcon} />
          </Tappable>
        ) : null}
      </DialogRoom>
    </PageModal>
  );
});

export interface DialogChoice {
  text?: string;
  disabled?: boolean;
  onPress?: () => void;
}

/** The buttons at the foot of a dialog. The last one is the main button. */
export const DialogButtons = ({ choices }: { choices: readonly DialogChoice[] }) => (
  <View style={[styles.buttons, hasLargeText() && styles.stacked]}>
    {choices.map((choice, index) => (
      <Button
        key={choice.text}
        {...choice}
        kind={index === choices.length - 1 ? 'main' : 'second'}
        size="medium"
        style={hasLargeText() ? undefined : styles.button}
      />
    ))}
  </View>
);

const styles = createStyles({
  cross: { padding: 11 },
  crossIcon: { width: 40, height: 40 },
  card: { width: 295, padding: 20, borderRadius: 16, backgroundColor: '#fff' },
  buttons: { alignSelf: 'stretch', marginTop: 20, flexDirection: 'row', gap: 12 },
  stacked: { flexDirection: 'column' },
  button: { flex: 1, paddingHorizontal: 8 },
});
