import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

/** Only iOS announces the keyboard beforehand, so that views can move along with it. */
const moment = Platform.OS === 'ios' ? 'Will' : 'Did';

export function useIsKeyboardOpen() {
  const [isOpen, setIsOpen] = useState(() => Keyboard.isVisible());
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(`keyboard${moment}Show`, () => setIsOpen(true)),
      Keyboard.addListener(`keyboard${moment}Hide`, () => setIsOpen(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return isOpen;
}
