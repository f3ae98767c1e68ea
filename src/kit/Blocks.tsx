import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { createStyles } from '#/framework/units';

export const Blocks = ({ children }: { children: ReactNode }) => (
  <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.blocks}>
    {children}
  </ScrollView>
);

const styles = createStyles({ blocks: { gap: 8, paddingTop: 8, paddingBottom: 34 } });
