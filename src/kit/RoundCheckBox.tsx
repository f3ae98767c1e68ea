import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { Icon } from './Icon';

interface Props {
  checked?: boolean;
  /** Label for screen readers. */
  name?: string;
  onChange?: (checked: boolean) => void;
}

/** The mark alone, for rows that are checkboxes themselves. */
export const Tick = ({ isOn }: { isOn: boolean }) =>
  isOn ? (
    <Icon src="/img/common/packing-select-right-icon.png" style={styles.box} />
  ) : (
    <View style={[styles.box, styles.empty]} />
  );

/** A round checkbox. It toggles at once, and follows `checked` when that changes. */
export function RoundCheckBox({ checked = false, name, onChange }: Props) {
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
    <Tappable
      role="checkbox"
      aria-checked={isTicked}
      aria-label={name}
      hitSlop={12}
      style={styles.box}
      onPress={flip}
    >
      <Tick isOn={isTicked} />
    </Tappable>
  );
}

const styles = createStyles({
  box: { width: 20, height: 20 },
  empty: { borderRadius: 10, borderWidth: 1, borderColor: colors.quiet, backgroundColor: '#fff' },
});
