import { tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isBusy, readAs } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import { type SeckillPrepay, SeckillProductType } from '#/api/records/seckill';
import { checkPaymentNo } from '#/api/seckill';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import { payAlone } from '#/store/payment/cashier';
import { LastPurchase } from '#/store/payment/lastPurchase';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { patience, untilPaid } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';
import { menuTexts } from '#/texts/menu';
import { seckillTexts } from '#/texts/seckill';
import { like } from '#/utils/shape';
import { boughtPage, standingOfWon, type WonOrder } from './wonOrder';

const sharesIn = (sent: SeckillPrepay): PrepayEntry[] => {
  const { weChatPayUnifiedOrderDto: messenger, aliPayUnifiedOrderDto: alipay } = sent;
  return [
    ...(messenger ? [{ payType: 'APP' as const, preCreateData: messenger }] : []),
    ...(alipay ? [{ payType: 'ALIPAY' as const, preCreateData: alipay }] : []),
  ];
};

export const lastWonOrder = new LastPurchase(
  localStorageKeys.openWonOrder,
  like<{ no: string; productType: number }>({ no: '', productType: 0 }),
  ({ no }) => standingOfWon(no),
  ({ productType }) => {
    if (productType !== SeckillProductType.giftCard) return tell(menuTexts.paidEarlier, 3000);
    tellOfCards();
    tell(giftCardTexts.arrived, 3000);
  },
);

/** Milliseconds after which the customer's cards load again, because a new one may come late. */
const cardArrival = [2000, 10_000];

interface Ways {
  /** Opens the page of the purchase. */
  open: (address: string) => void;
  /** Runs after an attempt without success, because the order may have changed. */
  onEnd: () => void;
}

/**
 * Pays an order by the chosen method and opens the purchase. Runs one payment at a time. If the
 * order was already paid in another window, the purchase opens, too.
 */
export async function payWonOrder(
  order: WonOrder,
  method: PaymentMethodItem,
  ways: Ways,
): Promise<void> {
  const texts = LangStore.getLang('', 'seckill');
  const { orderNo, amount, productType } = order;
  const { open, onEnd } = ways;
  const page = currentFrame();
  const isInView = () => currentFrame() === page;
  const state = await lastWonOrder.askIfPaid();
  if (state === 'closed') return;
  // Whoever has to log in does so first, and continues.
  if (state === 'unknown' && stores.user.loginStatus) return tell(seckillTexts.payUnknown, 3000);
  const shares = await waiting(texts.common_paying, checkPaymentNo(orderNo).then(readAs(sharesIn)));
  if (!isInView()) return;
  if (isBusy(shares.code)) return tell(reasonOf(shares));
  if (asksForLogin(shares.code))
    return logInAndGoOn(stores.user, () => payWonOrder(order, method, ways));
  const showBought = async () => {
    // Cards and orders of the department store are created only after the payment has arrived.
    if (isInView())
      await waiting(
        texts.common_paying,
        untilPaid(() => standingOfWon(orderNo), patience.won),
      );
    if (isInView()) open(boughtPage(order));
    tell(texts.common_pay_success);
    if (productType !== SeckillProductType.giftCard) return;
    tellOfCards();
    for (const later of cardArrival) setTimeout(tellOfCards, later);
  };
  const end = await lastWonOrder.pay(
    { no: orderNo, productType },
    {
      price: { amount, currency: 'CNY' },
      shares: async () => shares,
      isWanted: isInView,
      unknown: seckillTexts.payUnknown,
      onPaid: showBought,
    },
    { method },
    payAlone,
  );
  if (end && end !== 'paid') onEnd();
}
