import { useEffect, useState } from 'react';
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
