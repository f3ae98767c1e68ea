import { money } from '#/adapter/money';
import type { Amount, OrderRecord } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { orderTexts } from '#/texts/order';
import { currencyOf, isPriority } from './priceLines';
import { besideBalance } from './waysPaid';

const messenger = 'common_pay_wx';
const alipay = 'common_pay_alipay';

/** Channels by the `trade_type` of an order. The others, such as CENTER, stand for several. */
const channels: Record<string, keyof Texts<'code'>> = {
  APP: messenger,
  JSAPI: messenger,
  WECHAT: messenger,
  IPAY_APP_WECHAT: messenger,
  ALIPAY: alipay,
  IPAY_APP_ALIPAY: alipay,
};

/**
 * What a cancelled order gives back, and where to: "￥16.00退回微信支付". `payment` is what was to be
 * paid for the whole order. Empty if nothing was paid.
 */
export function givenBack(order: OrderRecord, payment: Amount = order.payment): string[] {
  const { packagePayment: paid, trade_type = '', pickup_no, coupon_fee, activity } = order;
  const texts = LangStore.getLang('', 'code');
  const back = (amount: Amount, place: string | undefined) =>
    Number(amount) > 0
      ? [
          LangStore.template(place ? orderTexts.goesBackTo : orderTexts.goesBack, {
            money: money(amount, currencyOf(order), 'cents'),
            place,
          }),
        ]
      : [];
  const channel = channels[trade_type];
  const hasCoupon = Number(coupon_fee) > 0 || activity.some(isPriority);
  return [
    // Orders get their number once they are paid. Until then, only the balance has paid a share.
    ...(pickup_no ? back(besideBalance(payment, order), channel && texts[channel]) : []),
    ...back(paid?.ipaynow ?? 0, texts.order_zolvea_wallet),
    ...back(paid?.giftcard ?? 0, texts.order_vopp_card),
    ...(hasCoupon ? [orderTexts.couponBack] : []),
  ];
}
