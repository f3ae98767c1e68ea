import { filledListOf, listFrom, recordOf } from '#/utils/shape';

export const AgreementType = {
  service: 0,
  privacy: 1,
  /** For members who still have the earlier paid membership. */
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
  /** Address of a PDF. */
  path: string;
}

export const agreementsIn = listFrom(recordOf<Agreement>({ type: 0, path: '' }, 'type', 'path'));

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

const zoneIn = recordOf<Zone>({ code: 0, locale: '', zh: '', zh_hk: '', en: '' }, 'code');
export const zonesIn = filledListOf(
  recordOf<ZoneSection>({ category: '', data: filledListOf(zoneIn) }, 'data'),
);
