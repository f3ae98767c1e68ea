import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';

interface Props {
  src?: string;
  /** Sets the width, if it isn't that of the place. The height follows. */
  style?: StyleProp<ViewStyle>;
  /** Text on the corner ribbon of a card that holds more than it costs. */
  ribbon?: string;
  /** Text on the band at the foot of a card that is sold out. */
  band?: string;
  children?: ReactNode;
}

/** The picture of a gift card. */
export const CardFace = ({ src = '', style, ribbon, band, children }: Props) => (
  <View style={[styles.card, style]}>
    <View style={styles.face}>
      {!!src && <PlainImage uri={getSrc(src, 670)} style={styles.picture} />}
      {!!ribbon && (
        <View style={styles.ribbon}>
          <Text style={styles.word}>{ribbon}</Text>
        </View>
      )}
      {!!band && (
        <View style={styles.band}>
          <Text style={styles.word}>{band}</Text>
        </View>
      )}
      {children}
    </View>
  </View>
);

const styles = createStyles({
  card: {
    // Without a width, phones draw cards with a margin above or below too small.
    width: '100%',
    aspectRatio: 670 / 420,
    borderRadius: 12,
    backgroundColor: colors.awaited,
    boxShadow: '0 6px 18px rgba(80, 50, 20, 0.16)',
  },
  face: { flex: 1, borderRadius: 12, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  ribbon: {
    position: 'absolute',
    right: -34,
    bottom: 14,
    width: 124,
    paddingVertical: 3,
    alignItems: 'center',
    backgroundColor: colors.red,
    transform: [{ rotate: '-45deg' }],
  },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 3,
    alignItems: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  word: { ...type.note, color: '#fff' },
});
