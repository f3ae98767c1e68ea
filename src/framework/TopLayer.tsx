import { type ReactNode, useEffect } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';

/** Lies above everything, open sheets included, and holds nobody who hears the page: the text is read aloud. */
export function TopLayer({ text, children }: { text?: string; children?: ReactNode }) {
  useEffect(() => {
    // After what is being said: the tap that led here, or the page that has just come.
    if (text) AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
  if (!children) return null;
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}
