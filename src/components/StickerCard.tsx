import type { ReactNode } from 'react';
import { Platform, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { type CupStickerInput, type CupStickerTemplate, penSize } from '#/api/records/cupSticker';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';

interface Props extends Pick<CupStickerTemplate, 'bgImage' | 'toStyle' | 'formStyle'> {
  /** The customer's texts, already positioned. */
  children: ReactNode;
}

/** A preview of a cup's sticker. Its texts have fixed places, so they don't grow with the phone's text size. */
export const StickerCard = ({ bgImage, toStyle, formStyle, children }: Props) => (
  <View style={styles.card}>
    <PlainImage uri={getSrc(bgImage, 550)} style={styles.picture} />
    {toStyle && (
      <Text allowFontScaling={false} style={[toStyle, pen]}>
        TO：
      </Text>
    )}
    {formStyle && (
      <Text allowFontScaling={false} style={[formStyle, pen]}>
        From:
      </Text>
    )}
    {children}
  </View>
);

/** A handwriting font, as far as the platform has one. */
const pen = {
  color: '#5A4335',
  fontFamily: Platform.select({
    ios: 'Bradley Hand',
    android: 'casual',
    default:
      '"Bradley Hand", "Segoe Print", "Kaiti SC", KaiTi, "Klee One", "Comic Neue", Z003, cursive',
  }),
};

/** Text style for the customer's words on the sticker. */
export function stickerPen({ font, color = pen.color }: CupStickerInput) {
  const fontSize = penSize(font);
  return { ...pen, color, fontSize, lineHeight: Math.round(fontSize * 1.45) };
}

const styles = createStyles({
  card: { width: 275, height: 328 },
  picture: { position: 'absolute', width: 275, height: 328 },
});
