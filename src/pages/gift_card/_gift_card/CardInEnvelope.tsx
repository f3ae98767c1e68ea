import { Animated, type StyleProp, View, type ViewStyle } from 'react-native';
import { CardFace } from '#/components/giftCard/CardFace';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';

interface Props {
  src?: string;
  /** Sets the width of the card. The envelope extends below the card by a third of its height. */
  style?: StyleProp<ViewStyle>;
  /** Progress from 0 to 1 of the animation that takes the card out of the envelope. */
  out?: Animated.Value;
}

const envelope = {
  back: require('../../../../assets/img/gift-card/envelope-back.png'),
  front: require('../../../../assets/img/gift-card/envelope-front.png'),
};

const inside = new Animated.Value(0);

export function CardInEnvelope({ src, style, out = inside }: Props) {
  const along = (outputRange: number[] | string[]) =>
    out.interpolate({ inputRange: [0, 1], outputRange });
  const falling = { opacity: along([1, 0]), transform: [{ translateY: along([0, u(70)]) }] };
  const rising = { transform: [{ scale: along([0.77, 1]) }, { rotate: along(['-3deg', '0deg']) }] };
  return (
    <View style={style}>
      <Animated.View style={[styles.envelope, falling]}>
        <Icon src={envelope.back} style={styles.picture} />
      </Animated.View>
      <Animated.View style={rising}>
        <CardFace src={src} />
      </Animated.View>
      <Animated.View style={[styles.envelope, falling]}>
        <Icon src={envelope.front} style={styles.picture} />
      </Animated.View>
    </View>
  );
}

const styles = createStyles({
  /** The center of the card is 121 units from the top of the envelope, which is 340 high. */
  envelope: {
    position: 'absolute',
    top: '1.8%',
    left: 0,
    right: 0,
    aspectRatio: 400 / 340,
    pointerEvents: 'none',
  },
  picture: { width: '100%', height: '100%' },
});
