import { observer } from 'mobx-react-lite';
import { Platform, Pressable, StyleSheet } from 'react-native';
import { useSeenTaps } from '#/platform/doubleTap';
import { commonTexts } from '#/texts/common';

/** The rest of the window above a sheet: a tap there closes it, but not the second one of those that opened it. */
export const AboveSheet = observer(({ onPress }: { onPress?: () => void }) => (
  <Pressable
    style={styles.rest}
    aria-label={commonTexts.close}
    // A browser has Escape for it.
    aria-hidden={Platform.OS === 'web'}
    tabIndex={-1}
    onPress={useSeenTaps(onPress)}
  />
));

const styles = StyleSheet.create({ rest: { flex: 1 } });
