import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { FootRoom } from './FootRoom';
import { SheetHeader } from './SheetHeader';
import { SheetModal } from './SheetModal';

interface Props {
  /** Shown in the sheet's header, beside a cross. */
  title?: string;
  /** Label for screen readers, if there is no title. */
  name?: string;
  visible?: boolean;
  /** Runs on the cross, a tap above the sheet, Escape and "back". */
  onClose: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A sheet at the foot of the window. */
export const Sheet = ({ title, name = title, visible = true, onClose, style, children }: Props) => (
  <SheetModal name={name} visible={visible} hasCross={title !== undefined} onDismiss={onClose}>
    <View style={[styles.sheet, style]}>
      {title === undefined ? null : <SheetHeader title={title} onClose={onClose} />}
      {children}
      <FootRoom />
    </View>
  </SheetModal>
);

const styles = createStyles({
  sheet: {
    maxHeight: '88%',
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
});
