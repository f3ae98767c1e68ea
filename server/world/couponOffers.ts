import type {
  OpenScreenCouponOffer,
  OpenScreenCouponReceipt,
  QrCouponOffer,
} from '#/api/records/coupon';
import type { Call } from '../routes';
import { type CouponGift, regionOf } from './coupons';
import type { Customer } from './customers';
import type { Subjects, World } from './world';

interface Offer {
  gift: CouponGift;
  /** Coupons that each customer gets. */
  count: number;
  /** Customers who can still receive the coupons. */
  left: number;
  isOver?: boolean;
  receivers: Set<Customer>;
}

const offer = (gift: CouponGift, count: number, left: number, isOver = false): Offer => ({
  gift,
  count,
  left,
  isOver,
  receivers: new Set(),
});

/** Coupons given away through links, posters and printed codes, and in a shop's menu. */
class CouponOffers {
  /** Offers by the number in the printed code. */
  private codes = new Map([
    [8001, offer({ kind: 'pair', days: [0, 13] }, 2, 500)],
    [8002, offer({ kind: 'welcome', days: [0, 6] }, 1, 0)],
    [8003, offer({ kind: 'fruitTea', days: [-30, -1] }, 1, 500, true)],
  ]);
  private shops = new Map([[14, offer({ kind: 'welcome', days: [0, 6] }, 1, 500)]]);

  constructor(private world: World) {}

  /** Starts an offer in a shop. */
  open(shopId: number, left: number, count = 1) {
    const region = regionOf(shopId);
    this.shops.set(shopId, offer({ kind: 'welcome', region, days: [0, 6] }, count, left));
  }

  private obstacle(found: Offer | undefined, customer: Customer) {
    if (!found) return 4008;
    if (found.isOver) return 4006;
    if (found.receivers.has(customer)) return 4007;
    return found.left > 0 ? 0 : 4005;
  }

  /** Preview of the coupon. Its box puts the unit last, so a currency sign goes into the text. */
  private face({ gift }: Offer, say: Call['say']) {
    const face = this.world.coupons.preview(gift, say);
    if (face.unitIndex !== 1) return face;
    return { ...face, discountText: face.discountUnit + face.discountText, discountUnit: '' };
  }

  ofCode(code: number, customer: Customer, say: Call['say']): QrCouponOffer {
    const found = this.codes.get(code);
    const errorno = this.obstacle(found, customer);
    if (!found) return { errorno };
    const { name, threshold, discountText, discountUnit, period_start, period_end } = this.face(
      found,
      say,
    );
    const coupon = { name, threshold, discountText, discountUnit, period_start, period_end };
    return { errorno, count: found.count, ...coupon };
  }

  /** Returns 0, or the code of the reason why the customer can't have the coupons. */
  receive(code: number, customer: Customer) {
    return this.take(this.codes.get(code), customer);
  }

  private take(found: Offer | undefined, customer: Customer) {
    const obstacle = this.obstacle(found, customer);
    if (!found || obstacle) return obstacle;
    found.left -= 1;
    found.receivers.add(customer);
    for (let each = 0; each < found.count; each += 1) {
      this.world.coupons.give(customer, found.gift);
    }
    return 0;
  }

  ofShop(shopId: number, customer: Customer, say: Call['say']): OpenScreenCouponOffer {
    const found = this.shops.get(shopId);
    const obstacle = this.obstacle(found, customer);
    if (!found || (obstacle && obstacle !== 4005)) return { partake_activity_status: 0 };
    const face = this.face(found, say);
    return {
      partake_activity_status: obstacle ? 5 : 3,
      activity_no: String(shopId),
      coupon_template_id: found.gift.kind,
      coupon_name: face.name,
      coupon_type: 1,
      cut: face.discountText,
      unit: face.discountUnit,
      content: face.threshold,
      period_time: `${face.period_start}-${face.period_end}`,
      open_screen_coupon_limit: found.count,
    };
  }

  enter(activityNo: string, customer: Customer, say: Call['say']): OpenScreenCouponReceipt {
    const found = this.shops.get(Number(activityNo));
    const obstacle = this.take(found, customer);
    if (!found || obstacle === 4005) return { partake_activity_status: 7 };
    const { period_start, period_end } = this.face(found, say);
    const period_time = `${period_start}-${period_end}`;
    return { partake_activity_status: obstacle ? 8 : 4, period_time };
  }
}

declare module './world' {
  interface World {
    couponOffers: CouponOffers;
  }
}

export default { couponOffers: (world) => new CouponOffers(world) } satisfies Subjects;
