import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { outOfSight, useDrag, useSlider } from './drag';
import { slop } from './slop';
import { Tappable } from './Tappable';

interface SwipeButton {
  text: string;
  color?: string;
  onPress: () => void;
}

export interface SwipeRowProps {
  children: ReactNode;
  /** Buttons that a swipe to the left reveals. */
  buttons: SwipeButton[];
  open: boolean;
  /** Called when the customer opens or closes the row. The list keeps only one row open. */
  onChange: (open: boolean) => void;
  disabled?: boolean;
}

const buttonWidth = 90;

export function SwipeRow({ children, buttons, open, onChange, disabled = false }: SwipeRowProps) {
  const width = buttons.length * buttonWidth;
  const rest = open ? -width : 0;
  const shift = useSlider(rest);
  const start = useRef({ at: 0, distance: 0 });

  useEffect(() => {
    if (shift.at !== rest) shift.glide(rest);
  }, [shift, rest]);

  const drag = useDrag({
    wants: (distance) => {
      start.current = { at: shift.at, distance };
      return !disabled && (open || distance < 0);
    },
    onStart: () => shift.stop(),
    onMove: (distance) => shift.set(Math.max(-width, Math.min(0, start.current.at + distance))),
    // The direction of the whole swipe counts. A swipe that ends where it began changes nothing.
    onEnd: (speed) => {
      const swiped = start.current.distance + shift.at - start.current.at;
      const opens = Math.abs(swiped) < slop ? open : swiped < 0;
      shift.glide(opens ? -width : 0, { speed });
      if (opens !== open) onChange(opens);
    },
    onTap: () => open && onChange(false),
  });

  return (
    <View style={styles.row}>
      <Animated.View
        ref={drag.ref}
        {...drag.handlers}
        style={{ transform: [{ translateX: shift.value }] }}
      >
        {children}
      </Animated.View>
      <Animated.View
        {...outOfSight(!open)}
        style={[styles.buttons, { width, right: -width, transform: [{ translateX: shift.value }] }]}
      >
        {buttons.map(({ text, color = '#ED3F14', onPress }) => (
          <Tappable
            key={text}
            onPress={onPress}
            style={[styles.button, { backgroundColor: color }]}
          >
            <Text style={styles.text}>{text}</Text>
          </Tappable>
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { overflow: 'hidden' },
  buttons: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row' },
  button: { width: buttonWidth, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 15, color: '#fff' },
});
