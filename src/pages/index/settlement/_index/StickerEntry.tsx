import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CupSticker } from './CupSticker';

/** Opens the editor of the cup sticker. Its picture shows whether the customer has written one. */
export const StickerEntry = observer(({ sticker }: { sticker: CupSticker }) => {
  const { sett_cup_sticker_title: title } = useLang('settlement');
  const { entry, isAwaited } = sticker;
  if (!entry) return isAwaited && <View style={styles.row} />;
  return (
    <Tappable aria-label={title} style={styles.row} onPress={sticker.choose}>
      <Text style={[textStyles.label, styles.title]}>{title}</Text>
      <PlainImage style={styles.picture} uri={entry} />
    </Tappable>
  );
});

const styles = createStyles({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  picture: { width: 186, height: 34, borderRadius: 8, backgroundColor: colors.disabled },
});
