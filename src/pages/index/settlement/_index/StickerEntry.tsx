import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CupSticker } from './CupSticker';

/** Opens the editor of the cup sticker. Its picture shows whether the customer has written one. */
export const StickerEntry = observer(({ sticker }: { sticker: CupSticker }) => {
  const { sett_cup_sticker_title: title } = useLang('settlement');
  const { isOffered, picture, isAwaited } = sticker;
  if (!isOffered) return isAwaited && <View style={styles.row} />;
  return (
    <Tappable aria-label={title} style={styles.row} onPress={sticker.choose}>
      <Text style={[textStyles.label, styles.title]}>{title}</Text>
      {picture ? (
        <PlainImage style={styles.picture} uri={picture} />
      ) : (
        <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
      )}
    </Tappable>
  );
});

const styles = createStyles({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  arrow: { width: 14, height: 14, marginRight: -3 },
  picture: { width: 186, height: 34, borderRadius: 8, backgroundColor: colors.disabled },
});
