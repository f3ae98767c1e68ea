import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { ChoiceValue } from './choiceValue';

interface Props {
  entry: ChoiceValue;
  isChosen: boolean;
  isGrey: boolean;
  onPress: () => void;
}

export function ItemChoice({ entry: { value }, isChosen, isGrey, onPress }: Props) {
  if (!value) return null;
  return (
    <Tappable
      role="checkbox"
      aria-checked={isChosen}
      hitSlop={{ top: 5, bottom: 5 }}
      style={[styles.chip, isGrey && styles.grey, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.text, isChosen && styles.chosenText]}>
        {value}
      </Text>
    </Tappable>
  );
}

const styles = createStyles({
  chip: {
    maxWidth: '100%',
    height: 32,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: '#E3E0DC',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  grey: { borderColor: '#F5F4F2', backgroundColor: '#F5F4F2' },
  chosen: { borderColor: colors.gold, backgroundColor: '#FCF6EE' },
  text: { ...type.note, color: colors.text },
  chosenText: { color: colors.link },
});
