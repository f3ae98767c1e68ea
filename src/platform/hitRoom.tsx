import type { ReactNode } from 'react';
import { Platform, type PressableProps, StyleSheet, View } from 'react-native';

/**
 * Phones support `hitSlop` themselves. On Android, a button that says it is disabled only answers to taps on what lies
 * in it, so an empty view fills it.
 */
export const hitRoom = (size: PressableProps['hitSlop'], isSaidDisabled = false): ReactNode =>
  isSaidDisabled && Platform.OS === 'android' ? (
    <View collapsable={false} hitSlop={size} style={StyleSheet.absoluteFill} />
  ) : null;
