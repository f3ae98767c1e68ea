import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { strToObj } from '#/adapter/jsonUtil';
import { moneyOfFen } from '#/adapter/money';
import { type ApiResponse, isBusy, noAnswer } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import type {
  RechargeCard,
  RechargeCards,
  RechargeOrder,
  WalletTradeRecord,
} from '#/api/records/walletService';
import { askWallet, refusalOf, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { eventNames, localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { isCovered, prepay } from '#/store/payment/cashier';
import { LastPurchase } from '#/store/payment/lastPurchase';
import { isSilent, orderIsOver, type Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { walletTexts } from '#/texts/wallet';
import { like } from '#/utils/shape';

interface Owner {
  id: number;
  phone: string;
}

export type RechargeEnd =
  | { end: 'paid' }
  /** The wallet service refused the order. */
  | { end: 'refused'; code: string; message?: string }
  | { end: 'unpaid'; message?: string };

const pageSize = 20;

/**
 * The latest movements of the wallet, newest first; undefined if it doesn't answer. Wallets that are new may refuse
 * to list them.
 */
async function askMovements(mayBeNew: boolean): Promise<WalletTradeRecord[] | undefined> {
  const { id: userID } = await stores.user.identify();
  const form = { userID, pageNum: 1, pageSize, transType: '', timeOrder: 'DESC' } as const;
  const { code, data } = await askWallet(WalletFuncode.tradeRecord, form);
  if (code === 0) return data?.records;
  return mayBeNew && !isSilent(code) ? [] : undefined;
}

/** Their names change with the language. */
const nameOf = ({ transTime, orderAmount }: WalletTradeRecord) => `${transTime} ${orderAmount}`;

interface Ordered {
  /** Order number. The older service has none and sends the messenger's payment data instead. */
  no: string;
  amount: number;
  /** Credit that the customer gets for free. */
  bonus: number;
  /** The latest movement of the wallet before the top-up; empty if there was none, missing if the wallet hasn't told. */
  before?: string;
}

const hasNumber = ({ no }: Ordered) => !no.startsWith('{');

const amountIn = ({ orderAmount }: WalletTradeRecord) =>
  Math.round(Number(orderAmount.replace(/[^\d.-]/g, '')) * 100);

const priceIn = ({ amount }: Ordered) => ({ amount: amount / 100, currency: 'CNY' }) as const;

/**
 * The balance doesn't tell whether a top-up has arrived, because it may have been spent by then. A movement
 * of the same amount may also be a refund, so the payment of the order has to be closed, too.
 */
async function standingOf(order: Ordered): Promise<Standing> {
  const movements = await askMovements(order.before === '');
  if (!movements) return undefined;
  const known = movements.findIndex((movement) => nameOf(movement) === order.before);
  const added = known < 0 ? movements : movements.slice(0, known);
  // The wallet may list a top-up and its bonus as one movement.
  const sums = [order.amount, order.amount + order.bonus];
  const hasCome = added.some((movement) => sums.includes(amountIn(movement)));
  if (!hasNumber(order)) return hasCome ? 'paid' : 'unpaid';
  // So many movements may have come after the top-up that it isn't among them.
  if (!hasCome && added.length < pageSize) return 'unpaid';
  const { code, data } = await prepay({ orderNo: order.no, price: priceIn(order) });
  if (isSilent(code)) return undefined;
  if (code === orderIsOver) return 'over';
  // The movement may be an earlier one, and the server may refuse a second request for the payment.
  if (code !== 0 && order.before === undefined) return undefined;
  return code === 0 && !isCovered(data ?? []) ? 'unpaid' : 'paid';
}

const tellArrived = ({ amount }: Ordered) => {
  AppEvents.getInstance().events.trigger(eventNames.refreshCash);
  const text = LangStore.template(walletTexts.rechargeArrived, { amount: moneyOfFen(amount) });
  tell(text, 3000);
};

export const lastRecharge = new LastPurchase(
  localStorageKeys.openRecharge,
  like<Ordered>({ no: '', amount: 0, bonus: 0 }),
  standingOf,
  tellArrived,
);

/** The wallet service gets "TEST" and "充值测试" with real top-ups, too. */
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
  // Without a code of its own, the response has no reason, either.
  const isUnclear = code === 0 && !data?.responseCode;
  if (isBusy(code) || isUnclear) return unpaid(texts().wallet_request_error);
  return {
    end: 'refused',
    code: String(data?.responseCode || code),
    message: data?.responseMsg || refusalOf(answer),
  };
}

type Offer = Pick<RechargeCards, 'grey' | 'shopId'>;

/** The older service's payment data could also be paid twice. */
const askShares = async (
  order: Ordered,
  isUnpaid: boolean,
): Promise<ApiResponse<PrepayEntry[] | undefined>> =>
  hasNumber(order)
    ? prepay({ orderNo: order.no, price: priceIn(order) })
    : { code: isUnpaid ? 0 : noAnswer, data: sharesIn(order.no) };

async function create(
  card: RechargeCard,
  { grey, shopId }: Offer,
  owner: Owner,
): Promise<{ order: Ordered } | { refusal: RechargeEnd }> {
  // Without them, a top-up can only be found by its number, which the older service doesn't tell.
  const movements = await askMovements(true);
  if (!movements && !grey) return { refusal: unpaid(texts().wallet_request_error) };
  const answer = await askWallet(WalletFuncode.recharge, orderOf(card, shopId, owner));
  const { code, data } = answer;
  const isTaken = grey ? code === 0 : data?.responseCode === '0000';
  const no = grey ? data?.no : data?.weChatTnJson;
  if (!isTaken) return { refusal: refused(answer) };
  if (!no) return { refusal: unpaid(texts().wallet_request_error) };
  const [latest] = movements ?? [];
  const before = latest ? nameOf(latest) : movements && '';
  const { chargeAmount: amount, discountAmount: bonus } = card;
  return { order: { no, amount, bonus, before } };
}

/** Pays for a top-up card, but never twice. Undefined if the customer knows why it isn't paid. */
export async function payRecharge(
  card: RechargeCard,
  offer: Offer,
  owner: Owner,
): Promise<RechargeEnd | undefined> {
  const page = currentFrame();
  const found = await lastRecharge.find({
    isSame: ({ amount }) => amount === card.chargeAmount,
    askShares,
    create: () => create(card, offer, owner),
  });
  if (!found) return undefined;
  if ('paid' in found) return void tellArrived(found.paid);
  if ('refusal' in found) {
    const { refusal } = found;
    if (refusal && 'end' in refusal)
      return refusal.end === 'unpaid' ? (needsLogin() ?? refusal) : refusal;
    return needsLogin() ?? unpaid(refusal ? refusalOf(refusal) : walletTexts.payUnknown);
  }
  const { order } = found;
  /** Only an earlier payment can have paid a top-up before this one has begun. */
  let wasPaid = false;
  const shares = async () => {
    const answer = await found.shares();
    wasPaid = answer.code === 0 && isCovered(answer.data ?? []);
    return answer;
  };
  const end = await lastRecharge.pay(order, {
    price: priceIn(order),
    shares,
    isWanted: () => currentFrame() === page,
    unknown: walletTexts.payUnknown,
    onPaid: () => undefined,
  });
  // The older service's payment data expires, and can't be requested again.
  if (!offer.grey && (end === 'failed' || end === 'refused')) await lastRecharge.forget(order.no);
  if (end === 'paid' && wasPaid) return void tellArrived(order);
  if (end === 'paid') return { end };
  return end === 'refused' ? needsLogin() : undefined;
}
