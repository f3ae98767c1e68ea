import { useEffect, useRef, useState } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Whether the phone reads the screen aloud. Always false in a browser, which doesn't tell. */
export function useScreenReader() {
  const [isOn, setIsOn] = useState(false);
  useEffect(() => {
    if (Platform.OS === 'web') return;
    void AccessibilityInfo.isScreenReaderEnabled().then((isFound) => isFound && setIsOn(true));
    const changes = AccessibilityInfo.addEventListener('screenReaderChanged', setIsOn);
    return () => changes.remove();
  }, []);
  return isOn;
}

/** Names a group of texts and buttons, but not on Android, which would say the name instead of the texts. */
export const groupNamed = (name?: string) =>
  ({ role: 'group', 'aria-label': Platform.OS === 'android' ? undefined : name }) as const;

/** Has phones read a text aloud. Browsers do that by `role="alert"` and `aria-live`, but iPhones ignore both. */
export function readAloud(text?: string) {
  // Queued, so that it doesn't interrupt what is being read, such as a page that has just opened.
  // A server's message may be a number or a list, which would end the app.
  if (text && Platform.OS !== 'web')
    AccessibilityInfo.announceForAccessibilityWithOptions(String(text), { queue: true });
}

/** Has phones read a text aloud when it changes, but not when it appears. */
export function useReadAloud(text?: string) {
  const last = useRef(text);
  useEffect(() => {
    if (text !== last.current) readAloud(text);
    last.current = text;
  }, [text]);
}
