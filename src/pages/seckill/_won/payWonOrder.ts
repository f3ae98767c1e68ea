import { tell, waiting } from '#/adapter/feedback';
import { asksForLogin } from '#/api/client';
import type { AlipayPrepay, PrepayEntry, WechatPrepay } from '#/api/records/payment';
import { SeckillOrderStatus, SeckillProductType } from '#/api/records/seckill';
import { checkPaymentNo, getSeckillOrderDetail } from '#/api/seckill';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { pay } from '#/store/payment/cashier';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { type Standing, standingOfNumber } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';
import { boughtPage, statusOf, type WonOrder } from './wonOrder';

const messengerIn = like<WechatPrepay>({ partnerId: '', prepayId: '', sign: '' });
const alipayIn = like<AlipayPrepay>({ body: '' });

async function askShares(orderNo: string) {
  const { data, ...answer } = await checkPaymentNo(orderNo);
  const messenger = messengerIn(data?.weChatPayUnifiedOrderDto);
  const alipay = alipayIn(data?.aliPayUnifiedOrderDto);
  const shares: PrepayEntry[] = [
    ...(messenger ? [{ payType: 'APP' as const, preCreateData: messenger }] : []),
    ...(alipay ? [{ payType: 'ALIPAY' as const, preCreateData: alipay }] : []),
  ];
  return { ...answer, data: shares };
}

/** Whoever has run out of time reads just that, not that their payment failed. */
async function standingOf(orderNo: string): Promise<Standing> {
  const standing = await standingOfNumber(orderNo);
  if (standing !== 'unpaid') return standing;
  const { data } = await getSeckillOrderDetail(orderNo);
  const order = data?.giftCardOrder ?? data?.mallOrder;
  return order && statusOf(order) === SeckillOrderStatus.FAIL ? 'over' : 'unpaid';
}

let isPaying = false;

/**
 * Has it paid, by the way that the customer chose, and opens what they bought. One payment at a time; whoever has
 * paid in another window gets there all the same.
 */
export async function payWonOrder(
  order: WonOrder,
  method: PaymentMethodItem,
  open: (address: string) => void,
): Promise<void> {
  const texts = LangStore.getLang('', 'seckill');
  if (isPaying) return tell(texts.common_paying);
  isPaying = true;
  const { orderNo, amount, productType } = order;
  const page = currentFrame();
  const shares = await waiting(texts.common_paying, askShares(orderNo));
  if (asksForLogin(shares.code)) {
    isPaying = false;
    return logInAndGoOn(stores.user, () => payWonOrder(order, method, open));
  }
  const isInView = () => currentFrame() === page;
  const showBought = () => {
    if (productType === SeckillProductType.giftCard) tellOfCards();
    if (isInView()) open(boughtPage(order, true));
    else tell(texts.common_pay_success);
  };
  await pay(
    {
      orderNo,
      price: { amount, currency: 'CNY' },
      shares: async () => shares,
      lookUp: () => standingOf(orderNo),
      isWanted: isInView,
      unknown: texts.seckill_pay_unknown,
      waitsForMoney: true,
      onPaid: showBought,
    },
    { method },
  ).finally(() => {
    isPaying = false;
  });
}
