/*
 * Runs the exchange of points for gifts and holds its state in memory: pieces taken, withdrawn
 * gifts, locks and orders. A customer first locks a gift, which sets aside a piece and its points,
 * and then exchanges it, which uses up the lock, takes the points and creates an order. Stock
 * isn't stored as a number but worked out from the catalogue's count, the pieces taken and the
 * open locks. The state of a parcel isn't stored either: it follows from the order's times and the
 * clock, so control routes move a parcel by changing those times. The methods at the end turn
 * gifts and orders into records for the app.
 */
import type {
  ExchangeForm,
  PointsMallExchangeRecord,
  PointsMallGiftEntry,
  PointsMallOrderDetail,
  PointsMallProduct,
} from '#/api/records/pointsMall';
import { words } from '../../wording';
import { aroundTheCorner } from '../addresses';
import type { CouponGift } from '../coupons';
import type { Customer } from '../customers';
import { isServed } from '../mall/prices';
import { say as wording } from '../menu/words';
import { clockIn } from '../shops/places';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { type CouponTalk, type GiftRow, gifts, type Variant, variantsOf } from './catalogue';
import {
  detailOf,
  entryOf,
  type GiftOrder,
  parcelOf,
  type Reader,
  recordOf,
  statusOf,
} from './records';
import { refusals } from './refusals';

const minute = 60_000;
const hour = 60 * minute;
const lockLasts = 10 * minute;
/** Time until a parcel is sent, and from there until it arrives. */
const packing = 2 * hour;
/**
 * Together with packing this makes 45 hours from exchange to arrival at a pace of 1, which fits
 * the "about two days" on the gift's page.
 */
const road = 43 * hour;

/** Reserves a gift and its points for a customer. */
interface Lock {
  customer: Customer;
  gift: GiftRow;
  variant?: Variant;
  /**
   * The lock is open only while the clock is before this time; at exactly ten minutes it has
   * ended.
   */
  until: number;
  /** Set when the lock has been used for an exchange. */
  order?: GiftOrder;
}

/**
 * Stock is counted per variant if there is one, otherwise per gift. Both kinds of id are keys of
 * the same map, so a variant must not share its id with another gift.
 */
const keyOf = ({ id }: GiftRow, variant?: Variant) => variant?.id ?? id;

/** The coupon keeps the name that it has in the points mall. */
const couponOf = ({ name }: GiftRow, { coupon }: CouponTalk): CouponGift => ({
  ...coupon,
  terms: { name: wording(name) },
});

const pointsBack = words('积分已退回', '積分已退回', 'Points returned', 'ポイント返還のお知らせ');
/**
 * The gift's name is a tuple in the same order of languages that words() takes.
 */
const whyBack = ({ name: [cn, hk, en, ja], score }: GiftRow) =>
  words(
    `“${cn}”未能寄出，${score}积分已退回`,
    `「${hk}」未能寄出，${score}積分已退回`,
    `We couldn't send your gift (${en}). Your ${score} points are back`,
    `「${ja}」を発送できなかったため、${score}ポイントをお返ししました`,
  );

/** Gifts that members get for points. A gift is locked first, then exchanged. */
class Gifts {
  /**
   * Pieces gone, by the key from keyOf. The number can be negative: if the catalogue has 10 and
   * change() sets 15 left, it is -5, and 10 - (-5) gives 15 again.
   */
  private taken = new Map<number, number>();
  private withdrawn = new Set<number>();
  private locks: Lock[] = [];
  /**
   * Newest first. Cancelled orders stay in the list, and new ids depend on its length, so nothing
   * may be removed from it.
   */
  private orders: GiftOrder[] = [];

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  reset() {
    this.withdrawn.clear();
  }

  /** Changes whether a gift is offered, and how many pieces are left. */
  change(id: number, { isOffered, left }: { isOffered?: boolean; left?: number }) {
    // Ids may arrive as text, so they are converted before the comparison.
    const gift = gifts.find((one) => one.id === Number(id));
    if (!gift) throw new Error(`There is no gift ${id}`);
    if (isOffered === false) this.withdrawn.add(gift.id);
    if (isOffered === true) this.withdrawn.delete(gift.id);
    if (left === undefined) return;
    // Each variant has a stock of its own, so `left` applies to every one of them: 5 left with
    // three variants makes 15 in total. The gift's own key counts only if it has no variants.
    for (const key of [gift.id, ...variantsOf(gift).map((variant) => variant.id)]) {
      this.taken.set(key, gift.left - left);
    }
  }

  /**
   * Locks that were used or have run out may stay in the list, so code that counts or looks for
   * reservations has to go through this test.
   */
  private open = ({ order, until }: Lock) => !order && until > this.now();

  /** Pieces left of one variant or of all, without those that other customers have locked. */
  private leftOf(gift: GiftRow, variant?: Variant, customer?: Customer): number {
    const variants = variantsOf(gift);
    // Without a chosen variant, the total is the sum over the variants, each limited to zero or
    // more on its own.
    if (!variant && variants.length) {
      return sumOf(variants, (one) => this.leftOf(gift, one, customer));
    }
    // `out` names variants by their value indexes, so the values 0 and 1 are looked up as "0-1".
    if (variant && gift.out?.includes(variant.values.join('-'))) return 0;
    // The customer's own lock isn't subtracted. Otherwise someone who holds the last piece would
    // see it as sold out and couldn't renew the lock.
    const locked = this.locks.filter(
      (lock) =>
        this.open(lock) &&
        lock.customer !== customer &&
        keyOf(lock.gift, lock.variant) === keyOf(gift, variant),
    );
    return Math.max(0, gift.left - (this.taken.get(keyOf(gift, variant)) ?? 0) - locked.length);
  }

  /** Points reserved by the customer's locks. */
  lockedBy = (customer: Customer) =>
    sumOf(
      this.locks.filter((lock) => lock.customer === customer && this.open(lock)),
      ({ gift }) => gift.score,
    );

  private isStar = ({ record }: Customer) => record.star_level > 0;

  /**
   * Cancelled orders don't count, so a cancelled exchange can be made again under the gift's
   * limit.
   */
  private had = (customer: Customer, gift: GiftRow) =>
    this.exchangedBy(customer).filter((id) => id === gift.id).length;

  /** Ids of the gifts that a customer has received, newest first. */
  exchangedBy = (customer: Customer) =>
    this.orders
      .filter((order) => order.customer === customer && !order.canceledAt)
      .map(({ gift }) => gift.id);

  /**
   * A withdrawn gift gets the same refusal as an unknown id.
   */
  private find(id: unknown): GiftRow {
    const gift = gifts.find((one) => one.id === Number(id));
    if (!gift || this.withdrawn.has(gift.id)) throw refusals.gone();
    return gift;
  }

  /** Throws if the customer can't have the gift. */
  check(customer: Customer, id: unknown): GiftRow {
    const gift = this.find(id);
    if (this.world.points.isFrozen(customer)) throw refusals.frozen();
    if (gift.isForStars && !this.isStar(customer)) throw refusals.notTheirs();
    if (gift.limit && this.had(customer, gift) >= gift.limit) throw refusals.limit();
    return gift;
  }

  /** Reserves a gift for ten minutes. If points are short, the customer's other locks end. */
  lock(customer: Customer, id: unknown, skuId: unknown): Lock {
    const gift = this.check(customer, id);
    // A gift with variants needs a valid skuId; for a gift without them, the skuId is ignored.
    const variants = variantsOf(gift);
    const variant = variants.find((one) => one.id === Number(skuId));
    if (variants.length && !variant) throw refusals.failed();
    if (!this.leftOf(gift, variant, customer)) throw refusals.soldOut();
    const points = this.world.points.of(customer);
    if (points < gift.score) throw refusals.short();
    const isSame = (lock: Lock) =>
      lock.customer === customer && lock.gift === gift && lock.variant?.id === variant?.id;
    // The same choice replaces its earlier lock. This has to come before the points are compared,
    // or renewing a lock would reserve its points twice.
    this.locks = this.locks.filter((lock) => !isSame(lock));
    // With 500 points and a lock for 300, another gift for 300 finds only 200 free. All earlier
    // locks of the customer then end, and the new one takes their place. Their orders aren't
    // affected, as those are kept separately.
    if (points - this.lockedBy(customer) < gift.score) {
      this.locks = this.locks.filter((lock) => lock.customer !== customer);
    }
    const lock = { customer, gift, variant, until: this.now() + lockLasts };
    this.locks.push(lock);
    return lock;
  }

  /** Exchanges a locked gift. Each lock can be used once. */
  exchange(customer: Customer, { id, sku_id, address_id }: ExchangeForm) {
    // A missing sku_id counts as 0, which matches a lock without a variant.
    const lock = this.locks.find(
      (one) =>
        this.open(one) &&
        one.customer === customer &&
        one.gift.id === Number(id) &&
        (one.variant?.id ?? 0) === Number(sku_id ?? 0),
    );
    if (!lock) throw refusals.failed();
    const { gift, variant } = lock;
    const address = this.world.addresses.find(customer, address_id);
    // Coupons need no address. A parcel needs one of the customer's addresses, in a place that is
    // served.
    if (!gift.talk && (!address || !isServed(address))) {
      throw refusals.outOfReach();
    }
    // Up to ten minutes have passed since the lock, so the gift may be withdrawn, the points
    // frozen or spent, or the limit reached. All refusals come before the first change, so a
    // refused exchange leaves the lock usable.
    this.check(customer, id);
    if (this.world.points.of(customer) < gift.score) throw refusals.short();
    this.world.points.add(customer, {
      source: 'mallExchange',
      points: -gift.score,
      text: wording(gift.name),
    });
    // Setting the order below closes the lock, so the piece has to be counted here instead. For
    // other customers the number left stays the same.
    this.taken.set(keyOf(gift, variant), (this.taken.get(keyOf(gift, variant)) ?? 0) + 1);
    // The first order gets 8001, the next 8002.
    const [at, orderId] = [this.now(), 8001 + this.orders.length];
    const { pace } = this.world.orders;
    // The pace shortens both times: at 2, the parcel leaves after 1 hour and arrives after 22.5.
    // The address is copied, so replacing a field in the address book later doesn't change the
    // order.
    lock.order = {
      id: orderId,
      no: `G${clockIn('CN', at).toISOString().slice(0, 10).replaceAll('-', '')}${orderId}`,
      customer,
      gift,
      variant,
      at,
      sentAt: at + packing / pace,
      arrivesAt: at + (packing + road) / pace,
      ...(gift.talk
        ? { coupon: this.world.coupons.give(customer, couponOf(gift, gift.talk)) }
        : { address: address && { ...address } }),
    };
    this.orders.unshift(lock.order);
  }

  /** Sends the customer a set of postcards, and adds the points for it. */
  sendHome(customer: Customer): GiftOrder {
    const { addresses, points } = this.world;
    const address = addresses.of(customer)[0] ?? addresses.add(customer, aroundTheCorner(customer));
    const gift = this.find(510);
    // The points come first, because lock() and exchange() below refuse a customer who is short of
    // them.
    points.add(customer, { source: 'activity', points: gift.score });
    const lock = this.lock(customer, gift.id, null);
    this.exchange(customer, { id: gift.id, address_id: address.id });
    if (!lock.order) throw new Error('Nothing was sent');
    return lock.order;
  }

  /** Moves a parcel to the next or the given state. Cancelling it returns the points. */
  bringTo(no: string, state: 'next' | 'sent' | 'arrived' | 'cancelled') {
    const order = this.orders.find((one) => one.no === no);
    if (!order || order.gift.talk) throw new Error(`No gift is sent with ${no}`);
    const status = statusOf(order, this.now());
    if (state === 'cancelled') {
      // Only a parcel that is still to be sent (3) can be cancelled.
      if (status !== 3) throw new Error(`${no} has left already`);
      order.canceledAt = this.now();
      const { customer, gift, variant } = order;
      this.taken.set(keyOf(gift, variant), (this.taken.get(keyOf(gift, variant)) ?? 1) - 1);
      this.world.points.add(customer, { source: 'mall', points: gift.score });
      this.world.messages.send(customer, { title: pointsBack, content: whyBack(gift) });
      return;
    }
    // "next" leads from to be sent (3) to sent (4), and from sent to arrived (5).
    const isThere = state === 'arrived' || (state === 'next' && status === 4);
    // A parcel that goes straight to "arrived" also gets its sending time here, so it never
    // arrives before it was sent.
    if (status < 4) order.sentAt = this.now();
    order.arrivesAt = isThere ? this.now() : order.sentAt + road;
  }

  // Records

  list = (customer: Customer, isForStars: boolean, reader: Reader): PointsMallGiftEntry[] =>
    gifts
      .filter((gift) => !!gift.isForStars === isForStars && !this.withdrawn.has(gift.id))
      .map((gift) => entryOf(gift, this.leftOf(gift, undefined, customer), reader));

  detail(customer: Customer, id: unknown, reader: Reader): PointsMallProduct {
    const gift = this.find(id);
    // A gift that isn't open to the customer is still shown, only marked as such.
    const isOpenTo = !gift.isForStars || this.isStar(customer);
    return detailOf(gift, isOpenTo, (variant) => this.leftOf(gift, variant, customer), reader);
  }

  recordsOf = (customer: Customer, reader: Reader): PointsMallExchangeRecord[] =>
    this.orders
      .filter((order) => order.customer === customer)
      .map((order) => {
        // Parcels have no coupon and so no period, which is how recordOf tells the two kinds
        // apart.
        const period = order.coupon && this.world.coupons.record(order.coupon, reader.say);
        return recordOf(order, this.now(), period, reader);
      });

  orderOf(customer: Customer, id: unknown, reader: Reader): PointsMallOrderDetail | undefined {
    const order = this.orders.find((one) => one.customer === customer && one.id === Number(id));
    return order && parcelOf(order, this.now(), reader);
  }

  /** Parcels that haven't arrived yet, for control routes. */
  underWay = () =>
    this.orders
      .filter((order) => !order.gift.talk && [3, 4].includes(statusOf(order, this.now())))
      .map((order) => ({
        no: order.no,
        customer: String(order.customer.record.id),
        state: statusOf(order, this.now()) === 3 ? 'GIFT_TO_SEND' : 'GIFT_SENT',
      }));
}

declare module '../world' {
  interface World {
    gifts: Gifts;
  }
}

export default { gifts: (world) => new Gifts(world) } satisfies Subjects;
