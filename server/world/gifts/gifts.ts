import type {
  ExchangeForm,
  GiftChoice,
  GiftOrderStatus,
  PointsMallExchangeRecord,
  PointsMallGiftEntry,
  PointsMallOrderDetail,
  PointsMallProduct,
} from '#/api/records/pointsMall';
import { type Call, Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import { aroundTheCorner, type NewAddress } from '../addresses';
import type { Coupon, CouponGift } from '../coupons';
import type { Customer } from '../customers';
import { isServed } from '../mall/prices';
import { say as wording } from '../menu/words';
import { refusals } from '../orders/refusals';
import { stopsOf } from '../parcels';
import { clockIn } from '../shops/places';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { type CouponTalk, type GiftRow, gifts } from './catalogue';

const minute = 60_000;
const hour = 60 * minute;
const lockLasts = 10 * minute;
/** Until a parcel leaves, and until it has arrived. */
const packing = 2 * hour;
const road = 43 * hour;

const notYours = 403;
const problems = {
  soldOut: [
    2001,
    words('礼品已兑完', '禮品已兌完', 'This gift has run out', 'この商品は品切れです'),
  ],
  limit: [
    2002,
    words(
      '兑换次数已达上限',
      '兌換次數已達上限',
      "You've had it as often as you may",
      '交換回数の上限に達しています',
    ),
  ],
  failed: [2003, words('兑换失败', '兌換失敗', "It couldn't be redeemed", '交換できませんでした')],
  short: [2004, words('积分不足', '積分不足', 'Not enough points', 'ポイントが足りません')],
  frozen: [
    2005,
    words('积分已冻结', '積分已凍結', 'Your points are on hold', 'ポイントが一時停止されています'),
  ],
  gone: [
    2006,
    words('礼品已下架', '禮品已下架', 'This gift is gone', 'この商品は取り扱いを終了しました'),
  ],
  notYours: [
    notYours,
    words(
      '您暂时不能兑换此礼品',
      '您暫時未能兌換此禮品',
      "You can't redeem this gift right now",
      '現在この商品とは交換できません',
    ),
  ],
} satisfies Record<string, [code: number, text: Wording]>;

const refusal = (problem: keyof typeof problems) => {
  const [code, text] = problems[problem];
  return new Refusal(code, text as Wording);
};

interface Variant {
  id: number;
  /** Of each option, the place of its value. */
  values: number[];
}

/** A gift and its points, kept for a customer. */
interface Lock {
  customer: Customer;
  gift: GiftRow;
  variant?: Variant;
  until: number;
  /** What became of it: the same exchange again is the same. */
  order?: GiftOrder;
}

interface GiftOrder {
  id: number;
  no: string;
  customer: Customer;
  gift: GiftRow;
  variant?: Variant;
  at: number;
  coupon?: Coupon;
  address?: NewAddress;
  sentAt: number;
  arrivesAt: number;
  canceledAt?: number;
}

interface Reader extends Pick<Call, 'say' | 'localTime'> {
  cdn: string;
}

const valueId = (gift: GiftRow, option: number, index: number) =>
  gift.id * 100 + option * 10 + index + 1;

const variantsOf = (gift: GiftRow): Variant[] => {
  const [first, second] = gift.choices ?? [];
  if (!first) return [];
  const rest = second?.values ?? [undefined];
  return first.values
    .flatMap((_, i) => rest.map((other, j) => (other ? [i, j] : [i])))
    .map((values, index) => ({ id: gift.id * 10 + index + 1, values }));
};

const keyOf = ({ id }: GiftRow, variant?: Variant) => variant?.id ?? id;

const statusOf = ({ sentAt, arrivesAt, canceledAt }: GiftOrder, now: number): GiftOrderStatus =>
  canceledAt ? 6 : now >= arrivesAt ? 5 : now >= sentAt ? 4 : 3;

/** In the wallet it is called as it was among the gifts. */
const couponOf = ({ name }: GiftRow, { coupon }: CouponTalk): CouponGift => ({
  ...coupon,
  terms: { name: wording(name) },
});

const folderOf = (picture: string) => picture.split('/').slice(0, -1).join('/');
const fileOf = (picture: string) => `${picture.split('/').at(-1)}.png`;

const pointsBack = words('积分已退回', '積分已退回', 'Points returned', 'ポイント返還のお知らせ');
const whyBack = ({ name: [cn, hk, en, ja], score }: GiftRow) =>
  words(
    `“${cn}”未能寄出，${score} 积分已退回`,
    `「${hk}」未能寄出，${score} 積分已退回`,
    `We couldn't send your gift (${en}). Your ${score} points are back`,
    `「${ja}」を発送できなかったため、${score}ポイントをお返ししました`,
  );
const sending = words(
  '免运费，约两天送达。',
  '免運費，約兩天送達。',
  'We send it to you for free. It takes about two days.',
  '送料無料。2日ほどでお届けします。',
);
const courier = words('快递', '速遞', 'Courier', '宅配便');
const limited = (limit: number) =>
  words(
    `每人限兑 ${limit} 次`,
    `每人限兌 ${limit} 次`,
    `${limit} for each member`,
    `お一人様${limit}回まで`,
  );
const couponWord = words('优惠券', '優惠券', 'Coupon', 'クーポン');
const days = words('天', '日', 'day(s)', '日間');

/** What members get for their points. A lock comes first; an exchange uses it up. */
export class Gifts {
  private taken = new Map<number, number>();
  private withdrawn = new Set<number>();
  private locks: Lock[] = [];
  private orders: GiftOrder[] = [];

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  reset() {
    this.withdrawn.clear();
  }

  /** It is exchanged no longer, or again; so many pieces are left. */
  change(id: number, { isOffered, left }: { isOffered?: boolean; left?: number }) {
    const gift = gifts.find((one) => one.id === Number(id));
    if (!gift) throw new Error(`There is no gift ${id}`);
    if (isOffered === false) this.withdrawn.add(gift.id);
    if (isOffered === true) this.withdrawn.delete(gift.id);
    if (left === undefined) return;
    for (const key of [gift.id, ...variantsOf(gift).map((variant) => variant.id)]) {
      this.taken.set(key, gift.left - left);
    }
  }

  private open = ({ order, until }: Lock) => !order && until > this.now();

  /** Of a variant, or of all of them; what others have locked is theirs. */
  private leftOf(gift: GiftRow, variant?: Variant, customer?: Customer): number {
    const variants = variantsOf(gift);
    if (!variant && variants.length) {
      return sumOf(variants, (one) => this.leftOf(gift, one, customer));
    }
    if (variant && gift.out?.includes(variant.values.join('-'))) return 0;
    const locked = this.locks.filter(
      (lock) =>
        this.open(lock) &&
        lock.customer !== customer &&
        keyOf(lock.gift, lock.variant) === keyOf(gift, variant),
    );
    return Math.max(0, gift.left - (this.taken.get(keyOf(gift, variant)) ?? 0) - locked.length);
  }

  /** Points that a lock keeps. */
  lockedBy = (customer: Customer) =>
    sumOf(
      this.locks.filter((lock) => lock.customer === customer && this.open(lock)),
      ({ gift }) => gift.score,
    );

  private isStar = ({ record }: Customer) => record.star_level > 0;

  private had = (customer: Customer, gift: GiftRow) =>
    this.exchangedBy(customer).filter((id) => id === gift.id).length;

  /** The numbers of the gifts that somebody has got, the newest first. */
  exchangedBy = (customer: Customer) =>
    this.orders
      .filter((order) => order.customer === customer && !order.canceledAt)
      .map(({ gift }) => gift.id);

  private find(id: unknown): GiftRow {
    const gift = gifts.find((one) => one.id === Number(id));
    if (!gift || this.withdrawn.has(gift.id)) throw refusal('gone');
    return gift;
  }

  /** Throws whatever speaks against it. */
  check(customer: Customer, id: unknown): GiftRow {
    const gift = this.find(id);
    if (this.world.points.isFrozen(customer)) throw refusal('frozen');
    if (gift.isForStars && !this.isStar(customer)) throw refusal('notYours');
    if (gift.limit && this.had(customer, gift) >= gift.limit) throw refusal('limit');
    return gift;
  }

  /** Keeps a gift for ten minutes. What the customer locked before gives way if the points don't reach for both. */
  lock(customer: Customer, id: unknown, skuId: unknown): Lock {
    const gift = this.check(customer, id);
    const variants = variantsOf(gift);
    const variant = variants.find((one) => one.id === Number(skuId));
    if (variants.length && !variant) throw refusal('failed');
    if (!this.leftOf(gift, variant, customer)) throw refusal('soldOut');
    const points = this.world.points.of(customer);
    if (points < gift.score) throw refusal('short');
    const isSame = (lock: Lock) =>
      lock.customer === customer && lock.gift === gift && lock.variant?.id === variant?.id;
    this.locks = this.locks.filter((lock) => !isSame(lock));
    if (points - this.lockedBy(customer) < gift.score) {
      // They stay as ended: an exchange that comes for one isn't taken for an earlier one.
      for (const lock of this.locks) if (lock.customer === customer) lock.until = 0;
    }
    const lock = { customer, gift, variant, until: this.now() + lockLasts };
    this.locks.push(lock);
    return lock;
  }

  /** Spends the points of a lock, once. */
  exchange(customer: Customer, { id, sku_id, address_id }: ExchangeForm) {
    const lock = this.locks.findLast(
      (one) =>
        one.customer === customer &&
        one.gift.id === Number(id) &&
        (one.variant?.id ?? 0) === Number(sku_id ?? 0),
    );
    if (lock?.order) return;
    if (!lock || !this.open(lock)) throw refusal('failed');
    const { gift, variant } = lock;
    const address = this.world.addresses.find(customer, address_id);
    if (!gift.talk && (!address || !isServed(address))) {
      throw new Refusal(notYours, refusals.outOfReach().wording);
    }
    this.check(customer, id);
    if (this.world.points.of(customer) < gift.score) throw refusal('short');
    this.world.points.add(customer, {
      source: 'mallExchange',
      points: -gift.score,
      text: wording(gift.name),
    });
    this.taken.set(keyOf(gift, variant), (this.taken.get(keyOf(gift, variant)) ?? 0) + 1);
    const [at, orderId] = [this.now(), 8001 + this.orders.length];
    const { pace } = this.world.orders;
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

  /** Postcards, to an address of theirs; the points for them are a present. */
  sendHome(customer: Customer): GiftOrder {
    const { addresses, points } = this.world;
    const address = addresses.of(customer)[0] ?? addresses.add(customer, aroundTheCorner(customer));
    const gift = this.find(510);
    points.add(customer, { source: 'activity', points: gift.score });
    const lock = this.lock(customer, gift.id, null);
    this.exchange(customer, { id: gift.id, address_id: address.id });
    if (!lock.order) throw new Error('Nothing was sent');
    return lock.order;
  }

  /** A parcel goes on, to the "next" state or to this one, or can't be sent: then the points come back. */
  bringTo(no: string, state: 'next' | 'sent' | 'arrived' | 'cancelled') {
    const order = this.orders.find((one) => one.no === no);
    if (!order || order.gift.talk) throw new Error(`No gift is sent with ${no}`);
    const status = statusOf(order, this.now());
    if (state === 'cancelled') {
      if (status !== 3) throw new Error(`${no} has left already`);
      order.canceledAt = this.now();
      const { customer, gift, variant } = order;
      this.taken.set(keyOf(gift, variant), (this.taken.get(keyOf(gift, variant)) ?? 1) - 1);
      this.world.points.add(customer, { source: 'mall', points: gift.score });
      this.world.messages.send(customer, { title: pointsBack, content: whyBack(gift) });
      return;
    }
    const isThere = state === 'arrived' || (state === 'next' && status === 4);
    if (status < 4) order.sentAt = this.now();
    order.arrivesAt = isThere ? this.now() : order.sentAt + road;
  }

  // As the app reads them

  list(isForStars: boolean, { say, cdn }: Reader): PointsMallGiftEntry[] {
    return gifts
      .filter((gift) => !!gift.isForStars === isForStars && !this.withdrawn.has(gift.id))
      .map((gift) => ({ ...this.face(gift, { say, cdn }), image_url: `/${fileOf(gift.picture)}` }));
  }

  private face = (
    gift: GiftRow,
    { say, cdn }: Pick<Reader, 'say' | 'cdn'>,
  ): PointsMallGiftEntry => ({
    id: gift.id,
    name: say(wording(gift.name)),
    score: gift.score,
    store: this.leftOf(gift),
    http_url: `${cdn}/img/${folderOf(gift.picture)}`,
    image_url: fileOf(gift.picture),
    mall_type: gift.talk ? 1 : 2,
  });

  private choiceOf = (
    { choices = [] }: GiftRow,
    variant: Variant | undefined,
    say: Call['say'],
  ): GiftChoice[] =>
    (variant?.values ?? []).flatMap((index, option) => {
      const choice = choices[option];
      const value = choice?.values[index];
      return choice && value
        ? [{ name: say(wording(choice.name)), value: say(wording(value.name)) }]
        : [];
    });

  detail(customer: Customer, id: unknown, reader: Reader): PointsMallProduct {
    const gift = this.find(id);
    const { say } = reader;
    const { talk, choices = [], limit } = gift;
    const variants = variantsOf(gift);
    return {
      ...this.face(gift, reader),
      store: this.leftOf(gift, undefined, customer),
      image_gallery: [fileOf(gift.picture)],
      gray_flag: gift.isForStars && !this.isStar(customer) ? 0 : 1,
      limitMsg: limit ? say(limited(limit)) : '',
      is_specification: Number(variants.length > 0),
      skus: variants.length
        ? Object.fromEntries(
            variants.map((variant) => [
              variant.values.map((index, option) => valueId(gift, option, index)).join(','),
              {
                id: variant.id,
                store: this.leftOf(gift, variant, customer),
                specification: this.choiceOf(gift, variant, say),
              },
            ]),
          )
        : [],
      specification: choices.map(({ name, values }, option) => ({
        name: say(wording(name)),
        value: values.map((value, index) => ({
          id: valueId(gift, option, index),
          value: say(wording(value.name)),
        })),
      })),
      ...(talk
        ? {
            type: say(couponWord),
            type_num: talk.type_num,
            period_type: 1,
            period_day: (talk.coupon.days?.[1] ?? 29) + 1,
            unit_time: say(days),
            cut: talk.cut && say(talk.cut),
            enough: talk.enough,
            cname: talk.cname && say(talk.cname),
            buy: talk.buy,
            fee: talk.fee,
            discount: talk.discount,
            product_limit: talk.products ? say(talk.products) : 1,
            shop_limit: 1,
            use_limit: talk.use_limit ?? 0,
            content_text: say(talk.how),
            remark: say(wording(gift.about)),
          }
        : {
            analytic_remark: JSON.stringify([
              { name: 'p', children: [{ type: 'text', text: say(wording(gift.about)) }] },
              {
                name: 'p',
                attrs: { style: 'font-size:12px;color:#706B65' },
                children: [{ type: 'text', text: say(sending) }],
              },
            ]),
          }),
    };
  }

  recordsOf(customer: Customer, reader: Reader): PointsMallExchangeRecord[] {
    const { say, localTime } = reader;
    return this.orders
      .filter((order) => order.customer === customer)
      .map((order) => {
        const { id, gift, variant, at, coupon } = order;
        const { store: _, ...face } = this.face(gift, reader);
        const period = coupon && this.world.coupons.record(coupon, say);
        return {
          ...face,
          id,
          product_id: gift.id,
          exchange_time: localTime(at),
          ...(period
            ? {
                period_start: period.period_start.replaceAll('.', '-'),
                period_end: period.period_end.replaceAll('.', '-'),
              }
            : {
                status: statusOf(order, this.now()),
                specifications: this.choiceOf(gift, variant, say),
              }),
        };
      });
  }

  orderOf(customer: Customer, id: unknown, reader: Reader): PointsMallOrderDetail | undefined {
    const order = this.orders.find((one) => one.customer === customer && one.id === Number(id));
    if (!order) return undefined;
    const { say, localTime } = reader;
    const { gift, variant, at, address, sentAt, arrivesAt } = order;
    const now = this.now();
    const status = statusOf(order, now);
    const { name, http_url, image_url } = this.face(gift, reader);
    const hasLeft = status === 4 || status === 5;
    return {
      order: {
        no: order.no,
        name,
        http_url,
        image_url,
        status,
        specifications: this.choiceOf(gift, variant, say),
        express: {
          ...(hasLeft && { shipper: say(courier), no: `ZP20${order.id}` }),
          address: [address?.complete_address, address?.description].filter(Boolean).join(' '),
          name: address?.name,
          phone: address?.phone,
          createdAt: localTime(at),
        },
      },
      traces: hasLeft
        ? stopsOf({ at: sentAt, takenAt: arrivesAt }, now).map((stop) => ({
            datetime: localTime(stop.at),
            remark: say(stop.about),
          }))
        : [],
    };
  }

  /** For whoever sends them. */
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
