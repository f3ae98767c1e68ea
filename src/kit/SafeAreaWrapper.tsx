import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface Props {
  /** Set to false below a header that already leaves room for the status bar. */
  includeStatusBar?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Keeps content without a header clear of the status bar. */
export function SafeAreaWrapper({ includeStatusBar = true, style, children }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, includeStatusBar && { paddingTop: top }, style]}>{children}</View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
