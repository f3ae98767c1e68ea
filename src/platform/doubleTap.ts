import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

type Press = ((event: GestureResponderEvent) => void) | null;

const quick = 400;
const near = 16;
type Element = GestureResponderEvent['currentTarget'];
let last: { target?: object | string; time: number; x?: number; y?: number; element?: Element } = {
  time: 0,
};

export const lastTapped = () => last.element;

/**
 * Both taps of a double tap are meant for what the first one hit. Where that has made way for something else,
 * the second would press what nobody has seen yet: whoever taps "add" twice would begin to pay. What has the
 * same `name` in the same place is known, like the way back of the page below. What `unfolds` something would only
 * fold it up again.
 */
export function useSeenTaps(onPress: Press | undefined, name?: string, unfolds = false) {
  const [self] = useState(() => ({}));
  const target = name || self;
  if (!onPress) return onPress;
  return (event: GestureResponderEvent) => {
    // A screen reader presses without a place, and so does a key: a browser counts no clicks of it.
    const native: Partial<
      GestureResponderEvent['nativeEvent'] & Pick<MouseEvent, 'detail' | 'timeStamp'>
    > = event?.nativeEvent ?? {};
    const { pageX: x, pageY: y } = native.detail === 0 ? {} : native;
    // When it was made: a slow phone may get round to it much later.
    const time = native.timestamp ?? native.timeStamp ?? Date.now();
    const isSecond =
      time - last.time < quick &&
      Math.abs(Number(x) - Number(last.x)) < near &&
      Math.abs(Number(y) - Number(last.y)) < near;
    if (isSecond && (unfolds || last.target !== target)) return;
    last = { target, time, x, y, element: event?.currentTarget };
    onPress(event);
  };
}
