import { LogReporter } from '#/adapter/logReporter';
import { session } from '#/adapter/session';
import { notInstalled } from '#/platform/simulatedDesk';
import { paymentTexts } from '#/texts/payment';

export const PaymentResultCode = { SUCCESS: 0, CANCEL: 1, FAIL: 2, UNINSTALL: 3 } as const;
const { SUCCESS, CANCEL, FAIL, UNINSTALL } = PaymentResultCode;

export interface PaymentResult {
  code: (typeof PaymentResultCode)[keyof typeof PaymentResultCode];
  /** Message from a vendor, or one of the constants below. For display, use `paymentText`. */
  msg: string;
}

export const failed = (msg = '支付失败'): PaymentResult => ({ code: FAIL, msg });
export const noWeChat: PaymentResult = { code: UNINSTALL, msg: 'unistall' };
export const noPhoneState = failed('elepay 支付宝支付 requestReadPhoneStatePermission未申请');
/** Results of a card gateway's page: 0 closed, 1 paid, 2 refused. */
export const pageEnds: Record<0 | 1 | 2, PaymentResult> = {
  0: { code: CANCEL, msg: '取消支付' },
  1: { code: SUCCESS, msg: '支付成功' },
  2: failed(),
};

/** The customer has left before a channel was opened. */
export const leftEarly = resultOf({ isPaid: false, isCancelled: true });

const refused = () => session().commonText('common_pay_fail');
const texts: Record<string, () => string | undefined> = {
  [noWeChat.msg]: () => paymentTexts.noWechat,
  [noPhoneState.msg]: () => paymentTexts.phoneState,
  [notInstalled]: () => paymentTexts.missing,
  fail: refused,
  [pageEnds[2].msg]: refused,
};

/** Message about a failed payment in the customer's language. */
export function paymentText({ msg }: PaymentResult): string {
  const text = Object.hasOwn(texts, msg) ? texts[msg] : undefined;
  return text?.() || msg;
}

/** Vendors send their codes as numbers or as strings. */
export const isCode = (answered: unknown, code: number) => String(answered) === String(code);

interface Reading {
  isPaid: boolean;
  isCancelled?: boolean;
  message?: unknown;
}

export function resultOf({ isPaid, isCancelled, message }: Reading): PaymentResult {
  if (isCancelled) return { code: CANCEL, msg: 'cancel' };
  if (isPaid) return { code: SUCCESS, msg: 'success' };
  return failed(typeof message === 'string' && message ? message : 'fail');
}

/** Returns the answer of a vendor's SDK, which may also reject with it. */
export async function answerOf<T extends object>(ask: () => Promise<T>): Promise<Partial<T>> {
  try {
    return (await ask()) ?? {};
  } catch (failure) {
    // Phones give each answer a code. An error without one says that the module couldn't be called.
    if (!(failure instanceof Error) || 'code' in failure) return (failure ?? {}) as Partial<T>;
    void LogReporter.script(failure, 'store/payment/result');
    return {};
  }
}
