import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

/** Only iOS announces the keyboard beforehand, so that views can move along with it. */
const moment = Platform.OS === 'ios' ? 'Will' : 'Did';

/**
 * Height of the open keyboard in points, undefined while it is closed. On Android, it lacks that of the phone's own bar.
 */
export function useKeyboardHeight() {
  const [height, setHeight] = useState(() =>
    Keyboard.isVisible() ? Keyboard.metrics()?.height : undefined,
  );
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(`keyboard${moment}Show`, (event) =>
        setHeight(event.endCoordinates.height),
      ),
      Keyboard.addListener(`keyboard${moment}Hide`, () => setHeight(undefined)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}

export const useIsKeyboardOpen = () => useKeyboardHeight() !== undefined;
