import { type ReactNode, useState } from 'react';
import { Pressable, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { useSeenTaps } from '#/platform/doubleTap';
import { Tappable } from '#/platform/Tappable';
import { tapsOnly } from '#/platform/tapsOnly';
import { Icon } from './Icon';

interface Props {
  checked?: boolean;
  /** Label for screen readers. */
  name?: string;
  onChange?: (checked: boolean) => void;
  /** Text beside the checkbox. A tap on it, but not on its links, counts as one on the checkbox. */
  children: ReactNode;
}

/** The mark alone, for rows that are checkboxes themselves. */
export const TickMark = ({ isOn }: { isOn: boolean }) =>
  isOn ? (
    <Icon src="/img/common/packing-select-right-icon.png" style={styles.box} />
  ) : (
    <View style={[styles.box, styles.empty]} />
  );

/**
 * A round checkbox with its text, to be placed in a row. It toggles at once, and follows `checked`
 * when that changes.
 */
export function RoundCheckBox({ checked = false, name, onChange, children }: Props) {
  const [given, setGiven] = useState(checked);
  const [isTicked, setIsTicked] = useState(checked);
  if (given !== checked) {
    setGiven(checked);
    setIsTicked(checked);
  }
  const flip = () => {
    setIsTicked(!isTicked);
    onChange?.(!isTicked);
  };
  return (
    <>
      <Tappable
        role="checkbox"
        aria-checked={isTicked}
        aria-label={name}
        hitSlop={12}
        style={styles.box}
        onPress={flip}
      >
        <TickMark isOn={isTicked} />
      </Tappable>
      <Pressable
        accessible={false}
        tabIndex={-1}
        hitSlop={12}
        style={styles.text}
        onPress={tapsOnly(useSeenTaps(flip))}
      >
        {children}
      </Pressable>
    </>
  );
}

const styles = createStyles({
  box: { width: 20, height: 20 },
  text: { flex: 1 },
  empty: { borderRadius: 10, borderWidth: 1, borderColor: colors.quiet, backgroundColor: '#fff' },
});
