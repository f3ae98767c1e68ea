import { platformName } from '#/config/platformName';
import { nativeModule } from './nativeModule';
import { notInstalled, payOutside } from './simulatedDesk';

/** The amount is `mantissa` × 10 to the power of `exponent`. */
export interface CardCharge {
  env: string;
  host: string;
  merchantAccountId: string;
  requestId: string;
  signature: string;
  currency: string;
  mantissa: number;
  exponent: number;
  transactionType: number;
  notificationURL: string;
  needThreeD: 0;
  orderDetail: string;
  requestedAmount: string;
  /** Identifies a saved card; absent while a card is being added. */
  tokenId?: string;
  maskedAccountNumber?: string;
  orderId?: string;
}

interface CardAnswer {
  transactionState?: number | string;
  message?: string;
}

/** The SDK for card payments. */
export const wirecardPay = nativeModule<{ cardPay: (charge: CardCharge) => Promise<CardAnswer> }>(
  'WirecardPay',
  {
    cardPay: ({ requestId }) =>
      payOutside('creditcard', requestId, {
        paid: { transactionState: 1 },
        cancelled: { transactionState: 0 },
        failed: { transactionState: 2 },
        missing: { transactionState: 2, message: notInstalled },
      }),
  },
);

interface AllPayCharge {
  /** Payment reference, signed by the server. */
  tn: string;
  /** URL scheme that leads back to the app. */
  scheme: string;
  mode: '0' | '1';
}

interface AllPayAnswer {
  state?: string;
  errorDetail?: string;
}

/**
 * The SDK for card payments in Macau. iOS has `pay`; Android has `allPay`, which answers in JSON.
 */
interface AllPay {
  pay: (charge: AllPayCharge, answer: (value: AllPayAnswer) => void) => void;
  allPay: (charge: AllPayCharge) => Promise<unknown>;
}

const askAllPay = ({ tn }: AllPayCharge) =>
  payOutside<AllPayAnswer>('unionpay', tn, {
    paid: { state: 'success' },
    cancelled: { state: 'cancel' },
    failed: { state: 'fail' },
    missing: { state: 'fail', errorDetail: notInstalled },
  });

const allPay = nativeModule<AllPay>('AllPay', {
  pay: (charge, answer) => void askAllPay(charge).then(answer),
  allPay: async (charge) => JSON.stringify(await askAllPay(charge)),
});

export const payByAllPay = (charge: AllPayCharge): Promise<unknown> =>
  platformName() === 'ios'
    ? new Promise((resolve) => allPay.pay(charge, resolve))
    : allPay.allPay(charge);
