export interface ExchangeResultRecord {
  name: string;
  coupon: { name: string; amount: number }[];
}

export interface MemberCardStatus {
  /** Locked after too many wrong codes. */
  lock: boolean;
  /** False: membership codes can't be exchanged now. */
  status: boolean;
}

/** Text recognition on a photo of a code. */
export interface Recognition {
  /** 10001 to 10003: the photo can't be read. */
  code: number;
  result?: { cardNo?: string } | null;
}
