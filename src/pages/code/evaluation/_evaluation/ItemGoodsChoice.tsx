import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import type { ChoiceValue } from './choiceValue';

interface Props {
  entry: ChoiceValue;
  isChosen: boolean;
  size: number;
  onPress: () => void;
}

export function ItemGoodsChoice({ entry: { value, img }, isChosen, size, onPress }: Props) {
  // An empty cell keeps the grid in line.
  if (!value) return <View style={{ width: size }} />;
  return (
    <View style={{ width: size }}>
      <Tappable
        role="checkbox"
        aria-checked={isChosen}
        aria-label={value}
        style={[styles.square, { height: size }]}
        onPress={onPress}
      >
        <PlainImage uri={img ?? ''} style={styles.picture} />
        {!isChosen && <View style={styles.veil} />}
        {isChosen ? (
          <Icon src="/img/common/packing-select-right-icon.png" style={styles.mark} />
        ) : (
          <View style={[styles.mark, styles.ring]} />
        )}
      </Tappable>
      <Text aria-hidden numberOfLines={2} style={styles.name}>
        {value}
      </Text>
    </View>
  );
}

const styles = createStyles({
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: colors.ground,
  },
  picture: { width: 90, height: 90, borderRadius: 8 },
  veil: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    backgroundColor: 'rgba(255,255,255,0.5)',
  },
  mark: { position: 'absolute', top: 6, right: 6, width: 18, height: 18 },
  ring: { borderWidth: 1, borderRadius: 9, borderColor: colors.quiet, backgroundColor: '#fff' },
  name: { ...type.note, marginTop: 6, color: colors.ink, textAlign: 'center' },
});
