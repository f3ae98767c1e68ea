import { tell } from '#/adapter/feedback';
import { SystemInfo } from '#/adapter/systemInfo';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { checkPayNewSuccess, payMemberCardJava } from '#/api/member';
import { postOrderpayment } from '#/api/payment';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { LastPurchase } from '#/store/payment/lastPurchase';
import { PaymentId, type PaymentMethodItem } from '#/store/payment/methods';
import { isSilent, type Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { memberTexts } from '#/texts/member';
import { like } from '#/utils/shape';

const wrongWay = 4003;

type Way = 'WECHAT' | 'ALIPAY';

function standingIn({ code, data }: ApiResponse<NebbixOrderStatus>): Standing {
  if (code !== 0) return isSilent(code) ? undefined : 'unpaid';
  return data?.status ? 'paid' : 'unpaid';
}

export const lastMembership = new LastPurchase(
  localStorageKeys.openMembership,
  like({ no: '', price: 0 }),
  async ({ no }) => standingIn(await checkPayNewSuccess(no)),
  () => {
    void stores.user.refreshUser();
    tell(memberTexts.nebbixArrived, 3000);
  },
);

async function askShares(orderNo: string, way: Way) {
  const choice = { trade_type: way, is_app: 1, selectWallet: false, hasWallet: false } as const;
  const answer = await postOrderpayment({ orderNo, ...choice });
  if (answer.code === 0 || isSilent(answer.code)) return answer;
  const isWrongWay = way === 'WECHAT' && Number(answer.code) === wrongWay;
  const msg = isWrongWay ? memberTexts.nebbixWrongWay : memberTexts.nebbixRefused;
  return { code: answer.code, msg };
}

/**
 * Orders and pays a membership card. Returns true if the session is over: the customer has to log
 * in and the purchase must be started again.
 */
export async function buyMembership(
  offer: NebbixCardOffer,
  method: PaymentMethodItem,
  onPaid: (status: NebbixOrderStatus) => unknown,
): Promise<boolean> {
  const { id, shopId, skuId, saleAmount: price } = offer;
  const way = method.id === PaymentId.WECHAT ? 'WECHAT' : 'ALIPAY';
  const page = currentFrame();
  const found = await lastMembership.find({
    isSame: (last) => last.price === price,
    askShares: ({ no }) => askShares(no, way),
    create: async () => {
      const answer = await payMemberCardJava(id, way, shopId, skuId, price);
      const { code, data } = answer;
      return code === 0 && data ? { order: { no: data.order_no, price } } : { refusal: answer };
    },
  });
  if (!found) return false;
  if ('refusal' in found) {
    const { refusal } = found;
    if (refusal ? asksForLogin(refusal.code) : !stores.user.loginStatus) return true;
    const why = refusal && (refusal.message || refusal.msg || memberTexts.nebbixRefused);
    tell(why ?? memberTexts.nebbixUnknown, 3000);
    return false;
  }

  const { no } = 'paid' in found ? found.paid : found.order;
  let status: NebbixOrderStatus = { status: false };
  const lookUp = async () => {
    const answer = await checkPayNewSuccess(no);
    status = answer.data ?? status;
    return standingIn(answer);
  };
  const finish = () => onPaid(status);
  if ('paid' in found) {
    await lookUp();
    await finish();
    return false;
  }

  const { order, shares } = found;
  const end = await lastMembership.pay(
    order,
    {
      price: { amount: price, currency: 'CNY' },
      shares,
      lookUp,
      isWanted: () => currentFrame() === page,
      unknown: memberTexts.nebbixUnknown,
      cancelled: SystemInfo.isIOS ? memberTexts.nebbixCancelled : undefined,
      waitsForMoney: true,
      onPaid: finish,
    },
    { method },
  );
  // The payment may have arrived while the customer read the message.
  if (end === 'unknown' && (await lookUp()) === 'paid') {
    await lastMembership.forget(no);
    await finish();
  }
  return end === 'refused' && !stores.user.loginStatus;
}
