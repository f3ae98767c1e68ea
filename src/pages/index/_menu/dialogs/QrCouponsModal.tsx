import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isTurnedAway } from '#/api/client';
import { getCoupons, receiveCouponToAccount } from '#/api/coupon';
import type { QrCouponOffer } from '#/api/records/coupon';
import { CouponGift } from '#/components/coupon/CouponGift';
import { LangStore } from '#/lang/langStore';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

const [gone, expired, had, nothingToShow] = [4005, 4006, 4007, 4008];
const refusals = {
  [gone]: { picture: '/img/my/icon_coupon_gone.png', text: 'couponOfferGone' },
  [expired]: { picture: '/img/my/icon_coupon_expired.png', text: 'couponOfferExpired' },
  [had]: { picture: '/img/my/icon_coupon_received.png', text: 'couponOfferReceived' },
} as const;
const receipts = {
  received: { picture: '/img/common/hasGet1.png', text: 'couponOfferReceived' },
  tooLate: { picture: '/img/common/haveBank.png', text: 'couponOfferGone' },
} as const;

/** If the response is lost, the offer tells whether the coupons have arrived. */
async function receiveCoupons(coupon_id: number) {
  const { code } = await receiveCouponToAccount({ coupon_id });
  if ([0, gone, nothingToShow].includes(Number(code)) || isTurnedAway(code)) return code;
  const { data } = await getCoupons({ coupon_id });
  return data?.errorno === had ? 0 : code;
}

const CodeOffer = observer(({ couponId }: { couponId: number }) => {
  const { user } = useStores();
  const { lang } = user;
  const [offer, setOffer] = useState<QrCouponOffer>();
  const [receipt, setReceipt] = useState<keyof typeof receipts>();
  const [isClosed, setIsClosed] = useState(false);

  // Opening the code's shop may change the language.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the answer is in the customer's language.
  useEffect(() => {
    let isAwaited = true;
    const { isMember } = user;
    void getCoupons({ coupon_id: couponId }).then(({ code, data }) => {
      if (!isAwaited) return;
      // The session has ended since the last visit.
      if (isMember && asksForLogin(code)) void user.checkLoginPipeline();
      if (code === 0 && data && data.errorno !== nothingToShow) setOffer(data);
    });
    return () => {
      isAwaited = false;
    };
  }, [couponId, lang]);

  if (!offer || isClosed) return null;
  const { errorno, count = 0, ...coupon } = offer;
  const close = () => setIsClosed(true);

  const receive = async () => {
    const code = await waiting(menuTexts.couponOfferReceiving, receiveCoupons(couponId));
    if (code === 0) {
      setReceipt('received');
      tell(menuTexts.couponOfferSuccess);
    } else if (code === gone) setReceipt('tooLate');
    else if (code !== nothingToShow) {
      close();
      tell(menuTexts.couponOfferFail);
    }
  };

  const isRefused = receipt ? receipt === 'tooLate' : errorno !== 0;
  const stamp = receipt ? receipts[receipt] : refusals[errorno];
  const action =
    receipt === 'received'
      ? { text: menuTexts.couponOfferUse, onPress: close }
      : {
          text: errorno === had ? menuTexts.couponOfferHad : menuTexts.couponOfferReceive,
          disabled: isRefused,
          onPress: receive,
        };
  return (
    <CouponGift
      title={LangStore.template(menuTexts.couponOfferTitle, { count })}
      count={count}
      coupon={{ ...coupon, unitIndex: 0, interval_time: 1 }}
      stamp={stamp && { picture: stamp.picture, text: menuTexts[stamp.text] }}
      isGone={isRefused}
      action={action}
      onClose={close}
    />
  );
});

interface Props {
  couponId: number;
  /** Number of scans. A new value shows the offer again, even for the same code. */
  scans?: number;
}

/** The coupons of the QR code that opened the menu. Guests are asked to log in for them. */
export const QrCouponsModal = observer(({ couponId, scans = 1 }: Props) => {
  const { user } = useStores();
  const { id } = user.userInfo;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each scan asks once.
  useEffect(() => {
    if (couponId) void user.restored.then(() => user.checkLoginPipeline());
  }, [couponId, scans]);
  return couponId && id ? <CodeOffer key={`${scans} ${id}`} couponId={couponId} /> : null;
});
