import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, screen } from '@testing-library/react-native';
import { reaction } from 'mobx';
import { routes } from '#/config/routes';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import type { Order } from '../../server/world/orders/order';
import { goods } from './goods';
import { numbers } from './numbers';
import { pressBack } from './pressBack';
import { endApp } from './restart';
import { connect, standIn } from './setup';

/** Milliseconds after a start in which money may still arrive that was sent before. */
export const arriving = 25_000;

/** Milliseconds until the server cancels an unpaid order. */
const timeToPay = 15 * 60_000;

export interface Habits {
  shopId: number;
  /** Buys goods of the department store directly, without the bag. */
  isDirect?: boolean;
  /** Balance of the gift cards, in hundredths. They pay what they can. */
  gift?: number;
  /** Pays by a saved bank card. */
  hasCard?: boolean;
  hasCoupon?: boolean;
}

const mug = goods({ uniqueId: '31-3003', itemNo: '3003', barcode: '3003', id: 3003, quantity: 1 });

/** The modules of the app that runs now. Each start has its own. */
async function appNow() {
  const { stores } = await import('#/store/registry');
  const { feedbackState } = await import('#/framework/feedbackState');
  const stack = await import('#/framework/stack');
  const app = await import('./wholeApp');
  return { ...stack, ...app, feedbackState, bags: stores.shoppingBagStore };
}

/** Number of pieces of a product in these orders. */
const unitsIn = (orders: Iterable<Order>, no: string) =>
  [...orders]
    .flatMap(({ tea, mall }) => [
      ...(tea?.form.products ?? []).map(({ sku_id, quantity }) => ({ id: sku_id, quantity })),
      ...(mall?.form.items ?? []).map(({ itemNo, quantity }) => ({ id: itemNo, quantity })),
    ])
    .reduce((sum, { id, quantity }) => sum + (String(id) === no ? quantity : 0), 0);

/**
 * A customer who uses the whole app, writes down what happens, and complains as soon as goods, money or
 * orders aren't where they belong.
 */
export class Shopper {
  /** What the customer has done and read. */
  readonly story: string[] = [];
  private app!: Awaited<ReturnType<typeof appNow>>;
  private customer!: Customer;
  private coupon?: { id: number };

  /** Chosen pieces by the number of their product. */
  private readonly chosen = new Map<string, number>();
  /** Orders whose goods were missing in the bag while they could still be paid. */
  private readonly putOff = new Set<Order>();
  /** Orders that were paid in another app, unless the customer has read so here. */
  private readonly secretlyPaid = new Set<Order>();
  private readonly askedAbout = new Set<Order>();
  private readonly givenUp = new Set<Order>();
  /** The order that was being paid when the app ended. */
  private leftPaying?: Order;
  /** The order whose payment has failed, or was cancelled, in this app. */
  private refused?: Order;
  /** Moments when money arrives that the customer has sent. */
  private readonly onTheWay = new Map<Order, number>();
  /** Drinks of orders whose response the app has missed. */
  private readonly doubtful = new Set<string>();
  /** Requests that fail at present. */
  private readonly blocked = new Set<string>();
  private successes = 0;
  private startedAt = 0;
  /** When the app has last started, or something has happened that it must ask the server about. */
  private disturbedAt = 0;
  /** When the customer has last tapped on "pay". */
  private tappedAt = 0;
  private question?: string;
  private readonly noted: string[] = [];
  private wasPaying = false;

  private constructor(private readonly habits: Habits) {}

  /** A new customer starts the app for the first time. */
  static async meet(habits: Habits) {
    const shopper = new Shopper(habits);
    await shopper.begin();
    return shopper;
  }

  private get isInJapan() {
    return this.habits.shopId === 101;
  }

  // Orders, as the server knows them

  private get orders() {
    return standIn().world.orders.of(this.customer);
  }
  private get unpaid() {
    return this.orders.filter(standIn().world.orders.isUnpaid);
  }
  private get paid() {
    return this.orders.filter(({ paidAt, canceledAt }) => paidAt && !canceledAt);
  }

  // What the customer sees

  /** What lay on top of the page at the last look. */
  private top: ReturnType<typeof this.app.topLayer>;
  /** A question that waits for an answer. */
  private get asked() {
    return this.top?.isQuestion ? this.top : undefined;
  }
  /** The payment app is open. */
  get isPaying() {
    return !!this.top?.texts.includes('确认支付');
  }
  /** The checkout is open, and its button can be pressed. */
  private get isOffered() {
    const isOpen = this.app.inView() === routes.settlement;
    return isOpen && !!screen.queryByRole('button', { name: '付款', disabled: false });
  }
  /** Nothing lies on top of the page. */
  get isFree() {
    return !this.top;
  }

  /** The app has had the time and the connection to ask the server about everything. */
  get isCalm() {
    const isEarly = Date.now() - this.disturbedAt < arriving;
    return this.isFree && !isEarly && !this.blocked.size && !this.onTheWay.size;
  }

  complain(fault: string): never {
    throw new Error(`${fault}:\n${this.story.join('\n')}`);
  }

  private hear(title: string) {
    if (title.startsWith('请确认下单门店')) return;
    this.story.push(`    “${title}”`);
    if (/已支付|支付成功/.test(title)) this.secretlyPaid.clear();
    if (title === '支付成功') this.successes += 1;
  }

  /** The app has cancelled an order by itself: the customer hasn't asked for that, nor paid anew. */
  private hasCancelled(order: Order) {
    const isExpired = Date.now() - order.createdAt >= timeToPay;
    const isReplaced = this.tappedAt >= this.startedAt;
    return order.canceledAt && !isExpired && !isReplaced && !this.givenUp.has(order);
  }

  /** Writes down what has become of the orders on the server. */
  private noteOrders() {
    this.orders.toReversed().forEach((order, index) => {
      const end = order.canceledAt ? 'is cancelled' : order.paidAt ? 'is paid' : 'is made';
      if (this.noted[index] === end) return;
      this.noted[index] = end;
      this.story.push(`    (order ${index + 1} ${end})`);
      const mayBePaid = order === this.leftPaying && Date.now() - this.startedAt < arriving;
      if (mayBePaid && this.hasCancelled(order))
        this.complain('The app has cancelled an order that is perhaps being paid');
    });
  }

  private readQuestion() {
    const { asked } = this;
    if (asked?.name === this.question) return;
    this.question = asked?.name;
    if (!asked) return;
    this.story.push(`    “${asked.name}”`);
    if (asked.name.includes('已支付。')) this.secretlyPaid.clear();
    if (!asked.texts.includes('取消订单')) return;
    const open = this.unpaid.filter((order) => !this.onTheWay.has(order));
    if (!open.length)
      this.complain(
        `Asked to pay, but ${this.onTheWay.size ? 'the money is on its way' : 'no order is left to pay'}`,
      );
    for (const order of open) this.askedAbout.add(order);
  }

  /** Reads what is new on the screen, and checks what must be true at every moment. */
  look() {
    const { paid, unpaid, secretlyPaid, putOff } = this;
    this.top = this.app.topLayer();
    this.noteOrders();
    this.readQuestion();
    if (this.successes > paid.length) this.complain('Told of a payment that wasn’t made');
    if (this.app.inView() === routes.code) secretlyPaid.clear();
    const { isPaying } = this;
    const begins = isPaying && !this.wasPaying;
    if (begins) this.refused = undefined;
    this.wasPaying = isPaying;
    // Only the checkout can pay for orders in Japan, so their goods stay in the bag.
    const listed = this.isInJapan ? [] : unpaid;
    for (const [no, count] of this.chosen) {
      if (unitsIn([...paid, ...unpaid], no) > count) this.complain('Ordered twice');
      if (begins && unitsIn(this.orders.slice(0, 1), no) && unitsIn(secretlyPaid, no))
        this.complain('Sold again to somebody who doesn’t know that the first order is paid');
      const missing = this.missing(no);
      if (missing) for (const order of listed) putOff.add(order);
      const over = [...putOff].filter(({ canceledAt }) => canceledAt);
      if (missing > unitsIn([...paid, ...listed, ...over], no))
        this.complain('A drink is neither in the bag nor in an order');
    }
  }

  /** Number of chosen pieces that aren't in the bag. */
  private missing(no: string) {
    if (this.habits.isDirect) return 0;
    const { list } = this.app.bags.bagOf();
    const inBag = list.filter((item) => 'skuId' in item && String(item.skuId) === no);
    return (this.chosen.get(no) ?? 0) - inBag.reduce((sum, { quantity }) => sum + quantity, 0);
  }

  /** Checks what must be true once the app had time to ask the server. */
  lookClosely() {
    const { paid, unpaid, habits } = this;
    this.look();
    for (const [no, count] of this.chosen) {
      const isOffered = habits.isDirect
        ? this.isOffered && unitsIn(paid, no) === count
        : this.missing(no) < unitsIn(paid, no);
      if (isOffered) this.complain('Goods that were paid are still for sale');
    }
    for (const order of unpaid) {
      const isListed =
        habits.isDirect ||
        [...this.chosen.keys()].every((no) => this.missing(no) >= unitsIn([...paid, order], no));
      if (this.givenUp.has(order)) this.complain('A cancelled order still holds goods and money');
      if (!isListed && !this.askedAbout.has(order)) this.complain('An unpaid order is forgotten');
    }
  }

  // What the customer does

  private async begin() {
    // Pauses of the app depend on chance, too.
    jest.spyOn(Math, 'random').mockImplementation(numbers(1));
    await AsyncStorage.clear();
    await endApp();
    const { signIn } = await import('./customer');
    this.customer = signIn();
    const { world } = standIn();
    if (this.habits.gift) world.wallets.of(this.customer).gift = this.habits.gift;
    if (this.habits.hasCard) world.cards.add(this.customer, 'acquirer', 'HKD');
    if (this.habits.hasCoupon)
      this.coupon = world.coupons.give(this.customer, { kind: 'welcome', days: [0, 5] });
    world.addresses.add(this.customer, aroundTheCorner(this.customer));
    await this.start();
  }

  /** Ends the app, and starts it again. */
  private async restart({ isReload = false } = {}) {
    const pages = isReload ? this.app.currentPages() : undefined;
    this.leftPaying = this.isPaying ? this.unpaid[0] : undefined;
    await endApp({ isReload });
    await this.start(pages);
  }

  private async start(pages?: ReturnType<typeof this.app.currentPages>) {
    this.app = await appNow();
    const { feedbackState } = this.app;
    this.question = undefined;
    this.startedAt = Date.now();
    this.disturbedAt = Date.now();
    reaction(
      () => feedbackState.shown,
      (shown) => shown?.kind === 'toast' && this.hear(shown.title),
    );
    await this.app.drinksOf(this.habits.shopId, 1);
    if (pages) void this.app.showPages(pages);
    await this.app.openApp();
    this.look();
  }

  /** All requests to a path fail until the network is well again. */
  block(path: string) {
    if (this.blocked.has(path)) return false;
    this.blocked.add(path);
    standIn().switches.answer({ path, none: true, times: 1000 });
    return true;
  }

  unblock() {
    // A tap that sent nothing has left its disturbance behind.
    standIn().switches.reset();
    connect();
    if (!this.blocked.size) return false;
    this.blocked.clear();
    this.disturbedAt = Date.now();
    return true;
  }

  /** The phone closes the app, and the customer opens it again. */
  reopen = () => this.restart();

  /** Reloads the app in a browser. */
  reload = () => this.restart({ isReload: true });

  /** Lets time pass, and looks at the screen again and again. */
  async pass(ms: number) {
    for (let left = ms; left > 0; ) {
      // At the beginning, something may happen every few seconds.
      const part = Math.min(left, ms - left < 60_000 ? 5000 : 60_000);
      left -= part;
      await this.app.later(part);
      standIn().world.catchUp();
      for (const [order, at] of this.onTheWay) if (Date.now() >= at) this.receive(order);
      this.look();
    }
  }

  async press(name: string | RegExp, role?: 'radio' | 'checkbox') {
    if (this.isPaying) this.refused = this.unpaid[0];
    await this.app.press(name, role);
    this.look();
  }

  async answer(name: string) {
    if (!this.asked?.texts.includes(name)) return false;
    const { unpaid } = this;
    if (name === '取消订单' && unpaid.length === 1) this.givenUp.add(unpaid[0] as Order);
    await this.press(name);
    if (name !== '去支付' || !this.isInJapan || !unpaid.length || this.blocked.size) return true;
    // Elsewhere, the page of the order takes the payment.
    if (this.isFree) await this.pay();
    if (this.isFree) this.complain('An order in Japan can’t be paid any more');
    return true;
  }

  /** Pays an order in the list of orders or on its page. */
  async payListed() {
    const name = '去付款';
    if (!this.isFree || !screen.queryAllByRole('button', { name }).length) return false;
    await this.press(name);
    await this.pass(1600);
    return true;
  }

  async goBack() {
    await pressBack();
    this.look();
  }

  async visit(tab: string) {
    await act(() => this.app.switchTab(tab));
    await this.pass(3000);
  }

  /** Puts a drink into the bag, or opens the checkout for goods without the bag. */
  async choose(index = 0, { isOnly = false } = {}) {
    const { bags } = this.app;
    const { isDirect, shopId } = this.habits;
    if (isDirect) {
      this.chosen.set(mug.itemNo, (this.chosen.get(mug.itemNo) ?? 0) + 1);
      await act(() => this.app.switchTab(routes.mallFusion));
      act(() => {
        bags.setDepartmentAddress(standIn().world.addresses.of(this.customer)[0] ?? null);
        bags.setMallFusionImmediatelyBuyBagList([mug]);
      });
      await this.app.openCheckout();
      return this.look();
    }
    if (this.app.inView() !== routes.menu) await this.visit(routes.menu);
    if (!this.isFree) return;
    const drinks = await act(() => this.app.drinksOf(shopId, index + 1));
    const drink = drinks[index];
    if (!drink || !('skuId' in drink)) throw new Error('The shop lacks drinks');
    const { uniqueId } = drink;
    const no = String(drink.skuId);
    this.chosen.set(no, (this.chosen.get(no) ?? 0) + 1);
    act(() => {
      bags.changeShoppingBagItem([], uniqueId, 1, drink);
      if (isOnly) bags.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId }]);
      else bags.bagOf().select(...bags.bagOf().list.map((item) => item.uniqueId));
    });
    this.look();
  }

  /**
   * Opens the checkout if it isn't open yet, and taps on "pay". Returns false if nothing is for sale.
   * `disturb` runs just before the tap.
   */
  async pay(disturb?: () => void) {
    const { app, habits } = this;
    if (app.inView() !== routes.settlement) {
      if (habits.isDirect || !app.bags.selectedBagListCount) return false;
      await app.openCheckout();
      if (this.coupon) await app.takeCoupon(this.coupon.id);
      this.look();
    }
    await this.pass(1600);
    if (!this.isFree) return true;
    if (!this.isOffered) return false;
    await this.chooseWay();
    disturb?.();
    if (disturb) for (const no of this.selected) this.doubtful.add(no);
    await this.tapOnPay();
    if (!this.mustBeSold) return true;
    await this.tapOnPay();
    if (this.mustBeSold) this.complain('Goods that aren’t in any other order can’t be ordered');
    return true;
  }

  private get selected() {
    const goods = this.app.bags.selectedShoppingBagList;
    return goods.flatMap((item) => ('skuId' in item ? String(item.skuId) : []));
  }

  /**
   * Nothing stands in the way of a payment: no other order may contain these drinks, and only the list of
   * orders is perhaps out of reach.
   */
  private get mustBeSold() {
    const isNew = (no: string) => !unitsIn(this.unpaid, no) && !this.doubtful.has(no);
    const isInReach = [...this.blocked].every((path) => path.endsWith('orderLists'));
    const isShown = this.isFree && this.isOffered && !this.habits.isDirect;
    return isShown && isInReach && this.selected.every(isNew);
  }

  private async tapOnPay() {
    this.tappedAt = Date.now();
    await this.press('付款');
    // The gift card's share.
    if (this.top?.texts.includes('确认')) await this.press('确认');
    await this.pass(1600);
  }

  private async chooseWay() {
    const name = /^Tessivo礼品卡/;
    if (this.habits.gift && screen.queryByRole('checkbox', { name, checked: false }))
      await this.press(name, 'checkbox');
    if (!this.habits.hasCard || !screen.queryByRole('button', { name: /^支付方式：微信/ })) return;
    await this.press(/^支付方式/);
    await this.press(/\*{4}/, 'radio');
  }

  /** The payment app takes the money for the last order, and this app hears nothing of it. */
  payElsewhere(delay = 0) {
    const [order] = this.unpaid.filter(({ tradeType }) => tradeType);
    // Whoever has cancelled a payment in this app hasn't sent the money at the same time.
    if (!order || (delay && order === this.refused)) return false;
    this.onTheWay.set(order, Date.now() + delay);
    if (!delay) this.receive(order);
    return true;
  }

  private receive(order: Order) {
    const { payments } = standIn().world;
    const bill = payments.billOf(order.no, this.customer);
    this.onTheWay.delete(order);
    this.disturbedAt = Date.now();
    this.story.push('    (the money arrives)');
    if (this.hasCancelled(order)) this.complain('The app has cancelled an order that is paid now');
    if (!bill) return;
    payments.notice(payments.start(bill).reference, 'paid');
    this.secretlyPaid.add(order);
  }
}
