import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { CouponRecord } from '#/api/records/coupon';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { CouponCard } from './CouponCard';
import { couponGround } from './couponGround';

interface Props {
  title: string;
  /** Number of cards shown. */
  count?: number;
  /** Number of coupons that each card stands for. */
  pieces?: number;
  coupon: Partial<CouponRecord>;
  period?: string;
  /** A status drawn across each coupon. */
  stamp?: { picture: string; text?: string };
  /** No coupon is left. */
  isGone: boolean;
  action?: { text?: string; disabled?: boolean; onPress: () => void };
  onClose: () => void;
}

/** A dialog with coupons that the customer can receive. */
export const CouponGift = observer((props: Props) => {
  const { title, count = 1, pieces = 1, coupon, period, stamp, isGone, action, onClose } = props;
  return (
    <Box name={title} style={styles.box} onClose={onClose}>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Tappable aria-label={commonTexts.close} hitSlop={10} onPress={onClose}>
          <Icon src="/img/common/icon-close.png" style={styles.cross} />
        </Tappable>
      </View>
      <ScrollView nestedScrollEnabled style={styles.coupons} contentContainerStyle={styles.list}>
        {Array.from({ length: count }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
          <View key={index}>
            <CouponCard isForDetail coupon={{ ...coupon, usable: !isGone }} period={period} />
            {stamp && (
              <View role="img" aria-label={stamp.text} style={styles.stamp}>
                <Icon src={stamp.picture} style={styles.stampPicture} />
              </View>
            )}
            {pieces > 1 && (
              <Text style={[styles.pieces, { minWidth: u(pill) * textScale() }]}>
                {quantityText(pieces)}
              </Text>
            )}
          </View>
        ))}
      </ScrollView>
      {action && (
        <Button
          text={action.text}
          // The label marks it as another button once it has another action, for double taps.
          aria-label={action.text}
          disabled={action.disabled}
          onPress={action.onPress}
        />
      )}
    </Box>
  );
});

/** Height of the number of pieces, and its least width. */
const pill = 28;

const styles = createStyles({
  box: { width: 327, gap: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...type.heading, flex: 1 },
  cross: { width: 20, height: 20 },
  /** Room for two coupons and the top of the next, to show that the list scrolls. */
  coupons: { flexGrow: 0, maxHeight: 310, marginHorizontal: -20, backgroundColor: couponGround },
  list: { paddingVertical: 16, gap: 12 },
  stamp: { position: 'absolute', right: 44, bottom: 4 },
  stampPicture: { width: 64, height: 64 },
  pieces: {
    ...type.note,
    position: 'absolute',
    right: 8,
    bottom: -8,
    paddingHorizontal: 4,
    borderRadius: pill,
    lineHeight: pill,
    textAlign: 'center',
    color: '#fff',
    backgroundColor: colors.ink,
  },
});
