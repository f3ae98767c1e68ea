import type { ReactNode } from 'react';
import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { AskAgain, WhenLong } from './AskAgain';
import { Spinner } from './Spinner';

interface Props {
  /** What the last search has left. It stays for a moment, because most searches are fast. */
  before?: ReactNode;
  retry: () => unknown;
}

/** Shown during a search that has no rows yet. */
export const Searching = ({ before, retry }: Props) => (
  <WhenLong patience={200} before={before}>
    <View aria-busy style={styles.waiting}>
      <AskAgain retry={retry}>
        <Spinner />
      </AskAgain>
    </View>
  </WhenLong>
);

const styles = createStyles({ waiting: { alignItems: 'center', gap: 12, padding: 24 } });
