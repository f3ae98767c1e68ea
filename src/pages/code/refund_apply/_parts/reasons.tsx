import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

interface Props {
  reasons: readonly { name: string }[];
  /** Index of the chosen reason; -1 for none. */
  chosen: number;
  onChoose: (index: number) => void;
}

/** Reasons to refund drinks. */
export const ReasonChips = ({ reasons, chosen, onChoose }: Props) => (
  <View role="radiogroup" style={styles.chips}>
    {reasons.map(({ name }, index) => (
      <Tappable
        key={name}
        role="radio"
        aria-checked={index === chosen}
        hitSlop={4}
        style={[styles.chip, index === chosen && styles.chosenChip]}
        onPress={() => onChoose(index)}
      >
        <Text style={[styles.chipText, index === chosen && styles.chosenText]}>{name}</Text>
      </Tappable>
    ))}
  </View>
);

/** Reasons to refund department store goods. */
export const ReasonRows = ({ reasons, chosen, onChoose }: Props) => (
  <View role="radiogroup">
    {reasons.map(({ name }, index) => {
      const mark = index === chosen ? 'round_black_ok' : 'gouxuankuang';
      return (
        <Tappable
          key={name}
          role="radio"
          aria-checked={index === chosen}
          style={styles.row}
          onPress={() => onChoose(index)}
        >
          <Text style={styles.rowText}>{name}</Text>
          <Icon src={`/img/common/${mark}.png`} style={styles.mark} />
        </Tappable>
      );
    })}
  </View>
);

const styles = createStyles({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  chip: {
    minWidth: 77.5,
    minHeight: 36,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#E2DFDB',
    borderRadius: 4,
  },
  chosenChip: { borderColor: '#383A3C' },
  chipText: type.text,
  chosenText: { color: '#383A3C' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40, gap: 16 },
  rowText: { ...type.text, flex: 1 },
  mark: { width: 18, height: 18 },
});
