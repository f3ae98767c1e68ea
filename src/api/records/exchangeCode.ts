import { number, recordOf, type Shape } from '#/utils/shape';

export interface ExchangeResultRecord {
  name: string;
  coupon: { name: string; amount: number }[];
}

const result = recordOf<ExchangeResultRecord>({ name: '', coupon: [{ name: '', amount: 0 }] });
/** The code is used up even if the response has no details. */
export const exchangeResultIn: Shape<ExchangeResultRecord | null> = (sent) =>
  result(sent) ?? { name: '', coupon: [] };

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
