export interface SeckillPartIn {
  activityNo: string;
  productId: string;
  /** 1: goods of the department store. */
  productType: 0 | 1;
  quantity: number;
  /** Of the flash sales' address book. */
  addrNo: string;
  totalFee: number;
  skuId: number | string;
  /** "longitude,latitude" */
  location?: string;
}

/** What became of it. */
export interface SeckillPlace {
  /** 0 and 4: there is a queue; 1: too many people; 2: one piece each; 3: it is theirs, and to be paid. */
  isPartIn?: number | string;
  /** Their place in the queue. */
  secKillToken?: string;
  traceId?: string;
  skuId?: number | string;
  productType?: number | string;
  /** Seconds. */
  lintUpWaitTime?: number | string;
  activityNo?: string;
  msg?: string;
}
