/*
 * Runs flash sales from the queue to the finished order. `takePart` checks a request and puts the
 * customer in the queue of a `Sale`, which decides over time who wins, driven by `catchUp`. A
 * winner's place has an order number; `prepay` opens payments under it, and the notice of payment
 * comes back through `receive`, which hands over a gift card or makes an order of the department
 * store. All steps share the list of sales and the places in them, which stay there after a sale
 * is over. Amounts are in fen inside, and in yuan in requests, payments and order forms.
 */
import { randomUUID } from 'node:crypto';
import type { SeckillPartInRequest, SeckillPrepay } from '#/api/records/seckill';
import type { Language } from '../../cdn/texts';
import { Refusal } from '../../routes';
import { words } from '../../wording';
import type { Customer } from '../customers';
import { freeFrom, isServed, shipping } from '../mall/prices';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { articlesOf, limits, type SaleKind } from './articles';
import { type Place, type Plan, Sale, stateOf } from './sale';

/**
 * What is left out gets a default in `start`: gift cards, beginning now, for an hour, 50 pieces of
 * each article and no rivals.
 */
export interface WantedSale {
  kind?: SaleKind;
  /** Seconds until the sale begins, and how many it lasts. */
  startsIn?: number;
  /**
   * With 0 the sale is over as soon as it begins.
   */
  lasts?: number;
  /** Pieces of each article. */
  pieces?: number;
  rivals?: number;
  /** Seconds that a winner has to pay. */
  paysWithin?: number;
}

/** Refusal codes: 1 queue full, 2 limit reached, 3 an order waits for payment, 5 sold out. */
type NoPlace = '1' | '2' | '3' | '5';

/**
 * Goes into a payment as its currency; amounts aren't multiplied by it.
 */
const yuan = 1;
const hour = 3_600_000;
const day = 24 * hour;
/**
 * Waiting places in one sale, for all its articles together, at which newcomers are turned away.
 */
const longestQueue = 1000;

/** Every day at noon in China (UTC+8), a sale of gift cards begins. */
const daily = { no: 'NOON', from: 4 * hour, lasts: hour, pieces: 50, rivals: 200 };

const refusals = {
  none: words('活动不存在', '活動不存在', 'There is no such sale', 'このセールは見つかりません'),
  early: words(
    '活动还未开始',
    '活動尚未開始',
    'The sale hasn’t begun yet',
    'セールはまだ始まっていません',
  ),
  over: words('活动已结束', '活動已結束', 'The sale is over', 'セールは終了しました'),
  changed: words(
    '价格有变化，请刷新后再试',
    '價格有變，請重新整理後再試',
    'The price has changed. Please load the page again',
    '価格が変わりました。再読み込みしてください',
  ),
  address: words(
    '该地址暂不支持配送，请更换地址',
    '該地址暫不支援配送，請更換地址',
    'We can’t deliver to this address. Please choose another one',
    'この住所にはお届けできません。別の住所をお選びください',
  ),
  noOrder: words(
    '没有找到这笔抢购订单',
    '找不到此搶購訂單',
    'This order can’t be found',
    'この注文は見つかりません',
  ),
  notOpen: words(
    '订单已超时，下次早点来吧',
    '訂單已逾時，下次早點來吧',
    'The time to pay is over',
    'お支払い期限が過ぎました',
  ),
  isWon: words(
    '已经抢到啦，请在10分钟内支付',
    '已經搶到了，請於10分鐘內付款',
    'It’s yours already. Please pay within 10 minutes',
    'すでに獲得済みです。10分以内にお支払いください',
  ),
  isPaid: words('订单已支付', '訂單已付款', 'This order is paid', 'お支払い済みです'),
};

/** Sales of a few pieces, with a queue. Winners have ten minutes to pay. */
class FlashSales {
  /**
   * Sales are added and never removed, so orders and late requests still find theirs. New sale
   * numbers are derived from its length and rely on that.
   */
  private all: Sale[] = [];
  /**
   * Counts order numbers across all sales, and `reset` leaves it alone, so that a number isn't
   * given twice.
   */
  private orders = 0;

  constructor(private world: World) {
    // Needs `world.payments` while this object is being built; the other parts of the world are
    // used only later.
    world.payments.onPaid((no) => this.receive(no));
  }

  private now = () => this.world.clock.now();

  // Sales

  private open(plan: Plan): Sale {
    // The first order of a world ends in 600001, the next in 600002, whichever sale they belong
    // to.
    const nextNo = () => {
      this.orders += 1;
      return `FS${this.world.clock.today()}${600_000 + this.orders}`;
    };
    // The last argument lets the sale close the payments of a place. Places without an order
    // number have none to close.
    const sale = new Sale(plan, nextNo, ({ no }) => no && this.world.payments.close(no));
    this.all.push(sale);
    return sale;
  }

  start(wanted: WantedSale): string {
    const { kind = 'cards', startsIn = 0, lasts = 3600, pieces = 50, rivals = 0 } = wanted;
    // Stays undefined if not given, which leaves the time to pay to `Sale`.
    const paysWithin = wanted.paysWithin && wanted.paysWithin * 1000;
    const startsAt = this.now() + startsIn * 1000;
    // The daily sale is in the list too: if it was opened first, the first sale started here is
    // SALE2. The number must be known before the articles are made, since product ids of cards
    // contain it.
    const no = `SALE${this.all.length + 1}`;
    const articles = articlesOf(this.world, kind, pieces, no);
    this.open({
      no,
      kind,
      startsAt,
      endsAt: startsAt + lasts * 1000,
      articles,
      rivals,
      paysWithin,
    });
    return no;
  }

  /** Today's noon sale, or tomorrow's once today's is over. */
  private noon(): Sale {
    // Midnight in China as UTC time. At 02:00 UTC on the 23rd it's 10:00 there, so this gives
    // 16:00 UTC on the 22nd, and noon is 04:00 UTC on the 23rd.
    const today = Math.floor((this.now() + 8 * hour) / day) * day - 8 * hour;
    const at = today + 12 * hour;
    // Until 13:00 in China this is today's sale, even before it begins; from then on it's
    // tomorrow's.
    const startsAt = this.now() < at + daily.lasts ? at : at + day;
    // The daily sale is created when first asked for. All of them have the same number, so the
    // start tells the days apart and a second request gets the same queue.
    const known = this.all.find(({ plan }) => plan.no === daily.no && plan.startsAt === startsAt);
    if (known) return known;
    const { no, rivals, pieces, lasts } = daily;
    const articles = articlesOf(this.world, 'cards', pieces, no);
    return this.open({ no, kind: 'cards', startsAt, endsAt: startsAt + lasts, articles, rivals });
  }

  saleNamed(no: unknown): Sale {
    const sale =
      no === daily.no ? this.noon() : this.all.findLast(({ plan }) => plan.no === String(no));
    if (!sale) throw new Refusal(8001, refusals.none);
    return sale;
  }

  /**
   * The start belongs to the sale, the end doesn't.
   */
  isOn = ({ plan }: Sale) => plan.startsAt <= this.now() && this.now() < plan.endsAt;

  private salesOf = (productId: string) =>
    this.all.filter(({ plan }) => plan.articles.some((one) => one.productId === productId));

  /** The sale that offers a product now, or else the next one. */
  saleOf(productId: string) {
    // Sales that are on or still to come.
    const open = this.salesOf(productId).filter(({ plan }) => this.now() < plan.endsAt);
    // Among several that are on, the one added last counts; if none is on, the last one still to
    // come.
    return open.findLast(this.isOn) ?? open.at(-1);
  }

  /** Like `saleOf`, but also finds a sale that is over. */
  lastOf(productId: string): Sale {
    const sale = this.saleOf(productId) ?? this.salesOf(productId).at(-1);
    if (!sale) throw new Refusal(8001, refusals.none);
    return sale;
  }

  reset() {
    // Ends the sales that were started by a switch. The daily one goes on.
    for (const { plan } of this.all) {
      // `Math.min` keeps the end of sales that are over already. Places aren't touched, so this
      // alone doesn't take an order away from a winner.
      if (plan.no !== daily.no) plan.endsAt = Math.min(plan.endsAt, this.now());
    }
  }

  catchUp() {
    for (const sale of this.all) sale.catchUp(this.now());
  }

  // The way to an order

  /** All variants have the same fee: the app shows it before the customer chooses one. */
  shippingOf({ plan }: Sale, productId: unknown) {
    // Gift cards have no `goods`, so for them the list is empty.
    const prices = plan.articles
      .filter((article) => article.goods && article.productId === productId)
      .map(({ price }) => price);
    // The cheapest variant decides, by the price of one piece. `Math.min()` of an empty list is
    // Infinity, which makes the fee of gift cards 0.
    return Math.min(...prices) >= freeFrom ? 0 : shipping;
  }

  /**
   * Throws a `Refusal` if the request can't be valid for this sale, and returns a code if it's
   * valid but there is no place for the customer. Joining again with the same wish returns the
   * place they have.
   */
  takePart(customer: Customer, form: SeckillPartInRequest, language: Language): Place | NoPlace {
    const sale = this.saleNamed(form.activityNo);
    const { startsAt, kind, articles } = sale.plan;
    if (this.now() < startsAt) throw new Refusal(8002, refusals.early);
    if (!this.isOn(sale)) throw new Refusal(8003, refusals.over);
    const article = articles.find(({ skuId }) => skuId === String(form.skuId));
    const quantity = Number(form.quantity);
    if (!article || !Number.isInteger(quantity) || quantity < 1) {
      throw new Refusal(8004, refusals.changed);
    }
    const price = article.price * quantity;
    const fee = this.shippingOf(sale, article.productId);
    // The app sends yuan: 56 becomes 5600, which must equal 4400 for the item plus 1200 for
    // delivery. Rounding removes the error of decimal fractions, and text that isn't a number
    // gives NaN, which equals nothing and is refused.
    if (Math.round(Number(form.totalFee) * 100) !== price + fee) {
      throw new Refusal(8004, refusals.changed);
    }
    const address = article.goods && this.addressOf(customer, form.addrNo);

    // Closed places don't count, so whoever gave up or let the time run out may join again. Paid
    // ones stay, for the limit.
    const own = sale.places.filter((place) => place.customer === customer && !place.closedAt);
    // Each customer has one place, even with several windows. Joining again changes the address.
    const open = own.find((place) => !place.paidAt);
    const isSame = open?.article === article && open.quantity === quantity;
    // Comes before the check for a won place, so that a winner can change the address until the
    // order is paid.
    if (isSame) open.address = address;
    if (open?.wonAt) return '3';
    const bought = own.filter((place) => place.paidAt);
    // With one card paid, another makes two and is allowed; a third exceeds the limit of two.
    // Unpaid places don't count.
    if (sumOf(bought, (place) => place.quantity) + quantity > limits[kind]) return '2';

    // Returns before the checks for stock and queue, which would otherwise turn away someone who
    // is in line already.
    if (isSame) return open;
    // This and the length of the queue are checked before the old place is left, so a customer
    // whose new wish is refused keeps it.
    if (sale.isSoldOut(article)) return '5';
    if (sale.places.filter((place) => stateOf(place) === 'waiting').length >= longestQueue)
      return '1';
    // A customer who wants something else goes to the end of the queue.
    if (open) this.leave(sale, open);
    return sale.join(
      {
        traceId: randomUUID(),
        token: randomUUID(),
        customer,
        language,
        article,
        quantity,
        address,
        shipping: fee,
      },
      this.now(),
    );
  }

  private addressOf(customer: Customer, number: unknown) {
    // The app writes sale addresses as "FS12"; they are kept under the bare id.
    const id = String(number).replace(/^FS/, '');
    const address = this.world.saleAddresses.find(customer, id);
    if (!address || !isServed(address)) throw new Refusal(8005, refusals.address);
    return address;
  }

  private leave(sale: Sale, place: Place) {
    // Tells a place that the customer left from one that ran out of time. `placesOf` and
    // `placeInQueue` depend on it.
    place.isGivenUp = true;
    sale.close(place, this.now());
  }

  /**
   * Compares the customer objects themselves, so a copy of a customer would have no places.
   */
  private everyPlaceOf = (customer: Customer) =>
    this.all.flatMap((sale) =>
      sale.places.filter((place) => place.customer === customer).map((place) => ({ sale, place })),
    );

  /** Places and orders for the customer's list, without the places that they gave up. */
  placesOf = (customer: Customer) =>
    this.everyPlaceOf(customer)
      .filter(({ place }) => !place.isGivenUp || place.no)
      .sort((one, other) => other.place.joinedAt - one.place.joinedAt);

  /**
   * Looks only among the customer's own places, so someone else's order number gives the same
   * refusal as an unknown one.
   */
  private place(customer: Customer, isWanted: (place: Place) => boolean) {
    const found = this.everyPlaceOf(customer).find(({ place }) => isWanted(place));
    if (!found) throw new Refusal(8006, refusals.noOrder);
    return found;
  }

  placeInQueue = (customer: Customer, traceId: unknown, token: unknown) =>
    this.place(
      customer,
      (place) => place.traceId === traceId && place.token === token && !place.isGivenUp,
    ).place;

  orderOf = (customer: Customer, no: unknown) =>
    this.place(customer, (place) => !!place.no && place.no === no);

  leaveQueue(customer: Customer, traceId: unknown) {
    const { sale, place } = this.place(customer, (one) => one.traceId === traceId);
    // Read before leaving, so that the checks below see the state the place had. A place that is
    // closed already passes without an error.
    const state = stateOf(place);
    if (state === 'waiting') this.leave(sale, place);
    if (state === 'won') throw new Refusal(8008, refusals.isWon);
    if (state === 'paid') throw new Refusal(8007, refusals.isPaid);
  }

  cancel(customer: Customer, no: unknown) {
    const { sale, place } = this.orderOf(customer, no);
    if (place.paidAt) throw new Refusal(8007, refusals.isPaid);
    // Cancelling twice changes nothing the second time.
    if (!place.closedAt) this.leave(sale, place);
  }

  // Its payment

  totalOf = ({ article, quantity, shipping: fee }: Place) => article.price * quantity + fee;

  /** Opens a payment in both channels. When one is paid, the other is closed. */
  prepay(customer: Customer, orderNo: string): SeckillPrepay {
    const { place } = this.orderOf(customer, orderNo);
    if (place.paidAt) throw new Refusal(8007, refusals.isPaid);
    if (place.closedAt) throw new Refusal(1160, refusals.notOpen);
    const { payments } = this.world;
    // Closes payments opened earlier, as in another window, before new ones are opened, so that
    // one order can't be paid through both.
    payments.close(orderNo);
    const bill = { orderNo, amount: this.totalOf(place) / 100, currency: yuan };
    const app = payments.open({ ...bill, payType: 'APP' });
    const alipay = payments.open({ ...bill, payType: 'ALIPAY' });
    return {
      weChatPayUnifiedOrderDto: app.payType === 'APP' ? app.preCreateData : undefined,
      aliPayUnifiedOrderDto: alipay.payType === 'ALIPAY' ? alipay.preCreateData : undefined,
    };
  }

  /**
   * Called for payments of other orders too; numbers that belong to no place are ignored.
   */
  private receive(no: string) {
    const place = this.all.flatMap((sale) => sale.places).find((one) => one.no === no);
    // Only a won place can become paid, so a repeated notice doesn't deliver twice.
    if (!place?.customer || stateOf(place) !== 'won') return;
    place.paidAt = this.now();
    this.deliver(place, place.customer, no);
  }

  /** Hands over a gift card, or makes an order of the department store. */
  private deliver(place: Place, customer: Customer, no: string) {
    const { article, quantity, address, shipping: fee, language = 'zh-CN' } = place;
    // The order takes the time of joining, not that of payment, so it has the same time in both
    // lists of orders.
    const { joinedAt: createdAt } = place;
    const { card: design, goods, price, worth: amount } = article;
    if (design) this.world.giftCardSales.record({ no, customer, design, price, amount });
    // Gift cards are done here. For goods, `takePart` has made sure that there is an address.
    if (!goods || !address) return;
    const payment = this.totalOf(place);
    // The bill is in fen, the form below in yuan: a payment of 5600 becomes a total of 56.
    const bill = { goods: price * quantity, offer: 0, coupons: [], shipping: fee, payment };
    const lines = [{ ...goods, quantity, price }];
    const items = [{ itemNo: goods.good.itemNo, quantity, productPrice: price / 100 }];
    const form = {
      client: 2,
      addressId: address.id,
      items,
      shippingFee: fee / 100,
      remark: '',
      totalFee: payment / 100,
    };
    // Keeps the number under which the customer has paid, so the place and the order of the store
    // can be matched.
    this.world.orders.adopt(
      no,
      { customer, language, createdAt },
      {
        form,
        lines,
        bill,
        payment,
        address,
        coupons: [],
        course: [],
      },
    );
  }
}

declare module '../world' {
  interface World {
    flashSales: FlashSales;
  }
}

export default { flashSales: (world) => new FlashSales(world) } satisfies Subjects;
