/** What a membership code has brought. */
export interface ExchangeResultRecord {
  name: string;
  coupon: { name: string; amount: number }[];
}

export interface MemberCardStatus {
  /** Too many wrong codes. */
  lock: boolean;
  /** False: no membership code can be exchanged now. */
  status: boolean;
}

/** What the server has read on a photo. */
export interface Recognition {
  /** 10001 to 10003: it can't be read. */
  code: number;
  result?: { cardNo?: string } | null;
}
