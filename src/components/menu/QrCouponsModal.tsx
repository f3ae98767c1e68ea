import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { tell, waiting } from '../../adapter/feedback';
import { getCoupons, receiveCouponToAccount } from '../../api/coupon';
import type { QrCouponOffer } from '../../api/records/coupon';
import { useLang, useStores } from '../../store/context';
import { LangStore } from '../../store/lang';
import { CouponGift } from '../coupon/CouponGift';

const nothingToShow = 4008;
const gone = 4005;
const stamps = {
  4005: ['/img/my/icon_coupon_gone.png', 'index_coupon_offer_gone'],
  4006: ['/img/my/icon_coupon_expired.png', 'index_coupon_offer_expired'],
  4007: ['/img/my/icon_coupon_received.png', 'index_coupon_offer_received'],
} as const;

type Offer = QrCouponOffer & { isReceived?: boolean };

/** The coupons of the code that brought the customer to the menu. */
export const QrCouponsModal = observer(({ couponId }: { couponId: number }) => {
  const { user } = useStores();
  const customer = user.userInfo.id;
  const [offer, setOffer] = useState<Offer>();
  const texts = useLang('index');

  // Whoever has to log in first is asked about afterwards.
  useEffect(() => {
    setOffer(undefined);
    if (!couponId || !customer) return;
    let isAwaited = true;
    void getCoupons({ coupon_id: couponId }).then(({ code, data }) => {
      if (isAwaited && code === 0 && data && data.errorno !== nothingToShow) setOffer(data);
    });
    return () => {
      isAwaited = false;
    };
  }, [couponId, customer]);

  if (!offer) return null;
  const { errorno, count = 0, isReceived, ...coupon } = offer;
  const close = () => setOffer(undefined);

  const receive = async () => {
    const { code } = await waiting(
      texts.index_coupon_offer_receiving,
      receiveCouponToAccount({ coupon_id: couponId }),
    );
    if (code === 0) setOffer({ ...offer, isReceived: true });
    else if (code === gone) setOffer({ ...offer, errorno: gone });
    else if (code !== nothingToShow) {
      close();
      tell(texts.index_open_screen_coupon_get_coupon_fail);
    }
  };

  const [picture, name] = stamps[(isReceived ? 4007 : errorno) as keyof typeof stamps] ?? [];
  const action = isReceived
    ? { text: texts.index_coupon_offer_use, onPress: close }
    : {
        text: errorno === 4007 ? texts.index_coupon_offer_had : texts.index_coupon_offer_receive,
        disabled: errorno !== 0,
        onPress: receive,
      };
  return (
    <CouponGift
      title={LangStore.template(texts.index_coupon_offer_title, { count })}
      count={count}
      coupon={{ ...coupon, unitIndex: 0, interval_time: 1 }}
      stamp={picture && { picture, text: texts[name] }}
      isGone={errorno !== 0}
      action={action}
      onClose={close}
    />
  );
});
