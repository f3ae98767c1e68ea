import { strToObj } from '#/adapter/jsonUtil';
import { type ApiResponse, isBusy } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import type { RechargeCard, RechargeCards, RechargeOrder } from '#/api/records/walletService';
import { askWallet, refusalOf, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { pay, prepay } from '#/store/payment/cashier';
import { LastOrder } from '#/store/payment/lastOrder';
import type { Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { walletTexts } from '#/texts/wallet';
import { like } from '#/utils/shape';

interface Owner {
  id: number;
  phone: string;
}

export type RechargeEnd =
  | { end: 'paid' }
  /** An earlier top-up turned out to be paid; nothing was charged now. */
  | { end: 'arrived'; amount: number }
  /** The wallet service refused the order. */
  | { end: 'refused'; code: string; message?: string }
  | { end: 'unpaid'; message?: string };

/** Balance in hundredths of a yuan; undefined if the wallet doesn't answer. */
async function askBalance() {
  const { id: userId, phone: phoneNo } = stores.user.userInfo;
  const { code, data } = await askWallet(WalletFuncode.detail, { phoneNo, userId });
  // A missing balance means 0, but every account has a state.
  return code === 0 && data?.accStatus ? data.balance : undefined;
}

interface Ordered {
  /** Order number. The older service has none and sends the messenger's payment data instead. */
  no: string;
  amount: number;
  /** Balance before the top-up. */
  balance: number;
}

/** A top-up counts as paid once the balance has grown by its amount. */
async function standingOf({ amount, balance }: Ordered): Promise<Standing> {
  const present = await askBalance();
  if (present === undefined) return undefined;
  return present >= balance + amount ? 'paid' : 'unpaid';
}

const lastRecharge = new LastOrder(
  localStorageKeys.openRecharge,
  like<Ordered>({ no: '', amount: 0, balance: 0 }),
  standingOf,
);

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

/** Reads the messenger's payment data, which the older service sends as text for a mini-program. */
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

/** Result for an expired session; the customer logs in and continues. */
const needsLogin = (): RechargeEnd | undefined =>
  stores.user.loginStatus ? undefined : { end: 'refused', code: '-1' };

function refused(answer: WalletAnswer<'A2.YEC005'>): RechargeEnd {
  const { code, data } = answer;
  if (isBusy(code)) return unpaid(texts().wallet_request_error);
  return {
    end: 'refused',
    code: String(data?.responseCode || code),
    message: data?.responseMsg || refusalOf(answer),
  };
}

type Last = Awaited<ReturnType<typeof lastRecharge.lookUp>>;

function endOf(last: Last, wanted?: number): RechargeEnd | undefined {
  if (!last || last.standing === 'unpaid') return undefined;
  const { standing, amount } = last;
  if (!standing) return needsLogin() ?? unpaid(walletTexts.payUnknown);
  return amount === wanted ? { end: 'paid' } : { end: 'arrived', amount };
}

/** Result of an earlier top-up that may have been paid unnoticed. It is reported once. */
export const endOfEarlier = async () => endOf(await lastRecharge.lookUp());

type Offer = Pick<RechargeCards, 'grey' | 'shopId'>;

const priceOf = ({ chargeAmount }: RechargeCard) => ({
  amount: chargeAmount / 100,
  currency: 'CNY',
});

const askShares = async (
  no: string,
  card: RechargeCard,
  { grey }: Offer,
): Promise<ApiResponse<PrepayEntry[]>> =>
  grey ? prepay({ orderNo: no, price: priceOf(card) }) : { code: 0, data: sharesIn(no) };

/** Orders a top-up. An open order for the same amount is reused while it can still be paid. */
async function order(card: RechargeCard, offer: Offer, owner: Owner) {
  const { chargeAmount: amount } = card;
  const { last, shares, refusal } = await lastRecharge.resume(
    (one) => one.amount === amount,
    (no) => askShares(no, card, offer),
  );
  const ended = endOf(last, amount);
  if (ended) return { ended };
  if (last) return { ordered: last, shares };
  if (refusal) return { ended: needsLogin() ?? unpaid(refusalOf(refusal)) };
  // The balance will tell whether the money has arrived.
  const balance = await askBalance();
  if (balance === undefined) return { ended: needsLogin() ?? unpaid(texts().wallet_request_error) };
  const answer = await askWallet(WalletFuncode.recharge, orderOf(card, offer.shopId, owner));
  const { code, data } = answer;
  const isTaken = offer.grey ? code === 0 : data?.responseCode === '0000';
  const no = offer.grey ? data?.no : data?.weChatTnJson;
  if (!isTaken) return { ended: refused(answer) };
  if (!no) return { ended: unpaid(texts().wallet_request_error) };
  const ordered = { no, amount, balance };
  await lastRecharge.keep(ordered);
  return { ordered };
}

/** Pays for a top-up card, but never twice. Undefined if the customer knows why it isn't paid. */
export async function payRecharge(
  card: RechargeCard,
  offer: Offer,
  owner: Owner,
): Promise<RechargeEnd | undefined> {
  const page = currentFrame();
  const { ended, ordered, shares } = await inTurn(() => order(card, offer, owner));
  if (!ordered) return ended;
  const { no } = ordered;
  const isTheirs = () => stores.user.userInfo.id === owner.id;
  const end = await pay({
    orderNo: no,
    price: priceOf(card),
    shares: async () => shares ?? askShares(no, card, offer),
    lookUp: async () => (isTheirs() ? standingOf(ordered) : undefined),
    isWanted: () => currentFrame() === page,
    unknown: walletTexts.payUnknown,
    onPaid: () => lastRecharge.forget(no),
  });
  // The older service's payment data expires, and can't be requested again.
  if (!offer.grey && (end === 'failed' || end === 'refused')) await lastRecharge.forget(no);
  if (end === 'paid') return { end };
  return end === 'refused' ? needsLogin() : undefined;
}
