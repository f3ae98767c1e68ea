import { getCoupons } from '#/api/document';
import type { CouponRules } from '#/api/records/document';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';
import { couponRules } from './_document/blocks';

export default class CouponRulePage extends DocumentPage<CouponRules> {
  protected ask = getCoupons;
  protected draw = couponRules;
  protected override title = () => protocolTexts.coupons;
}
