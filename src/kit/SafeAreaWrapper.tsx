import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface Props {
  /** Not where a header above has the status bar's room already. */
  includeStatusBar?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Keeps a page or a window without a header clear of the phone's status bar. */
export function SafeAreaWrapper({ includeStatusBar = true, style, children }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, includeStatusBar && { paddingTop: top }, style]}>{children}</View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
