import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { useSeenTaps } from '#/platform/doubleTap';
import { hitRoom } from '#/platform/hitRoom';
import { PlainImage } from '#/platform/PlainImage';
import { tapsOnly } from '#/platform/tapsOnly';
import { commonTexts } from '#/texts/common';
import { type } from './type';

interface Props {
  /** Name of the counted item, for screen readers. */
  of?: string;
  count?: number;
  /** Disables both buttons. */
  invalid?: boolean;
  minusImg?: string;
  addImg?: string;
  onMinusAction?: () => void;
  onAddAction?: () => void;
}

/**
 * A quantity between "minus" and "plus". The owner enforces limits. At 0, only "plus" is visible.
 */
export const AdderSubtracter = observer((props: Props) => {
  const { of, count = 0, invalid = false, minusImg, addImg, onMinusAction, onAddAction } = props;
  const empty = count <= 0;
  const nameOf = (step = '') => (of ? `${step} ${of}` : step);
  return (
    <View style={styles.row}>
      <StepButton
        name={nameOf(commonTexts.remove)}
        image={minusImg}
        invalid={invalid}
        empty={empty}
        onPress={onMinusAction}
      />
      <Text style={[styles.count, empty && styles.unseen]} aria-hidden={empty}>
        {count}
      </Text>
      <StepButton
        name={nameOf(commonTexts.add)}
        image={addImg}
        invalid={invalid}
        onPress={onAddAction}
      />
    </View>
  );
});

interface StepProps {
  name?: string;
  image?: string;
  invalid: boolean;
  empty?: boolean;
  onPress?: () => void;
}

const afterglow = 150;
/** Points around a button that also count as the button. */
const margin = 6;

function StepButton({ name, image, invalid, empty = false, onPress }: StepProps) {
  const [lit, setLit] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const press = () => {
    clearTimeout(timer.current);
    setLit(true);
  };
  const release = () => {
    timer.current = setTimeout(() => setLit(false), afterglow);
  };
  const idle = invalid || empty;
  return (
    // Not `disabled`, because a tap that misses would then open the product in the row around it.
    <Pressable
      role="button"
      aria-label={name}
      aria-disabled={idle}
      aria-hidden={empty}
      hitSlop={margin}
      style={[lit && !invalid && styles.pressed, empty && styles.unseen]}
      onPressIn={press}
      onPressOut={release}
      onPress={tapsOnly(useSeenTaps(() => !idle && onPress?.()))}
    >
      {hitRoom(margin, idle)}
      <PlainImage style={styles.image} uri={image} />
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minWidth: 82,
    minHeight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  image: { width: 24, height: 24 },
  count: { ...type.item, paddingHorizontal: 4, textAlign: 'center' },
  pressed: { opacity: 0.8 },
  unseen: { opacity: 0 },
});
