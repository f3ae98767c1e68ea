import { type GestureResponderEvent, Platform, type PressableProps } from 'react-native';
import { slop } from './slop';

/** Points that a finger may travel and still tap, where nothing scrolls with it. Sideways, customers drag a switch. */
const longestTap = { sideways: 6 * slop, upright: 3 * slop };

/** React Native knows where each finger has touched the screen, but its types don't. */
interface Touched {
  touchHistory?: { touchBank: Record<string, { startPageX: number; startPageY: number }> };
}

function isSwipe(event: GestureResponderEvent & Touched) {
  const start = event?.touchHistory?.touchBank[event.nativeEvent.identifier];
  // Screen readers press without a finger.
  if (!start) return false;
  const { pageX, pageY } = event.nativeEvent;
  return (
    Math.abs(pageX - start.startPageX) > longestTap.sideways ||
    Math.abs(pageY - start.startPageY) > longestTap.upright
  );
}

/**
 * Phones also press an element on which a swipe begins and ends, unless a list scrolls with it. This ignores swipes.
 * Otherwise, whoever swipes to go back would choose the shop or the address under the finger.
 */
export const tapsOnly = (onPress: PressableProps['onPress']): PressableProps['onPress'] =>
  Platform.OS === 'web' || !onPress
    ? onPress
    : (event) => {
        if (!isSwipe(event)) onPress(event);
      };
