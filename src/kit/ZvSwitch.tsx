import { useEffect, useRef } from 'react';
import { Animated, Platform, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

interface Props {
  /** All labels must differ. */
  labels?: string[];
  currentIndex?: number;
  /** Runs when the customer chooses another label. The marker moves once `currentIndex` changes. */
  onClickItemAction?: (index: number) => void;
}

const leastCell = 47.5;
const height = 30;
/** Space around the marker. */
const edge = 2;
const pause = 500;

/**
 * Acts on the first tap at once. Of further taps during the pause, only the last one counts, at its
 * end.
 */
function useThrottled(act: (index: number) => void) {
  const latest = useRef(act);
  latest.current = act;
  const tapped = useRef<number>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const run = () => {
    timer.current = undefined;
    if (tapped.current === undefined) return;
    timer.current = setTimeout(run, pause);
    latest.current(tapped.current);
    tapped.current = undefined;
  };
  return (index: number) => {
    tapped.current = index;
    if (!timer.current) run();
  };
}

/** The font size at which the longest label fits its cell, and the cell, which widens for long ones. */
function fitting(labels: string[]) {
  const width = (label: string) =>
    [...label].reduce((sum, letter) => sum + (letter >= '\u2e80' ? 1 : 0.48), 0);
  const longest = Math.max(...labels.map(width));
  const size = Math.min(13, Math.max(10, 40 / longest));
  return { size, cell: Math.max(leastCell, longest * size + 12) };
}

/** A switch between a few labels. A tap on the current label chooses the next one. */
export function ZvSwitch({ labels = [], currentIndex = 1, onClickItemAction }: Props) {
  const tap = useThrottled((index) =>
    onClickItemAction?.(index === currentIndex ? (index + 1) % labels.length : index),
  );
  const { size, cell } = fitting(labels);
  const place = useRef(new Animated.Value(currentIndex)).current;
  useEffect(() => {
    Animated.timing(place, {
      toValue: currentIndex,
      duration: 200,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  }, [place, currentIndex]);

  /** The labels grow with the phone's font size, and the switch with them. */
  const wide = u(cell) * textScale();
  const high = u(height + 16 * (textScale() - 1));
  const marker = { width: wide - u(2 * edge), height: high - u(2 * edge) };
  const translateX = place.interpolate({ inputRange: [0, 1], outputRange: [0, wide] });
  return (
    <View role="radiogroup" style={[styles.pill, { width: wide * labels.length, height: high }]}>
      <Animated.View style={[styles.marker, marker, { transform: [{ translateX }] }]} />
      {labels.map((label, index) => {
        const selected = index === currentIndex;
        return (
          <Tappable
            key={label}
            role="radio"
            aria-checked={selected}
            hitSlop={{ top: 7, bottom: 7 }}
            style={[styles.cell, { width: wide }]}
            onPress={() => tap(index)}
          >
            <Text
              numberOfLines={1}
              style={[
                styles.label,
                { fontSize: u(selected ? size : size * 0.92) },
                selected && styles.selected,
              ]}
            >
              {label}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

const styles = createStyles({
  pill: { borderRadius: 40, flexDirection: 'row', backgroundColor: '#F1EFEC' },
  marker: {
    position: 'absolute',
    top: edge,
    left: edge,
    borderRadius: 40,
    backgroundColor: colors.ink,
  },
  cell: { justifyContent: 'center' },
  label: { color: colors.quiet, textAlign: 'center' },
  selected: { fontWeight: '500', color: '#fff' },
});
