import { type ReactNode, useEffect } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';

/**
 * Lies above everything, open sheets included, but doesn't trap screen readers: the text is read
 * aloud.
 */
export function TopLayer({ text, children }: { text?: string; children?: ReactNode }) {
  useEffect(() => {
    // Queued, so that it doesn't interrupt what is being read, such as a page that has just opened.
    if (text) AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
  if (!children) return null;
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}
