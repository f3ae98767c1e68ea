import type { CombinedOrder } from '../../../src/api/records/checkout';
import type { OrderReward } from '../../../src/api/records/order';
import type { PartyStatus } from '../../../src/api/records/party';
import type { PrepayEntry } from '../../../src/api/records/payment';
import { Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import type { Customer } from '../customers';
import type { Region } from '../menu/prices';
import { regions } from '../shops/places';
import type { Subjects, World } from '../world';
import { neededPieces } from './checks';
import { delivery } from './lines';
import { type MallPart, mallPart } from './mallPart';
import { reward } from './rewards';
import { type Asker, type TeaPart, teaPart } from './tea';
import { broughtTo, parcelCourse, patience, stepAt, teaCourse } from './timeline';

/** One purchase: drinks, goods of the department store, or both. */
export interface Order {
  id: number;
  no: string;
  customer: Customer;
  /** What was asked for: the same again is the same order while its answer may have been lost. */
  wish: string;
  /** The customer has heard of it. */
  isTold: boolean;
  createdAt: number;
  paidAt?: number;
  canceledAt?: number;
  isDeleted?: boolean;
  region: Region;
  tea?: TeaPart;
  mall?: MallPart;
  /** In hundredths, like all amounts below. */
  payment: number;
  /** What has been paid of it: from gift cards, from the wallet, and through a channel. */
  gift: number;
  cash: number;
  channel: number;
  /** The wallet's share that waits for the password. */
  cashTrade?: { no: string; amount: number };
  tradeType?: string;
  /** What it did for the member. */
  reward?: OrderReward;
}

interface PrepayBody {
  order_no: string;
  trade_type?: string;
  selectWallet?: boolean;
  paymentSchema?: string;
}

const nobodysOrder = words(
  '订单不存在',
  '訂單不存在',
  'There is no such order',
  'ご注文が見つかりません',
);
const timeOver = words(
  '支付超时，订单已取消',
  '付款逾時，訂單已取消',
  'Time is up: your order was cancelled',
  'お支払い期限が過ぎたため、注文はキャンセルされました',
);
const paidAlready = words('订单已支付', '訂單已付款', 'This order is paid', 'お支払い済みです');
const wrongWay = words(
  '该门店暂不支持这种支付方式',
  '該店舖暫不支援這種付款方式',
  "This shop doesn't take this way of paying",
  'この店舗ではこのお支払い方法をご利用いただけません',
);
const tradeOver = words(
  '交易已失效，请重新支付',
  '交易已失效，請重新付款',
  'This payment is over. Please pay again',
  'このお支払いは無効です。もう一度お支払いください',
);
const tooLate = words(
  '订单已开始制作，无法取消',
  '訂單已開始製作，無法取消',
  'Your order is being made and can’t be cancelled',
  '調理が始まったためキャンセルできません',
);

const notReady = words(
  '订单尚未完成，请稍后再试',
  '訂單尚未完成，請稍後再試',
  'Your order isn’t ready yet',
  'ご注文はまだ準備中です',
);

/** What a region's shops are paid with. */
const tradeTypes: Record<Region, string[]> = {
  CN: ['APP', 'ALIPAY', 'CENTER'],
  HK: ['IPAY_APP_WECHAT', 'IPAY_APP_ALIPAY', 'IPAY'],
  MO: ['IPAY_APP_WECHAT', 'IPAY_APP_ALIPAY', 'IPAY'],
  SG: ['IPAY_APP_WECHAT', 'IPAY_APP_ALIPAY', 'IPAY'],
  JP: ['ELEPAY'],
};

const wishOf = (forms: CombinedOrder, customer: Customer) => {
  // Where the customer stands and how long the queue is doesn't make another order.
  const { location, predict_time, predict_cups, predict_orders, ...tea } = forms.zolveaOrder ?? {};
  return JSON.stringify([customer.record.id, tea, forms.shoppingMallOrder]);
};

export class Orders {
  private all: Order[] = [];
  private unpaid = new Set<Order>();
  private refusal?: Refusal;

  constructor(private world: World) {
    world.payments.onPaid((no) => this.receive(no));
    world.payments.keepsBills((name) => {
      const order = this.all.find(({ no, id }) => no === name || String(id) === name);
      if (!order || !this.unpaid.has(order)) return undefined;
      order.isTold = true;
      return this.due(order);
    });
  }

  private now = () => this.world.clock.now();

  /** The newest first. */
  of = (customer: Customer) =>
    this.all.filter((order) => order.customer === customer && !order.isDeleted).toReversed();

  /** For whoever reads them in a list. */
  shownTo(customer: Customer) {
    const orders = this.of(customer);
    for (const order of orders) order.isTold = true;
    return orders;
  }

  byNo(no: string) {
    const order = this.all.find((other) => other.no === no);
    if (!order) throw new Error(`There is no order ${no}`);
    return order;
  }

  find(customer: Customer, name: string | number | undefined): Order {
    const order = this.of(customer).find(({ no, id }) => no === name || id === Number(name));
    if (!order) throw new Refusal(1101, nobodysOrder);
    order.isTold = true;
    return order;
  }

  /** Drinks that are paid and not ready. */
  inTheMaking = (shopId: number): TeaPart[] =>
    this.all.flatMap(({ tea }) => {
      const state = tea && stepAt(tea.course, this.now())?.state;
      const isWaiting = state === 'BUYER_PAY' || state === 'WAIT_SELLER_SEND_GOODS';
      return tea && isWaiting && tea.form.shop_id === shopId ? [tea] : [];
    });

  /** The next order is refused, whatever is in it. */
  refuseNext(code: number, wording: Wording, data?: unknown) {
    this.refusal = new Refusal(code, wording, data);
  }

  reset() {
    this.refusal = undefined;
  }

  submit(asker: Asker, forms: CombinedOrder): Order {
    const { refusal } = this;
    this.refusal = undefined;
    if (refusal) throw refusal;
    const wish = wishOf(forms, asker.customer);
    const same = [...this.unpaid].find((order) => order.wish === wish);
    if (!same) return this.make(asker, forms, wish);
    // Its answer was lost.
    if (!same.isTold) return same;
    // Its payment was given up. It would hold the coupons and the last pieces that are wanted now.
    this.release(same);
    try {
      const order = this.make(asker, forms, wish);
      this.close(same);
      return order;
    } catch (error) {
      this.take(same);
      throw error;
    }
  }

  private make(asker: Asker, forms: CombinedOrder, wish: string): Order {
    const { customer } = asker;
    const { zolveaOrder, shoppingMallOrder } = forms;
    const tea = zolveaOrder && teaPart(this.world, asker, zolveaOrder);
    const mall = shoppingMallOrder && mallPart(this.world, asker, shoppingMallOrder);
    const id = 500_001 + this.all.length;
    const order: Order = {
      id,
      no: `${tea ? '' : 'S'}${this.localDay(tea?.region ?? 'CN')}${id}`,
      customer,
      wish,
      isTold: false,
      createdAt: this.now(),
      region: tea?.region ?? 'CN',
      tea,
      mall,
      payment: (tea?.bill.payment ?? 0) + (mall?.payment ?? 0),
      gift: 0,
      cash: 0,
      channel: 0,
    };
    this.all.push(order);
    this.unpaid.add(order);
    this.take(order);
    if (mall) this.world.addresses.sendParcel(customer, mall.address);
    return order;
  }

  private localDay = (region: Region) =>
    new Date(this.now() + regions[region].hoursFromUtc * 3_600_000)
      .toISOString()
      .slice(0, 10)
      .replaceAll('-', '');

  private take(order: Order) {
    this.moveStock(order, 1);
    const ids = [...(order.tea?.coupons ?? []), ...(order.mall?.coupons ?? [])].map(({ id }) => id);
    this.world.coupons.lock(ids, order.no);
    this.setParty(order, 1);
  }

  private setParty({ tea, no }: Order, status: PartyStatus) {
    const party = tea?.form.spell_unique_id;
    if (party) this.world.parties.setOrder(party, status, status ? no : '');
  }

  /** 1 takes what was ordered off the shelves, -1 puts it back. */
  private moveStock({ tea, mall, customer }: Order, sign: 1 | -1) {
    if (tea) {
      const { shop_id, pickup_time_period } = tea.form;
      const day = pickup_time_period.slice(0, 10) || undefined;
      for (const [id, { quantity }] of neededPieces(tea.lines)) {
        this.world.menus.take(shop_id, id, sign * quantity, day);
      }
      for (const { set, reduced, quantity } of tea.lines) {
        if (set && reduced !== undefined) {
          this.world.menus.takeSets(customer, set.set_sku_no, sign * quantity);
        }
      }
    }
    for (const { barcode, quantity } of mall?.lines ?? []) {
      this.world.takeStock(barcode, sign * quantity);
    }
  }

  /** Whoever doesn't pay in time has no order any more. */
  catchUp() {
    for (const order of this.unpaid) {
      if (this.now() >= order.createdAt + patience) this.end(order, order.createdAt + patience);
    }
  }

  private release(order: Order) {
    this.world.coupons.giveBack(order.no);
    this.setParty(order, 0);
    this.moveStock(order, -1);
  }

  private close(order: Order, at = this.now()) {
    order.canceledAt = at;
    this.unpaid.delete(order);
    this.world.payments.close(order.no);
    this.world.wallets.giveBack(order.customer, order);
  }

  /** Everything goes back to where it came from. */
  private end(order: Order, at?: number) {
    this.release(order);
    this.close(order, at);
  }

  cancel(order: Order) {
    if (order.canceledAt) return;
    const isMade = order.tea && this.teaStep(order)?.state !== 'BUYER_PAY';
    const isSent = order.mall && this.mallState(order) !== 'BUYER_PAY';
    if (order.paidAt && (isMade || isSent)) throw new Refusal(1161, tooLate);
    this.end(order);
  }

  secondsToPay = (order: Order) =>
    this.unpaid.has(order)
      ? Math.max(0, Math.ceil((order.createdAt + patience - this.now()) / 1000))
      : 0;

  teaStep = ({ tea }: Order) => (tea ? stepAt(tea.course, this.now()) : undefined);
  mallState = ({ mall }: Order) => (mall ? stepAt(mall.course, this.now())?.state : undefined);

  // Money

  private rest = ({ payment, gift, cash, channel }: Order) => payment - gift - cash - channel;

  private due = (order: Order) => ({
    orderNo: order.no,
    amount: this.rest(order) / 100,
    currency: regions[order.region].currency,
  });

  private checkOpen(order: Order) {
    if (order.canceledAt) throw new Refusal(1160, timeOver);
    if (order.paidAt) throw new Refusal(2827, paidAlready);
  }

  /** What the app needs to have an order paid, one entry for each share. */
  prepay(customer: Customer, body: PrepayBody): PrepayEntry[] {
    const order = this.find(customer, body.order_no);
    this.checkOpen(order);
    const tradeType = body.selectWallet ? 'CENTER' : (body.trade_type ?? 'APP');
    if (!tradeTypes[order.region].includes(tradeType)) throw new Refusal(4003, wrongWay);
    order.tradeType = tradeType;
    const gift = tradeType === 'CENTER' ? this.takeGift(order) : [];
    return [...gift, ...this.channels(order, body.paymentSchema)];
  }

  private takeGift(order: Order): PrepayEntry[] {
    order.gift += this.world.wallets.takeGift(order.customer, this.rest(order));
    return order.gift ? [{ payType: 'GIFT', amount: order.gift / 100 }] : [];
  }

  /** For what is left to pay; whoever has begun to pay in another way can't finish that any more. */
  private channels(order: Order, schema?: string): PrepayEntry[] {
    const { payments } = this.world;
    payments.close(order.no);
    const rest = this.rest(order) - (order.cashTrade?.amount ?? 0);
    if (rest <= 0) {
      if (order.cashTrade) return [];
      this.settle(order);
      return order.gift ? [] : [{ payType: 'APP', amount: 0, zeroPay: true }];
    }
    const bill = { ...this.due(order), amount: rest / 100 };
    switch (order.tradeType) {
      case 'ALIPAY':
        return [payments.open({ ...bill, payType: 'ALIPAY' })];
      case 'CENTER':
        return [
          payments.open({ ...bill, payType: 'APP' }),
          payments.open({ ...bill, payType: 'ALIPAY' }),
        ];
      case 'ELEPAY':
        return [payments.open({ ...bill, payType: 'ELEPAY', schema })];
      case 'APP':
        return [payments.open({ ...bill, payType: 'APP' })];
      default: {
        const wallet = order.tradeType === 'IPAY_APP_ALIPAY' ? 'alipay' : 'wechat';
        return [payments.open({ ...bill, payType: 'IPAY', schema: wallet })];
      }
    }
  }

  /** Paying later. Whoever chose their balance before is asked for the money in their wallet, too. */
  prepayAgain(customer: Customer, no: string): PrepayEntry[] {
    const order = this.find(customer, no);
    this.checkOpen(order);
    order.tradeType ??= tradeTypes[order.region][0];
    const cash = Math.min(this.world.wallets.of(customer).cash ?? 0, this.rest(order));
    const isAsked = order.tradeType === 'CENTER' && cash > 0;
    order.cashTrade = isAsked ? { no: crypto.randomUUID(), amount: cash } : undefined;
    const wallet: PrepayEntry[] = order.cashTrade
      ? [
          {
            payType: 'ZOLVEA',
            amount: cash / 100,
            centerPaymentTradeNo: order.cashTrade.no,
            marnivexOrderNo: order.no,
          },
        ]
      : [];
    return [...wallet, ...this.channels(order)];
  }

  /** The wallet pays its share. */
  confirm(customer: Customer, tradeNo: string, password: string) {
    const order = this.of(customer).find(({ cashTrade }) => cashTrade?.no === tradeNo);
    if (!order?.cashTrade || !this.unpaid.has(order)) throw new Refusal(500010, tradeOver);
    const { amount } = order.cashTrade;
    this.world.wallets.takeCash(customer, amount, password);
    order.cash += amount;
    order.cashTrade = undefined;
    if (this.rest(order) <= 0) this.settle(order);
  }

  /** The channel has taken its share. */
  private receive(no: string) {
    const order = this.all.find((other) => other.no === no);
    if (!order || !this.unpaid.has(order)) return;
    order.channel += this.rest(order) - (order.cashTrade?.amount ?? 0);
    if (this.rest(order) <= 0) this.settle(order);
  }

  private settle(order: Order) {
    const paidAt = this.now();
    order.paidAt = paidAt;
    this.unpaid.delete(order);
    this.world.payments.close(order.no);
    this.world.coupons.use(order.no);
    this.setParty(order, 2);
    const { tea, mall } = order;
    if (tea) {
      const { making, wantedAt } = tea;
      const isDelivered = tea.form.is_takeaway === delivery;
      tea.course = teaCourse({ paidAt, making, wantedAt, isDelivered });
    }
    if (mall) mall.course = parcelCourse(paidAt);
    const pieces = [...(tea?.lines ?? []), ...(mall?.lines ?? [])];
    order.reward = reward(
      order.customer,
      pieces.reduce((sum, { quantity }) => sum + quantity, 0),
    );
  }

  /** The customer says that they have it. */
  handOver(order: Order) {
    const isReady =
      this.teaStep(order)?.state === 'WAIT_BUYER_CONFIRM_GOODS' ||
      this.mallState(order) === 'GOODS_DELIVERY';
    if (!isReady) throw new Refusal(1164, notReady);
    this.bringTo(order, order.tea ? 'TRADE_CLOSED' : 'ACCEPTANCE');
  }

  /** The shop is faster, or slower, than foreseen. */
  bringTo(order: Order, state: string) {
    if (order.canceledAt) return;
    if (state === 'CANCELED') return this.end(order);
    if (!order.paidAt) this.settle(order);
    const { tea, mall } = order;
    if (tea) tea.course = broughtTo(tea.course, state, this.now());
    if (mall) mall.course = broughtTo(mall.course, state, this.now());
  }
}

declare module '../world' {
  interface World {
    orders: Orders;
  }
}

export default { orders: (world) => new Orders(world) } satisfies Subjects;
