import { inAnyCase, number, recordOf, type Shape } from '#/utils/shape';

export interface ExchangeResultRecord {
  name: string;
  coupon: { name: string; amount: number }[];
}

/** The server sends null for coupons. */
export const exchangeResultIn: Shape<ExchangeResultRecord | null> = inAnyCase(
  recordOf<ExchangeResultRecord>({ name: '', coupon: [{ name: '', amount: 0 }] }),
);

export interface MemberCardStatus {
  /** Locked after too many wrong codes. */
  lock: boolean;
  /** False: membership codes can't be exchanged now. */
  status: boolean;
}

export const memberCardStatusIn = recordOf<MemberCardStatus>({ lock: false, status: false });

/** Text recognition on a photo of a code. */
export interface Recognition {
  /** 10001 to 10003: the photo can't be read. */
  code?: number;
  result: { cardNo: string };
}

export const recognitionIn = recordOf<Recognition>({ code: number, result: { cardNo: '' } });
