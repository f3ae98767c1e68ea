import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { checkOpenhaveCoupons, getOpenScreenCoupons } from '#/api/coupon';
import type { OpenScreenCouponOffer } from '#/api/records/coupon';
import { CouponGift } from '#/components/coupon/CouponGift';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { Unasked } from '#/kit/Unasked';
import { together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

const offered = { now: 3, noMore: 5 };
const answered = { received: 4, noMore: 7, hadBefore: 8 };
/** Milliseconds between requests. Entering a shop triggers several at once. */
const pause = 500;

type State = 'offered' | 'received' | 'gone';

const worthOf = ({ coupon_type, discount, cut }: OpenScreenCouponOffer) =>
  coupon_type === 4 ? discount : coupon_type === 1 ? cut : '';

/** Runs at once, and again after the pause if it was called meanwhile. */
function throttled(run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isWanted = false;
  const rest = () => {
    timer = setTimeout(() => {
      timer = undefined;
      if (isWanted) call();
    }, pause);
  };
  const call = () => {
    isWanted = !!timer;
    if (timer) return;
    run();
    rest();
  };
  return { call, end: () => clearTimeout(timer) };
}

/** The coupon that a shop offers to customers who open its menu. */
export const OpenScreenCoupons = observer(({ isParty = false }: { isParty?: boolean }) => {
  const { shoppingBagStore, user } = useStores();
  const texts = useLang('index');
  const [offer, setOffer] = useState<OpenScreenCouponOffer>();
  const [state, setState] = useState<State>('offered');

  useEffect(() => {
    const whose = () => `${user.customerId} ${user.lang}`;
    const check = async () => {
      const shopId = shoppingBagStore.shop.id;
      const asker = whose();
      // A group order has a shop and a menu of its own. The customer's menu below that one waits.
      if (!shopId || isParty !== !!shoppingBagStore.ownPlace) return;
      const { code, data } = await checkOpenhaveCoupons({ shopId });
      if (code !== 0 || shoppingBagStore.shop.id !== shopId || whose() !== asker) return;
      const status = data?.partake_activity_status;
      const isShown = status === offered.now || status === offered.noMore;
      setOffer(isShown ? data : undefined);
      setState(status === offered.noMore ? 'gone' : 'offered');
    };
    const { call, end } = throttled(() => void check());
    const { events } = AppEvents.getInstance();
    const listener = events.on(eventNames.openScreenCouponReFresh, call);
    // Offers differ between customers, and come in the app's current language.
    const follow = reaction(whose, () => {
      setOffer(undefined);
      call();
    });
    return () => {
      listener.remove();
      follow();
      end();
    };
  }, [shoppingBagStore, user, isParty]);

  if (!offer) return null;
  const close = () => setOffer(undefined);

  const receive = async () => {
    const { code, data } = await waiting(
      menuTexts.couponOfferReceiving,
      getOpenScreenCoupons({
        activityNo: offer.activity_no ?? '0',
        couponTemplateId: offer.coupon_template_id ?? '0',
        activityCouponLimit: offer.open_screen_coupon_limit ?? 0,
      }),
    );
    const status = code === 0 ? data?.partake_activity_status : undefined;
    if (status === answered.noMore) return setState('gone');
    if (status !== answered.received && status !== answered.hadBefore) {
      return tell(texts.index_open_screen_coupon_get_coupon_fail);
    }
    if (status === answered.hadBefore) tell(texts.index_open_screen_coupon_already_accept);
    setOffer({ ...offer, period_time: data?.period_time });
    setState('received');
  };

  const look = () => {
    close();
    Navigator.to(routes.coupon);
  };

  const stamp = {
    offered: undefined,
    received: {
      picture: '/img/my/me_voucher_img_lingqu.png',
      text: menuTexts.couponOfferReceived,
    },
    gone: {
      picture: '/img/my/me_voucher_img_qiangwan.png',
      text: menuTexts.couponOfferGone,
    },
  }[state];
  return (
    <Unasked>
      <CouponGift
        title={texts.index_open_screen_coupon_see_inspiration ?? ''}
        pieces={offer.open_screen_coupon_limit}
        coupon={{
          name: offer.coupon_name,
          threshold: offer.content,
          discountText: worthOf(offer),
          discountUnit: offer.unit,
          unitIndex: 0,
          interval_time: 1,
        }}
        period={together(texts.index_open_screen_coupon_use_time, offer.period_time)}
        stamp={stamp}
        isGone={state === 'gone'}
        action={
          state === 'gone'
            ? undefined
            : state === 'received'
              ? { text: texts.index_open_screen_coupon_see_coupon_now, onPress: look }
              : { text: texts.index_open_screen_coupon_get_coupon_now, onPress: receive }
        }
        onClose={close}
      />
    </Unasked>
  );
});
