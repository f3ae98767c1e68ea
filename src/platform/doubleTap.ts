import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

type Press = ((event: GestureResponderEvent) => void) | null;

/** Longest time in milliseconds between the two taps. */
export const doubleTapTime = 400;
const near = 16;
type Element = GestureResponderEvent['currentTarget'];
let last: { target?: object | string; time: number; x?: number; y?: number } = { time: 0 };

let visited: readonly Element[] = [];
/** Where the customer was last: what they tapped, and the sheets that opened. The latest comes first. */
export const lastVisited = () => visited;

export function noteVisit(element: Element) {
  visited = [element, ...visited].slice(0, 5);
}

/**
 * Wraps `onPress` to ignore the second tap of a double tap if it hits something else than the
 * first. Otherwise tapping "add" twice could press a "pay" button that has just appeared there.
 * Elements with the same `name` count as the same, such as the back buttons of two pages. With
 * `unfolds`, the second tap is always ignored, because it would fold up again what the first one
 * opened.
 */
export function useSeenTaps(onPress: Press | undefined, name?: string, unfolds = false) {
  const [self] = useState(() => ({}));
  const target = name || self;
  if (!onPress) return onPress;
  return (event: GestureResponderEvent) => {
    // Screen readers and keys press without a position. For keys, browsers count 0 clicks.
    const native: Partial<
      GestureResponderEvent['nativeEvent'] & Pick<MouseEvent, 'detail' | 'timeStamp'>
    > = event?.nativeEvent ?? {};
    const { pageX: x, pageY: y } = native.detail === 0 ? {} : native;
    // The time of the tap itself: a slow phone may handle it much later.
    const time = native.timestamp ?? native.timeStamp ?? Date.now();
    const isSecond =
      time - last.time < doubleTapTime &&
      Math.abs(Number(x) - Number(last.x)) < near &&
      Math.abs(Number(y) - Number(last.y)) < near;
    if (isSecond && (unfolds || last.target !== target)) return;
    last = { target, time, x, y };
    if (event?.currentTarget) noteVisit(event.currentTarget);
    onPress(event);
  };
}
