import { observer } from 'mobx-react-lite';
import { Platform, Pressable, StyleSheet } from 'react-native';
import { useSeenTaps } from '#/platform/doubleTap';
import { commonTexts } from '#/texts/common';

interface Props {
  /** The sheet has a cross. Screen readers skip the area then, and begin with the title. */
  hasCross?: boolean;
  onPress?: () => void;
}

/**
 * The area above a sheet. A tap closes the sheet, except for the second tap of a double tap that
 * opened it.
 */
export const AboveSheet = observer(({ hasCross = false, onPress }: Props) => (
  <Pressable
    style={styles.rest}
    aria-label={commonTexts.close}
    // Browsers close the sheet by Escape.
    aria-hidden={hasCross || Platform.OS === 'web'}
    // iPhones hide only what is inside.
    accessible={!hasCross}
    tabIndex={-1}
    onPress={useSeenTaps(onPress)}
  />
));

const styles = StyleSheet.create({ rest: { flex: 1 } });
