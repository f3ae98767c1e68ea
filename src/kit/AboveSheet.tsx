import { observer } from 'mobx-react-lite';
import { Platform, Pressable, StyleSheet } from 'react-native';
import { useSeenTaps } from '#/platform/doubleTap';
import { commonTexts } from '#/texts/common';

/**
 * The area above a sheet. A tap closes the sheet, except for the second tap of a double tap that
 * opened it.
 */
export const AboveSheet = observer(({ onPress }: { onPress?: () => void }) => (
  <Pressable
    style={styles.rest}
    aria-label={commonTexts.close}
    // Browsers close the sheet by Escape.
    aria-hidden={Platform.OS === 'web'}
    tabIndex={-1}
    onPress={useSeenTaps(onPress)}
  />
));

const styles = StyleSheet.create({ rest: { flex: 1 } });
