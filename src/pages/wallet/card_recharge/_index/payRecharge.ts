import { strToObj } from '#/adapter/jsonUtil';
import { type ApiResponse, isBusy } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import type { RechargeCard, RechargeCards, RechargeOrder } from '#/api/records/wallet';
import { askWallet, refusalOf, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { localStorageKeys } from '#/config/names';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { pay, prepay } from '#/store/payment/cashier';
import { LastOrder } from '#/store/payment/lastOrder';
import type { Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { walletTexts } from '#/texts/wallet';
import { like, number } from '#/utils/shape';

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

/** In hundredths of a yuan; undefined: the wallet doesn't say. */
async function askBalance() {
  const { id: userId, phone } = stores.user.userInfo;
  const account = await askWallet(WalletFuncode.detail, { phoneNo: String(phone ?? ''), userId });
  return account.code === 0 ? (number(account.data?.balance) ?? 0) : undefined;
}

interface Ordered {
  /** Where the service names no order, what the messenger is told of it. */
  no: string;
  amount: number;
  /** What was in the wallet before. */
  balance: number;
}

/** Money that has come is in the wallet. */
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

type Last = Awaited<ReturnType<typeof lastRecharge.lookUp>>;

function endOf(last: Last, wanted?: number): RechargeEnd | undefined {
  if (!last || last.standing === 'unpaid') return undefined;
  const { standing, amount } = last;
  if (!standing) return needsLogin() ?? unpaid(walletTexts.payUnknown);
  return amount === wanted ? { end: 'paid' } : { end: 'arrived', amount };
}

/** Of a recharge begun before, which may be paid without the customer having heard of it. It is told once. */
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

/** Asks for it once; the same again is the same order, as long as that can be paid. */
async function order(card: RechargeCard, offer: Offer, owner: Owner) {
  const { chargeAmount: amount } = card;
  const { last, shares, refusal } = await lastRecharge.resume(
    (one) => one.amount === amount,
    (no) => askShares(no, card, offer),
  );
  const ended = endOf(last, amount);
  if (ended) return { ended };
  if (last) return { ordered: last, shares };
  if (refusal)
    return { ended: needsLogin() ?? unpaid(refusal.msg || texts().wallet_request_error) };
  // Without it nobody could tell later on whether the money has come.
  const balance = await askBalance();
  if (balance === undefined) return { ended: needsLogin() ?? unpaid(texts().wallet_request_error) };
  const answer = await askWallet(WalletFuncode.recharge, orderOf(card, offer.shopId, owner));
  const isTaken = offer.grey ? answer.code === 0 : answer.responseCode === '0000';
  const no = offer.grey ? answer.data?.no : answer.weChatTnJson;
  if (!isTaken) return { ended: refused(answer) };
  if (!no) return { ended: unpaid(texts().wallet_request_error) };
  const ordered = { no, amount, balance };
  await lastRecharge.keep(ordered);
  return { ordered };
}

/** Has a card paid, and none twice. Undefined: the customer knows why not. */
export async function payRecharge(
  card: RechargeCard,
  offer: Offer,
  owner: Owner,
): Promise<RechargeEnd | undefined> {
  const { ended, ordered, shares } = await inTurn(() => order(card, offer, owner));
  if (!ordered) return ended;
  const { no } = ordered;
  const isTheirs = () => stores.user.userInfo.id === owner.id;
  const end = await pay({
    orderNo: no,
    price: priceOf(card),
    shares: async () => shares ?? askShares(no, card, offer),
    lookUp: async () => (isTheirs() ? standingOf(ordered) : undefined),
    unknown: walletTexts.payUnknown,
    onPaid: () => lastRecharge.forget(no),
  });
  // What the older service told the messenger holds for a while only, and can't be asked for again.
  if (!offer.grey && (end === 'failed' || end === 'refused')) await lastRecharge.forget(no);
  if (end === 'paid') return { end };
  return end === 'refused' ? needsLogin() : undefined;
}
