import { strToObj } from '#/adapter/jsonUtil';
import { isBusy } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import type { RechargeCard, RechargeCards, RechargeOrder } from '#/api/records/wallet';
import { askWallet, refusalOf, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { localStorageKeys } from '#/config/names';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { pay } from '#/store/payment/cashier';
import { LastOrder } from '#/store/payment/lastOrder';
import { standingOfNumber } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';

interface Owner {
  id: number;
  phone: string;
}

export type RechargeEnd =
  | { end: 'paid' }
  /** So much was paid earlier, which nobody knew; nothing was now. */
  | { end: 'arrived'; amount: number }
  /** The service doesn't take the order. */
  | { end: 'refused'; code: string; message?: string }
  | { end: 'unpaid'; message?: string };

const lastRecharge = new LastOrder(localStorageKeys.openRecharge, like({ no: '', amount: 0 }));

const orderOf = (card: RechargeCard, shopId: number, { id, phone }: Owner): RechargeOrder => ({
  ...virtualOrder({ skuId: card.skuId, shopId, phone, price: card.chargeAmount / 100 }),
  orderName: '充值卡',
  orderDetail: '充值测试',
  pageAmount: card.chargeAmount,
  orderSource: 1,
  orderType: 'WeChat',
  memberId: String(id),
  memo: 'TEST',
});

/** The older service tells with the order what the messenger needs, as a mini-program would read it. */
function sharesIn(text = ''): PrepayEntry[] {
  const { package: packageValue = '', ...rest } = strToObj<Record<string, string>>(text);
  const { timeStamp = '', nonceStr = '', paySign: sign = '' } = rest;
  const prepayId = packageValue.replace(/^prepay_id=/, '');
  if (!prepayId) return [];
  const preCreateData = { partnerId: '', prepayId, nonceStr, timeStamp, packageValue, sign };
  return [{ payType: 'APP', preCreateData }];
}

const texts = () => LangStore.getLang('', 'wallet');

const unpaid = (message?: string): RechargeEnd => ({ end: 'unpaid', message });

/** The customer's session is over: they log in, and go on. */
const needsLogin = (): RechargeEnd | undefined =>
  stores.user.loginStatus ? undefined : { end: 'refused', code: '-1' };

function refused({ responseCode, responseMsg, ...answer }: WalletAnswer): RechargeEnd {
  if (isBusy(answer.code)) return unpaid(texts().wallet_request_error);
  return {
    end: 'refused',
    code: String(responseCode ?? answer.code),
    message: responseMsg || refusalOf(answer),
  };
}

/** Of a recharge begun before, which may be paid without the customer having heard of it. It is told once. */
export async function endOfEarlier(wanted?: number): Promise<RechargeEnd | undefined> {
  const earlier = await (wanted ? lastRecharge.giveUp() : lastRecharge.lookUp());
  if (!earlier || earlier.standing === 'unpaid') return undefined;
  const { standing, amount } = earlier;
  if (!standing) return needsLogin() ?? unpaid(texts().wallet_pay_unknown);
  return amount === wanted ? { end: 'paid' } : { end: 'arrived', amount };
}

type Offer = Pick<RechargeCards, 'grey' | 'shopId'>;

/** Asks for it once, and only when nothing that was begun before can be paid any more. */
async function order(card: RechargeCard, { grey, shopId }: Offer, owner: Owner) {
  const { chargeAmount: amount } = card;
  const earlier = await endOfEarlier(amount);
  if (earlier) return { ended: earlier };
  const answer = await askWallet(WalletFuncode.recharge, orderOf(card, shopId, owner));
  const isTaken = grey ? answer.code === 0 : answer.responseCode === '0000';
  if (!isTaken) return { ended: refused(answer) };
  const { no = '' } = answer.data ?? {};
  // The older service may not tell its number.
  if (no) await lastRecharge.keep({ no, amount });
  return { no, answer };
}

/** Has a card paid, and none twice. Undefined: the customer knows why not. */
export async function payRecharge(
  card: RechargeCard,
  offer: Offer,
  owner: Owner,
): Promise<RechargeEnd | undefined> {
  const { chargeAmount: amount } = card;
  const { ended, no = '', answer } = await inTurn(() => order(card, offer, owner));
  if (ended) return ended;
  const end = await pay({
    orderNo: no,
    price: { amount: amount / 100, currency: 'CNY' },
    ...(!offer.grey && { shares: sharesIn(answer?.weChatTnJson) }),
    lookUp: () => standingOfNumber(no),
    unknown: texts().wallet_pay_unknown,
    waitsForMoney: !!no,
    onPaid: () => lastRecharge.forget(no),
  });
  if (end === 'paid') return { end };
  return end === 'refused' ? needsLogin() : undefined;
}
