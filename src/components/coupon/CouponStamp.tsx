import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { CouponRecord } from '#/api/records/coupon';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { useLang, useStores } from '#/store/context';

/** Picture names on the CDN, misspelt as they are there. Some have a Hong Kong version. */
const stamps = {
  frozen: { picture: 'memberme_vouhcer_img_freezen', text: 'coupon_rule_37', hongKong: '_hk' },
  early: { picture: 'memberme_voucher_img_time_limit', text: 'coupon_rule_38', hongKong: '_hk' },
  used: { picture: 'memberme_vouhcer_img_used', text: 'coupon_used', hongKong: '' },
  expired: { picture: 'memberme_voucher_img_valid', text: 'coupon_expired', hongKong: '' },
} as const;

function stampOf({ status, lock, time_gray }: Partial<CouponRecord>) {
  if (status === 1 && lock) return stamps.frozen;
  if (status === 1 && time_gray === 0) return stamps.early;
  if (status === 2) return stamps.used;
  return status === 3 ? stamps.expired : undefined;
}

/** Tells why a coupon can't be used now. */
export const CouponStamp = observer(({ coupon }: { coupon: Partial<CouponRecord> }) => {
  const { lang } = useStores().user;
  const texts = useLang('coupon');
  const stamp = stampOf(coupon);
  if (!stamp) return null;
  const version = lang === 'zh-CN' ? '' : lang === 'zh-HK' ? stamp.hongKong : '_en';
  return (
    <View role="img" aria-label={texts[stamp.text]} style={styles.place}>
      <Icon src={`/img/my/${stamp.picture}${version}.png`} style={styles.stamp} />
    </View>
  );
});

const styles = createStyles({
  // Makes up for the picture's empty margin.
  place: { marginHorizontal: -6, marginVertical: -12 },
  stamp: { width: 71, height: 85, opacity: 0.6 },
});
