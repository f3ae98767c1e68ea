import { tell, waiting } from '#/adapter/feedback';
import { SystemInfo } from '#/adapter/systemInfo';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { checkPayNewSuccess, payMemberCardJava } from '#/api/member';
import { postOrderpayment } from '#/api/payment';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { inTurn } from '#/platform/inTurn';
import { getLang } from '#/store/orderConstants';
import { pay } from '#/store/payment/cashier';
import { LastOrder } from '#/store/payment/lastOrder';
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

export const lastMembership = new LastOrder(
  localStorageKeys.openMembership,
  like({ no: '', price: 0 }),
  async ({ no }) => standingIn(await checkPayNewSuccess(no)),
);

async function askShares(orderNo: string, way: Way) {
  const choice = { trade_type: way, is_app: 1, selectWallet: false, hasWallet: false } as const;
  const answer = await postOrderpayment({ orderNo, ...choice });
  if (answer.code === 0 || isSilent(answer.code)) return answer;
  const isWrongWay = way === 'WECHAT' && Number(answer.code) === wrongWay;
  const msg = isWrongWay ? memberTexts.nebbixWrongWay : memberTexts.nebbixRefused;
  return { code: answer.code, msg };
}

/** Resumes the last order if it can still be paid, or creates a new one. */
async function order({ id, shopId, skuId, saleAmount: price }: NebbixCardOffer, way: Way) {
  const { last, shares, refusal } = await lastMembership.resume(
    (former) => former.price === price,
    (no) => askShares(no, way),
  );
  if (last || refusal) return { orderNo: last?.no, standing: last?.standing, shares, refusal };
  const answer = await payMemberCardJava(id, way, shopId, skuId, price);
  if (answer.code !== 0 || !answer.data) return { refusal: answer };
  const { order_no: orderNo } = answer.data;
  await lastMembership.keep({ no: orderNo, price });
  return { orderNo, standing: 'unpaid' as const };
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
  const texts = getLang('member');
  const way = method.id === PaymentId.WECHAT ? 'WECHAT' : 'ALIPAY';
  const page = currentFrame();
  const ordering = inTurn(() => order(offer, way));
  const { orderNo, standing, shares, refusal } = await waiting(texts.common_paying, ordering);
  if (asksForLogin(refusal?.code)) return true;
  if (!orderNo) {
    tell(refusal?.message || refusal?.msg || memberTexts.nebbixRefused, 3000);
    return false;
  }

  let status: NebbixOrderStatus = { status: false };
  const lookUp = async () => {
    const answer = await checkPayNewSuccess(orderNo);
    status = answer.data ?? status;
    return standingIn(answer);
  };
  const finish = async () => {
    await lastMembership.forget(orderNo);
    await onPaid(status);
  };
  if (standing !== 'unpaid') {
    if ((await lookUp()) === 'paid') await finish();
    else if (stores.user.loginStatus) tell(memberTexts.nebbixUnknown, 3000);
    return !stores.user.loginStatus;
  }

  const end = await pay(
    {
      orderNo,
      price: { amount: offer.saleAmount, currency: 'CNY' },
      shares: async () => shares ?? askShares(orderNo, way),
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
  if (end === 'unknown' && (await lookUp()) === 'paid') await finish();
  return end === 'refused' && !stores.user.loginStatus;
}
