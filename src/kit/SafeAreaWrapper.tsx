import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { getSystemInfoSync, isIos } from '#/adapter/systemUtil';

interface Props {
  /** Android gives its height and colour to the room under the status bar. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const { statusBarHeight } = getSystemInfoSync();

/** Keeps a page clear of the status bar, and on iOS of everything else that the phone lays over it. */
export function SafeAreaWrapper({ style, children }: Props) {
  if (isIos()) return <SafeAreaView style={[styles.safe, style]}>{children}</SafeAreaView>;

  const { height = statusBarHeight, backgroundColor } = StyleSheet.flatten(style) ?? {};
  return (
    <View style={styles.page}>
      <View style={{ height, backgroundColor }} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  safe: { flex: 1 },
});
