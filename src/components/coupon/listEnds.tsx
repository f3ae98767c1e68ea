import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { couponGround } from './couponGround';

/** Shown in place of an empty coupon list. */
export const EmptyView = ({ content }: { content?: string }) => (
  <View style={styles.empty}>
    <Icon src="/img/my/nocoupon.png" style={styles.picture} />
    <Text style={styles.text}>{content}</Text>
  </View>
);

/** The end of a coupon list. Its space keeps the last coupon clear of the screen's edge. */
export const CouponListFooter = observer(({ show = false }: { show?: boolean }) => {
  const texts = useLang('mall');
  if (!show) return <View style={styles.blank} />;
  return <Text style={styles.end}>{texts.mall_no_exchange_record_more}</Text>;
});

const styles = createStyles({
  empty: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 32,
    backgroundColor: couponGround,
  },
  picture: { width: 184, height: 169 },
  text: { ...type.text, fontSize: 16, textAlign: 'center' },
  blank: { height: 50 },
  end: { ...type.note, paddingTop: 16, paddingBottom: 60, textAlign: 'center' },
});
