import { useRef } from 'react';
import { Platform, type PressableProps } from 'react-native';
import { slop } from './slop';

/** Points that a finger may travel up or down and still tap, where nothing scrolls with it. */
const longestTap = 3 * slop;

/**
 * Phones also press an element on which a swipe begins and ends, unless a list scrolls with it. These props ignore
 * swipes up and down. Sideways, customers drag a switch.
 */
export function useTapsOnly(
  onPress: PressableProps['onPress'],
): Pick<PressableProps, 'onTouchStart' | 'onPress'> {
  const start = useRef(Number.NaN);
  if (Platform.OS === 'web' || !onPress) return { onPress };
  return {
    onTouchStart({ nativeEvent }) {
      start.current = nativeEvent.pageY;
    },
    onPress(event) {
      const travelled = Math.abs(event?.nativeEvent?.pageY - start.current);
      // Not a number if a screen reader presses, as there is no finger then.
      if (!(travelled > longestTap)) onPress(event);
    },
  };
}
