import type { ReactNode } from 'react';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';

export const Blocks = ({ children }: { children: ReactNode }) => (
  <PageScroll keyboardShouldPersistTaps="handled" contentContainerStyle={styles.blocks}>
    {children}
  </PageScroll>
);

const styles = createStyles({ blocks: { gap: 8, paddingTop: 8, paddingBottom: 34 } });
