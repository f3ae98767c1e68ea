import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { PageModal } from '#/framework/PageModal';
import { createStyles } from '#/framework/units';
import { useSeenTaps } from '#/platform/doubleTap';
import type { LayerProps } from '#/platform/layerProps';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { Button } from './Button';
import { Icon } from './Icon';

interface Props extends Pick<LayerProps, 'name' | 'role'> {
  /** Escape or a step back. Without it the box must be answered. */
  onClose?: () => void;
  /** A tap beside the card closes it, too. */
  closesBeside?: boolean;
  style?: StyleProp<ViewStyle>;
  /** A cross below the card. */
  hasCross?: boolean;
  children?: ReactNode;
}

/** A card in the middle of the window, over its page. Its host shows and hides it. */
export const Box = observer((props: Props) => {
  const { name, role, onClose, closesBeside, hasCross, style, children } = props;
  const close = useSeenTaps(onClose);
  // A toast would lie over it.
  useEffect(() => UiFeedback.hideToast(), []);
  return (
    <PageModal name={name} role={role} onClose={onClose}>
      <View style={styles.layer}>
        {closesBeside ? (
          <Pressable aria-hidden tabIndex={-1} style={StyleSheet.absoluteFill} onPress={close} />
        ) : null}
        <View style={[styles.card, style]}>{children}</View>
        {hasCross ? (
          <Tappable aria-label={commonTexts.close} style={styles.cross} onPress={onClose}>
            <Icon src="/img/code/detail/ic_modal_close2.png" style={styles.crossIcon} />
          </Tappable>
        ) : null}
      </View>
    </PageModal>
  );
});

export interface DialogChoice {
  text?: string;
  disabled?: boolean;
  onPress?: () => void;
}

/** The buttons at the foot of a dialog: the last one is what it proposes. */
export const DialogButtons = ({ choices }: { choices: readonly DialogChoice[] }) => (
  <View style={styles.buttons}>
    {choices.map((choice, index) => (
      <Button
        key={choice.text}
        {...choice}
        kind={index === choices.length - 1 ? 'main' : 'second'}
        size="medium"
        style={styles.button}
      />
    ))}
  </View>
);

const styles = createStyles({
  layer: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  cross: { padding: 11 },
  crossIcon: { width: 40, height: 40 },
  card: { width: 295, padding: 20, borderRadius: 16, backgroundColor: '#fff' },
  buttons: { alignSelf: 'stretch', marginTop: 20, flexDirection: 'row', gap: 12 },
  button: { flex: 1, paddingHorizontal: 8 },
});
