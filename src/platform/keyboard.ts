import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

/** Only iOS tells it beforehand: what moves can move along with the keyboard. */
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
