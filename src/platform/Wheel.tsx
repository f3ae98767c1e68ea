import { useEffect, useRef } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { outOfSight, useDrag, useSlider } from './drag';
import { Tappable } from './Tappable';

export interface WheelItem<T> {
  value: T;
  label: string;
}

export interface WheelProps<T> {
  /** Accessibility label. */
  name: string;
  items: WheelItem<T>[];
  value: T;
  onChange: (value: T) => void;
}

const rowHeight = 44;
/** Number of visible rows above the chosen one, and below it. */
const beside = 2;
/**
 * How far a thrown wheel turns: as far as its final speed would take it in this many milliseconds.
 */
const carry = 300;

/** A column of options to scroll; the one in the middle is chosen. */
export function Wheel<T extends string | number>({ name, items, value, onChange }: WheelProps<T>) {
  const last = items.length - 1;
  const chosen = Math.max(
    0,
    items.findIndex((item) => item.value === value),
  );
  const shift = useSlider(-chosen * rowHeight);
  const start = useRef(0);
  const target = useRef(chosen);

  const turnTo = (index: number, speed = 0) => {
    target.current = Math.max(0, Math.min(index, last));
    shift.glide(-target.current * rowHeight, { speed, longest: speed === 0 ? 250 : 1000 });
    const item = items[target.current];
    if (item && item.value !== value) onChange(item.value);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: turns when another row is chosen from outside.
  useEffect(() => {
    if (target.current !== chosen) turnTo(chosen);
  }, [chosen]);

  const drag = useDrag({
    vertical: true,
    wants: () => true,
    onStart: () => {
      shift.stop();
      start.current = shift.at;
    },
    onMove: (distance) => {
      const to = start.current + distance;
      const inside = Math.max(-last * rowHeight, Math.min(0, to));
      shift.set(inside + (to - inside) / 3);
    },
    onEnd: (speed) => turnTo(Math.round(-(shift.at + speed * carry) / rowHeight), speed),
  });

  return (
    <View
      ref={drag.ref}
      {...drag.handlers}
      role="radiogroup"
      aria-label={name}
      style={styles.wheel}
    >
      <View style={styles.middle} pointerEvents="none" />
      <Animated.View style={{ transform: [{ translateY: shift.value }] }}>
        {items.map((item, index) => {
          const away = Math.abs(index - chosen);
          return (
            <Tappable
              key={item.value}
              role="radio"
              aria-checked={away === 0}
              tabIndex={away === 0 ? 0 : -1}
              {...outOfSight(away > beside)}
              onPress={() => turnTo(index)}
              style={styles.item}
            >
              <Text numberOfLines={1} style={[styles.label, shades[Math.min(away, beside)]]}>
                {item.label}
              </Text>
            </Tappable>
          );
        })}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: {
    flex: 1,
    height: rowHeight * (2 * beside + 1),
    paddingTop: rowHeight * beside,
    overflow: 'hidden',
  },
  middle: {
    position: 'absolute',
    top: rowHeight * beside,
    left: 0,
    right: 0,
    height: rowHeight,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '#ECEAE7',
  },
  item: { height: rowHeight, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 18, paddingHorizontal: 8 },
});

const shades = [{ color: '#343434' }, { color: '#999' }, { color: '#C9C6C1' }];
