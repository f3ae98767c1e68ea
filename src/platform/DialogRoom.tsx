import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Centres a dialog above the dimmed page. A dialog that large texts make too long can be scrolled. */
export function DialogRoom({ children }: { children?: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={styles.room}
      contentContainerStyle={[styles.content, { paddingVertical: 16 + Math.max(top, bottom) }]}
      alwaysBounceVertical={false}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
