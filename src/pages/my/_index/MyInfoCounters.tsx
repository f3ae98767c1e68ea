import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { Analytics, track } from '#/api/analytics';
import { postCancelRedPoint } from '#/api/giftCard';
import type { GiftCardCountSummary, PointCouponSummary } from '#/api/records/points';
import { cardShopPage, ownCardsPage } from '#/components/giftCard/entries';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { wholeWords } from '#/lang/wholeWords';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { myTexts } from '#/texts/my';
import { CountUpNumber } from './CountUpNumber';

interface CounterProps {
  /** Event id for analytics. */
  eventId: string;
  iconid: number;
  icon: string;
  title: string;
  /** Undefined until it is known; the counter shows no number then. */
  value?: number;
  /** Marks something that the member hasn't seen yet. */
  isNew?: boolean;
  /** Additional analytics, sent whenever the counter is shown or tapped. */
  onReport?: () => void;
  /** Called on every tap, even if the customer has to log in first. */
  onTap?: () => void;
  onOpen: () => void;
}

const Counter = observer((props: CounterProps) => {
  const { eventId, iconid, icon, title, value, isNew = false, onReport, onTap, onOpen } = props;
  const { user } = useStores();

  useEffect(() => {
    Analytics.postUserBase({ type: 'show', data: { eventId, iconid } });
    onReport?.();
  }, [eventId, iconid, onReport]);

  const open = () => {
    onTap?.();
    void user.checkLoginPipeline({ isCheckApi: false, loginCallBack: onOpen });
    Analytics.postUserBase({ type: 'click', data: { eventId, iconid } });
    onReport?.();
  };
  return (
    <Tappable style={styles.counter} onPress={open}>
      <Icon src={icon} style={styles.icon} />
      <View style={styles.figure}>
        {user.userInfo.is_guest ? (
          <Text style={styles.number}>***</Text>
        ) : value === undefined ? (
          <Text style={styles.number}> </Text>
        ) : (
          <CountUpNumber end={value} style={styles.number} />
        )}
        {isNew && <View role="img" aria-label={myTexts.somethingNew} style={styles.dot} />}
      </View>
      <Text aria-label={title} style={styles.title}>
        {wholeWords(title, true)}
      </Text>
    </Tappable>
  );
});

const reportGiftCards = () => track(IEventName.CLICK_VOPP_ENTRY, '');

interface Props {
  points?: PointCouponSummary;
  giftCards?: GiftCardCountSummary;
}

/** Counters for points, coupons and gift cards. */
export const MyInfoCounters = observer(({ points, giftCards }: Props) => {
  const { user } = useStores();
  const { common_points_shop, common_zolvea_coupon, vopp_card_nav_title } = useLang('vopp');
  /** The record whose new items the customer has seen. A later record may contain others. */
  const [seen, setSeen] = useState<PointCouponSummary | GiftCardCountSummary>();
  const lookAtGiftCards = () => {
    setSeen(giftCards);
    void postCancelRedPoint('GIFT-CARD');
  };
  return (
    <View style={styles.counters}>
      <Counter
        eventId="1.6.2.5"
        iconid={1}
        icon="/img/my/me_icon_points.png"
        title={common_points_shop ?? ''}
        value={points?.usableScore}
        onOpen={() => Navigator.to(routes.mall)}
      />
      <Counter
        eventId="1.6.2.6"
        iconid={2}
        icon="/img/my/me_icon_quan.png"
        title={common_zolvea_coupon ?? ''}
        value={points?.couponNum}
        isNew={!!points?.newCouponTab && points !== seen}
        onTap={() => setSeen(points)}
        onOpen={() => Navigator.to(routes.coupon)}
      />
      <Counter
        eventId="1.6.2.8"
        iconid={3}
        icon="/img/my/me_icon_gift_card.png"
        title={vopp_card_nav_title ?? ''}
        value={giftCards?.count}
        isNew={!!giftCards?.event.giftCard && giftCards !== seen}
        onReport={reportGiftCards}
        onTap={lookAtGiftCards}
        onOpen={() => Navigator.to(points?.cardNum ? ownCardsPage(user) : cardShopPage(user))}
      />
    </View>
  );
});

const styles = createStyles({
  counters: {
    flexDirection: 'row',
    paddingVertical: 12,
    borderTopWidth: 0.5,
    borderTopColor: '#F0F2F6',
  },
  counter: { flex: 1, alignItems: 'center', gap: 2, paddingHorizontal: 4 },
  icon: { width: 40, height: 40 },
  figure: { flexDirection: 'row' },
  number: { ...type.heading, fontVariant: ['tabular-nums'], color: '#422A21' },
  dot: {
    position: 'absolute',
    top: 0,
    right: -10,
    width: 7,
    height: 7,
    borderRadius: 3.5,
    backgroundColor: '#E25E5C',
  },
  title: { ...type.note, textAlign: 'center', color: colors.ink },
});
