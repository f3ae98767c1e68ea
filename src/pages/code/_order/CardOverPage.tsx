import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SlideModal } from '#/kit/SlideModal';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  /** What it shows, for those who hear it. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  onClose: () => void;
  children: ReactNode;
}

/** Something to look at in the middle of the window. A tap beside it closes it, as does the cross below. */
export const CardOverPage = observer(({ label, style, onClose, children }: Props) => {
  const texts = useLang('common');
  return (
    <SlideModal visible backgroundColor="rgba(0, 0, 0, 0.5)" onBackPress={onClose}>
      <View style={styles.layer}>
        <Pressable aria-hidden style={StyleSheet.absoluteFill} onPress={onClose} />
        <View role="dialog" aria-modal aria-label={label} style={[styles.card, style]}>
          {children}
        </View>
        <Tappable aria-label={texts.common_close} style={styles.close} onPress={onClose}>
          <Icon src="/img/code/detail/ic_modal_close2.png" style={styles.cross} />
        </Tappable>
      </View>
    </SlideModal>
  );
});

const styles = createStyles({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { borderRadius: 12, overflow: 'hidden', backgroundColor: '#fff' },
  close: { padding: 11 },
  cross: { width: 40, height: 40 },
});
