import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useReadAloud } from '#/platform/screenReader';

interface HeadProps {
  title?: string;
  /** Shown before the title. */
  tag?: string;
  /** Fills the top of the card, so that customers see at once that they can pick up their drinks. */
  isReady: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** State of drinks, at the top of a card that leaves 24 above it. */
export const StateHead = ({ title, tag, isReady, style, children }: HeadProps) => {
  useReadAloud(title);
  return (
    <View style={[styles.head, isReady && styles.filled, style]}>
      <View aria-live="polite" style={styles.titleRow}>
        {!!tag && <Text style={styles.tag}>{tag}</Text>}
        <Text role="heading" style={isReady ? styles.readyTitle : styles.title}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
};

interface NumbersProps {
  /** What customers show in the shop, or the locker with their drinks. */
  numbers: { name?: string; value?: string }[];
  isReady: boolean;
}

export const PickupNumbers = ({ numbers, isReady }: NumbersProps) => {
  const known = numbers.filter(({ value }) => value);
  if (!known.length) return null;
  return (
    <View style={[styles.numbers, !isReady && styles.box]}>
      {known.map(({ name, value }) => (
        <View key={name} style={styles.number}>
          <Text style={[styles.name, isReady && styles.onGold]}>{name}</Text>
          <Text
            adjustsFontSizeToFit
            maxFontSizeMultiplier={isReady ? 1.4 : undefined}
            numberOfLines={1}
            style={[styles.value, isReady && styles.readyValue]}
          >
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
};

const styles = createStyles({
  head: { alignItems: 'center', gap: 6 },
  filled: {
    marginTop: -24,
    marginHorizontal: -16,
    paddingVertical: 22,
    paddingHorizontal: 16,
    gap: 2,
    backgroundColor: colors.gold,
  },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  tag: {
    ...type.mark,
    marginRight: 6,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: '#fff',
    backgroundColor: colors.ink,
    overflow: 'hidden',
  },
  title: { ...type.title, flexShrink: 1, textAlign: 'center' },
  readyTitle: { ...type.title, fontSize: 32, lineHeight: 42, flexShrink: 1, textAlign: 'center' },
  numbers: {
    alignSelf: 'stretch',
    marginTop: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 40,
  },
  box: { paddingVertical: 10, borderRadius: 10, backgroundColor: colors.hint },
  number: { maxWidth: '100%', alignItems: 'center' },
  name: type.note,
  onGold: { color: colors.ink },
  value: { ...type.figure, letterSpacing: 2 },
  readyValue: { fontSize: 56, lineHeight: 64 },
});
