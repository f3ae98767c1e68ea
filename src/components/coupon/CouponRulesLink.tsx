import { observer } from 'mobx-react-lite';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { TextLink } from '#/kit/TextLink';
import { useLang } from '#/store/context';

export const CouponRulesLink = observer(() => (
  <TextLink
    icon="/img/my/icon_attention.png"
    text={useLang('coupon').coupon_usage_ins}
    href={routes.couponRule}
    style={styles.link}
  />
));

const styles = createStyles({ link: { alignSelf: 'flex-end', paddingHorizontal: 16 } });
