import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import type { OrderStateVO } from '#/rules/orders/orderState';

interface Props {
  state: OrderStateVO;
  /** What customers show in the shop, or the locker with their drinks. */
  numbers: { name?: string; value?: string }[];
  style?: StyleProp<ViewStyle>;
}

/** Top of a card whose drinks can be picked up. It is filled, so that customers see it at once. */
export const ReadyPanel = observer(({ state, numbers, style }: Props) => (
  <View style={[styles.panel, style]}>
    <View aria-live="polite">
      <Text role="heading" style={styles.title}>
        {state.status()}
      </Text>
    </View>
    <Text style={styles.tip}>{state.list?.tip?.()}</Text>
    <View style={styles.numbers}>
      {numbers.map(
        ({ name, value }) =>
          !!value && (
            <View key={name} style={styles.number}>
              <Text style={styles.name}>{name}</Text>
              <Text
                adjustsFontSizeToFit
                maxFontSizeMultiplier={1.4}
                numberOfLines={1}
                style={styles.value}
              >
                {value}
              </Text>
            </View>
          ),
      )}
    </View>
  </View>
));

const styles = createStyles({
  panel: {
    marginHorizontal: -16,
    paddingVertical: 22,
    paddingHorizontal: 16,
    alignItems: 'center',
    backgroundColor: colors.gold,
  },
  title: { ...type.title, fontSize: 32, lineHeight: 42, textAlign: 'center' },
  tip: { ...type.label, textAlign: 'center' },
  numbers: {
    marginTop: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 36,
  },
  number: { maxWidth: '100%', alignItems: 'center' },
  name: { ...type.note, color: colors.ink },
  value: { ...type.figure, fontSize: 56, lineHeight: 64, letterSpacing: 2 },
});
