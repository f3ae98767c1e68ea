import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Above a list of coupons: how they work. */
export const CouponRulesLink = observer(() => (
  <Tappable role="link" style={styles.link} onPress={() => Navigator.to(routes.couponRule)}>
    <Icon src="/img/my/icon_attention.png" style={styles.icon} />
    <Text style={styles.text}>{useLang('coupon').coupon_usage_ins}</Text>
  </Tappable>
));

const styles = createStyles({
  link: {
    height: 40,
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 16,
  },
  icon: { width: 14, height: 14 },
  text: { fontSize: 12, color: '#9EA3A9' },
});
