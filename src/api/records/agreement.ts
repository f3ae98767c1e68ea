export const AgreementType = {
  service: 0,
  privacy: 1,
  /** Of the paid membership, for members who hold the earlier one. */
  oldMembership: 2,
  prepaidCard: 3,
  exchange: 4,
  coupon: 5,
  giftCard: 6,
  membership: 7,
  other: 8,
} as const;

export interface Agreement {
  type: number;
  /** Address of its PDF. */
  path: string;
}

/** Countries and their calling codes, under one heading. */
export interface ZoneSection {
  category: string;
  data: Zone[];
}

export interface Zone {
  code: number;
  locale: string;
  zh: string;
  zh_hk: string;
  en: string;
}
