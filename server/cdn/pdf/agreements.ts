import { AgreementType } from '#/api/records/agreement';
import type { Wording } from '../../wording';
import { giftCard, prepaidCard } from '../documents/texts/cards';
import { flashSale } from '../documents/texts/flashSale';
import { inspection } from '../documents/texts/inspection';
import { earlierMembership, membership } from '../documents/texts/membership';
import { privacy, privacyHongKong } from '../documents/texts/privacy';
import { coupons, exchange, points, service } from '../documents/texts/rules';
import type { Language } from '../texts';

/** Regions with agreements of their own, and the language in which they are written. */
export const regions = { CN: 'zh-CN', HK: 'zh-HK', SG: 'en-US', JP: 'ja-JP' } as const;
export type Region = keyof typeof regions;

/** The region whose documents are shown for each language. */
export const readBy: Record<Language, Region> = {
  'zh-CN': 'CN',
  'zh-HK': 'HK',
  'en-US': 'SG',
  'ja-JP': 'JP',
};

interface Document {
  name: string;
  written: Wording;
}

interface Agreement extends Document {
  type: number;
}

export const agreements: Agreement[] = [
  { type: AgreementType.service, name: 'service', written: service },
  {
    type: AgreementType.privacy,
    name: 'privacy',
    written: { ...privacy, 'zh-HK': privacyHongKong['zh-HK'] },
  },
  { type: AgreementType.oldMembership, name: 'earlier-membership', written: earlierMembership },
  { type: AgreementType.prepaidCard, name: 'prepaid-card', written: prepaidCard },
  { type: AgreementType.exchange, name: 'exchange', written: exchange },
  { type: AgreementType.coupon, name: 'coupons', written: coupons },
  { type: AgreementType.giftCard, name: 'gift-card', written: giftCard },
  { type: AgreementType.membership, name: 'membership', written: membership },
  { type: AgreementType.other, name: 'points', written: points },
];

export const documents: Document[] = [
  ...agreements,
  { name: 'inspection', written: inspection },
  { name: 'flash-sale', written: flashSale },
];
