import { tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { isLost } from '#/api/client';
import { postOrderpayment } from '#/api/payment';
import type { PrepayEntry } from '#/api/records/payment';
import { currentFrame } from '#/framework/frame';
import { restToPay } from '#/lang/phrases';
import { isAppInView, onReturn } from '#/platform/appReturn';
import { checkoutTexts } from '#/texts/checkout';
import { paymentTexts } from '#/texts/payment';
import { rest, soon } from '#/utils/asyncUtil';
import { minus } from '#/utils/decimalMath';
import { getLang } from '../orderConstants';
import { stores } from '../registry';
import { payByChannel, payDirectly, tradeTypeOf } from './channels';
import { isStillWanted, paymentOutcome, unheard } from './outcome';
import type { PaymentChoice, Purchase } from './purchase';
import { leftEarly, type PaymentResult, PaymentResultCode, paymentText } from './result';
import { arrival, orderIsOver, patience, untilPaid } from './standing';
import { askWalletPassword } from './walletPassword';

/**
 * "refused": no payment was started. "unanswered": neither, because the server couldn't be reached.
 * "failed": a channel took no money. "putOff": the customer left early, or closed the password
 * sheet. "unknown": the customer may have paid.
 */
export type PaymentEnd =
  'paid' | 'refused' | 'unanswered' | 'failed' | 'cancelled' | 'putOff' | 'unknown';

interface EndedAttempt {
  end: PaymentEnd;
  message?: string;
  isByBalance?: boolean;
  /** A channel reports that it has taken the money. */
  isByChannel?: boolean;
  /** A channel has taken money for an order that is over. */
  isTooLate?: boolean;
}

const paid: EndedAttempt = { end: 'paid' };
const refused = (message?: string): EndedAttempt => ({ end: 'refused', message });
/** Needs no message, because the customer already knows the reason. */
const explained = refused('');

/** Messages for codes with which the server refuses a payment. */
const refusals: Record<number, 'take_pay_tips' | 'take_pay_tips_1160'> = {
  2827: 'take_pay_tips',
  [orderIsOver]: 'take_pay_tips_1160',
};

/** Whether nothing is left to pay: gift cards cover it, or it was paid in another window. */
export const isCovered = (entries: PrepayEntry[]) =>
  entries.some(({ zeroPay }) => zeroPay) ||
  (entries.length > 0 && entries.every(({ payType }) => payType === 'GIFT'));

function read(result: PaymentResult): EndedAttempt {
  if (result === unheard) return { end: 'unknown' };
  if (result === leftEarly) return { end: 'putOff' };
  const { SUCCESS, CANCEL, UNINSTALL } = PaymentResultCode;
  if (result.code === SUCCESS) return { ...paid, isByChannel: true };
  const end =
    result.code === CANCEL ? 'cancelled' : result.code === UNINSTALL ? 'refused' : 'failed';
  return { end, message: paymentText(result) };
}

/** Requests the data that payment channels need for an order. */
export function prepay(
  { orderNo, price }: Pick<Purchase, 'orderNo' | 'price'>,
  choice?: PaymentChoice,
) {
  const { selectWallet = false, hasWallet = false } = choice ?? {};
  return postOrderpayment({
    orderNo,
    selectWallet,
    hasWallet,
    is_app: choice ? 1 : 0,
    ...(choice && { trade_type: tradeTypeOf(choice, price.currency) }),
  });
}

async function askShares(purchase: Purchase, choice?: PaymentChoice) {
  const { lookUp, shares: ask = () => prepay(purchase, choice) } = purchase;
  let answer = await ask();
  // The connection may be back by now. No payment has begun, but gift cards would pay at once.
  const isUnpaid = isLost(answer.code) && (await lookUp()) === 'unpaid';
  if (isUnpaid && purchase.isWanted?.() !== false) answer = await ask();
  const { code, data, msg } = answer;
  if (code === 0) return data ?? refused();
  if (isLost(code)) return { end: 'unanswered', message: msg } as const;
  const key = refusals[Number(code)];
  return refused((key && getLang()[key]) || msg || undefined);
}

/** Pays the wallet's share first, then the rest through another channel. */
async function payShares(
  entries: PrepayEntry[],
  purchase: Purchase,
  choice?: PaymentChoice,
): Promise<EndedAttempt> {
  const share = entries.find(({ payType }) => payType === 'ZOLVEA');
  const isAirport = entries.some(({ payType }) => payType === 'EPAY');
  if (!share || isAirport) {
    if (!(await isStillWanted(purchase.isWanted))) return { end: 'putOff' };
    const payment = payByChannel(entries, purchase, choice);
    if (typeof payment === 'string') return refused(payment);
    return read(await paymentOutcome(payment, purchase.lookUp));
  }
  const { price, isLeft } = purchase;
  const left = entries.filter(({ payType }) => payType !== 'ZOLVEA' && payType !== 'GIFT');
  const [next] = left;
  // The amount already paid of a resumed order is unknown here.
  const unnamed = isLeft ? 0 : minus(price.amount, 0, ...entries.map(({ amount = 0 }) => amount));
  const rest = next ? Number(next.amount ?? unnamed) : 0;
  const owner = choice && (await stores.user.identify());
  UiFeedback.hideLoading();
  const answer = await askWalletPassword({
    name: choice?.balanceName,
    amount: money(share.amount ?? 0, price.currency),
    rest: rest > 0 ? restToPay(rest, price.currency) : '',
    tradeNo: share.centerPaymentTradeNo ?? '',
    ...(owner?.id && { userId: owner.id }),
    lookUp: purchase.lookUp,
  });
  if (answer === 'short') return explained;
  if (answer === 'closed') return { end: 'putOff' };
  if (!next) return { ...paid, isByBalance: true };
  return choice ? refused(checkoutTexts.payNoOther) : payShares(left, purchase);
}

async function collect(purchase: Purchase, choice?: PaymentChoice): Promise<EndedAttempt> {
  let isOpen = false;
  // Channels that request their own payment data ask this just before they open another app.
  const isWanted = () => {
    isOpen = purchase.isWanted?.() !== false;
    return isOpen;
  };
  const direct = choice && payDirectly({ ...purchase, isWanted }, choice.method);
  if (direct) {
    const { payment, isPage } = direct;
    // Customers may leave this page to look up a code from their bank, and then continue.
    return read(await (isPage ? payment : paymentOutcome(payment, purchase.lookUp, () => isOpen)));
  }
  const shares = await askShares(purchase, choice);
  if (!Array.isArray(shares)) return shares;
  if (isCovered(shares)) return paid;
  return purchase.isWanted?.() !== false ? payShares(shares, purchase, choice) : { end: 'putOff' };
}

/** Checks the result with the server, because a channel's answer can get lost. */
async function conclude(purchase: Purchase, choice?: PaymentChoice): Promise<EndedAttempt> {
  const attempt = await collect(purchase, choice).catch((error) => {
    void LogReporter.script(error, 'store/payment/cashier');
    return refused();
  });
  const { lookUp, waitsForMoney, unknown: message } = purchase;
  const isRefused = attempt.end === 'refused' || attempt.end === 'unanswered';
  if (attempt.end === 'paid') {
    const isThere = !waitsForMoney || (await untilPaid(lookUp, patience.needed));
    if (!isThere) return { end: 'unknown', message };
    const mayBeOver = attempt.isByChannel && purchase.page;
    const isOver = mayBeOver && (await soon(lookUp(), undefined)) === 'over';
    return isOver ? { ...explained, isTooLate: true } : attempt;
  }
  // The session has expired. The caller asks for a login, so no message is needed.
  if (!stores.user.loginStatus && (isRefused || attempt.end === 'failed')) return explained;
  const standing = await lookUp();
  if (standing === 'paid') return paid;
  // No channel was asked for money, so nothing can have been paid.
  if (isRefused || attempt.end === 'putOff') return attempt;
  // The order has expired, or was cancelled in another window. Customers who have left may have replaced it.
  if (standing === 'over')
    return purchase.isWanted?.() === false ? explained : refused(getLang().take_pay_tips_1160);
  return standing && attempt.end !== 'unknown' ? attempt : { end: 'unknown', message };
}

/** The customer has paid for nothing. Only the chain knows whether the money goes back by itself. */
function tellTooLate(page: string) {
  void UiFeedback.showModal({
    content: paymentTexts.tooLate,
    confirmText: paymentTexts.tooLateLook,
    cancelText: getLang('common').common_know,
    onConfirmPress: () => Navigator.to(page),
  });
}

/**
 * Collects a payment by the method of `choice`; resumed orders need none. Tells the customer why a
 * payment has failed, but only after checking with the server.
 */
export async function pay(purchase: Purchase, choice?: PaymentChoice): Promise<PaymentEnd> {
  // The customer may have left while the order was made.
  if (purchase.isWanted?.() === false) return 'putOff';
  const texts = getLang('common');
  const page = currentFrame();
  let isAwaited = true;
  const isWanted = () => isAwaited && (purchase.isWanted?.() ?? currentFrame() === page);
  const {
    end,
    message,
    isByBalance = false,
    isTooLate,
  } = await waiting(texts.common_paying, conclude({ ...purchase, isWanted }, choice), {
    lookingUp: paymentTexts.lookingUp,
    onLeave: () => {
      isAwaited = false;
      purchase.onLeave?.();
    },
  });
  const { cancelled = '', failed = message } = purchase;
  // An empty message says that the customer needs none. Failures of the network always say so.
  const isToldSo = message === '' || end === 'unanswered';
  const why = end === 'cancelled' ? cancelled : isToldSo ? message : failed;
  const isOutdated = !isAwaited && !!purchase.onLeave && end !== 'unknown';
  if (isTooLate && purchase.page) tellTooLate(purchase.page);
  if (end === 'paid') await purchase.onPaid(isByBalance);
  else if (end !== 'putOff' && why !== '' && !isOutdated) tell(why ?? texts.common_pay_error, 3000);
  return end;
}

let underWay: object | undefined;

/**
 * Lets another payment begin ten seconds after the customer has stopped waiting. On iPhones, they may have refused to
 * open the payment app, which then never answers. If it opens late instead, their money may be on its way when they
 * return, and `pay` ends by itself soon afterwards.
 */
async function endUnlessOpened(end: () => void) {
  let hasOpened = false;
  const returns = onReturn(() => {
    hasOpened = true;
  });
  do await rest(arrival.order);
  while (!isAppInView());
  returns.remove();
  if (!hasOpened) end();
}

/**
 * Pays an order that was placed earlier, one at a time. Resolves to undefined while another payment
 * is in progress. It ends when the customer stops waiting. The next one can then begin at once, or later if this one may
 * have taken money. If it turns out to be paid, `onPaid` still runs.
 */
export async function payAlone(
  purchase: Purchase & Required<Pick<Purchase, 'shares'>>,
  choice?: PaymentChoice,
): Promise<PaymentEnd | undefined> {
  if (underWay) {
    tell(paymentTexts.lookingUp);
    return undefined;
  }
  const attempt = {};
  underWay = attempt;
  const end = () => {
    if (underWay === attempt) underWay = undefined;
  };
  let mayTakeMoney = false;
  const shares = async () => {
    const answer = await purchase.shares();
    mayTakeMoney = answer.code === 0;
    return answer;
  };
  return new Promise((resolve, reject) => {
    const onLeave = () => {
      if (mayTakeMoney) void endUnlessOpened(end);
      else end();
      resolve(mayTakeMoney ? 'unknown' : 'putOff');
    };
    pay({ ...purchase, shares, onLeave }, choice)
      .finally(end)
      .then(resolve, reject);
  });
}
