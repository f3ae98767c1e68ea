import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAloud } from '#/platform/screenReader';

/**
 * Lies above everything, open sheets included, but doesn't trap screen readers: the text is read
 * aloud.
 */
export function TopLayer({ text, children }: { text?: string; children?: ReactNode }) {
  useEffect(() => readAloud(text), [text]);
  if (!children) return null;
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}
