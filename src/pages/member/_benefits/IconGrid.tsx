import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { wholeWords } from '#/lang/wholeWords';
import { Tappable } from '#/platform/Tappable';
import { CornerMark } from './CornerMark';

interface Props {
  items: { icon: string; name?: string; amount?: number; isLocked?: boolean; mark?: string }[];
  onOpen?: (index: number) => void;
}

export const IconGrid = observer(({ items, onOpen }: Props) => (
  <View style={styles.grid}>
    {items.map(
      ({ icon, name, amount, isLocked, mark }, index) =>
        !!name && (
          <Tappable
            key={icon}
            disabled={!onOpen}
            style={styles.item}
            onPress={() => onOpen?.(index)}
          >
            <Icon src={icon} style={styles.icon} />
            <Text
              aria-label={amount ? `${name} ${quantityText(amount)}` : name}
              style={[styles.name, isLocked && styles.locked]}
            >
              {wholeWords(name, true)}
              {!!amount && <Text style={styles.amount}> {quantityText(amount)}</Text>}
            </Text>
            {!!mark && <CornerMark text={mark} />}
          </Tappable>
        ),
    )}
  </View>
));

const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 },
  item: { width: '33.33%', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  icon: { width: 40, height: 40 },
  name: { ...type.note, textAlign: 'center', color: colors.ink },
  locked: { color: colors.quiet },
  amount: { fontWeight: '600', color: colors.link },
});
