import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, screen } from '@testing-library/react-native';
import { reaction } from 'mobx';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { ShopState } from '#/rules/shop/shopState';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import type { Order } from '../../server/world/orders/order';
import { goods } from './goods';
import { numbers } from './numbers';
import { pressBack } from './pressBack';
import { endApp } from './restart';
import { connect, standIn } from './setup';
import { press } from './steps';

/** Milliseconds after a start in which money may still arrive that was sent before. */
export const arriving = 25_000;

/** Milliseconds after a start in which nobody is asked about an order whose money may still arrive. */
const awaited = 10_000;

/** Milliseconds until the server cancels an unpaid order. */
const timeToPay = 15 * 60_000;

export interface Habits {
  shopId: number;
  /** Products that they choose one after another. By default, the first ones without a member price. */
  likes?: number[];
  /** Orders for a group. */
  hasFriend?: boolean;
  /** Buys goods of the department store directly, without the bag. */
  isDirect?: boolean;
  /** Balance of the gift cards, in hundredths. They pay what they can. */
  gift?: number;
  /** Pays by a saved bank card. */
  hasCard?: boolean;
  hasCoupon?: boolean;
}

/** Pages that show whether an order is paid. */
const orderPages: string[] = [routes.code, routes.teaOrderDetail];

const mug = goods({ uniqueId: '31-3003', itemNo: '3003', barcode: '3003', id: 3003, quantity: 1 });

type Element = ReturnType<typeof screen.getByRole>;

const textOf = (part: Element | string): string =>
  typeof part === 'string' ? part : part.children.map(textOf).join(' ');

const amountsIn = (text: string) =>
  [...text.matchAll(/(?:￥|\$|HKD|MOP) ?([\d,.]*\d)/g)].map(([, amount]) =>
    Number(amount?.replaceAll(',', '')),
  );

/** The highest amount in the smallest part of the screen that contains this button and an amount. */
function amountBeside(button: Element) {
  for (let part: Element | null = button; part; part = part.parent) {
    const amounts = typeof part.type === 'string' ? amountsIn(textOf(part)) : [];
    if (amounts.length) return Math.max(...amounts);
    if (part.props['aria-modal']) return undefined;
  }
  return undefined;
}

/** The modules of the app that runs now. Each start has its own. */
async function appNow() {
  const { stores } = await import('#/store/registry');
  const { feedbackState } = await import('#/framework/feedbackState');
  const stack = await import('#/framework/stack');
  const { showSelectSpecificationView } = await import('#/store/menu/menuProductCache');
  const app = await import('./wholeApp');
  const bags = stores.shoppingBagStore;
  return { ...stack, ...app, feedbackState, showSelectSpecificationView, bags };
}

/** Number of pieces of a product in these orders. */
const unitsIn = (orders: Iterable<Order>, no: string) =>
  [...orders]
    .flatMap(({ tea, mall }) => [
      ...(tea?.form.products ?? []).map(({ sku_id, quantity }) => ({ id: sku_id, quantity })),
      ...(mall?.form.items ?? []).map(({ itemNo, quantity }) => ({ id: itemNo, quantity })),
    ])
    .reduce((sum, { id, quantity }) => sum + (String(id) === no ? quantity : 0), 0);

/** All products of an order and their quantities, as a text that can be compared. */
const goodsOf = ({ tea, mall }: Order) =>
  [
    ...(tea?.form.products ?? []).map(({ sku_id, quantity }) => `${sku_id}x${quantity}`),
    ...(mall?.form.items ?? []).map(({ itemNo, quantity }) => `${itemNo}x${quantity}`),
  ]
    .toSorted()
    .join();

/** What is left to pay. */
const restOf = ({ payment, gift, cash, channel }: Order) => (payment - gift - cash - channel) / 100;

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
  /** Orders that the app has cancelled by itself. */
  private readonly dropped = new Set<Order>();
  /** The order that the customer has last said they want to pay, and when. */
  private wanted?: Order;
  private wantedAt = 0;
  /** The highest amount beside the last button that had one, and beside "pay" at the last tap. */
  private read = 0;
  private tappedFor = 0;
  /** What the customer has read at the tap on "pay" that made an order, until something else is agreed on. */
  private readonly agreed = new Map<Order, number>();
  /** Number of the group order. */
  private group = '';
  /** The order that was being paid when the app ended. */
  private leftPaying?: Order;
  /** The order for which the payment app was last opened. */
  private paying?: Order;
  /** The order whose payment has failed, or was cancelled, in this app. */
  private refused?: Order;
  /** Moments when money arrives that the customer has sent. */
  private readonly onTheWay = new Map<Order, number>();
  /** Drinks of orders whose response the app has missed. */
  private readonly doubtful = new Set<string>();
  /** Requests that fail at present. */
  private readonly blocked = new Set<string>();
  /** The shop takes no orders at present. */
  private isClosed = false;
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

  /** Orders from abroad are paid where the customer is, and stay out of the list until then. */
  private get isAbroad() {
    return this.habits.shopId > 60;
  }

  private get usesBag() {
    return !this.habits.isDirect && !this.habits.hasFriend;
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
  /** A sheet is open in which a tap on a way to pay pays. */
  private get isChoosingWay() {
    return /^支付方式.*\d/.test(this.top?.name ?? '');
  }
  /** The page can't be used until the server has answered. */
  private get isWaiting() {
    return !this.top && this.app.feedbackState.isWaiting;
  }
  /** Nothing lies on top of the page. */
  get isFree() {
    return !this.top && !this.isWaiting;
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
    this.hearOf(amountsIn(title));
    if (/已支付|支付成功/.test(title)) this.secretlyPaid.clear();
    if (title === '支付成功') this.successes += 1;
  }

  /** Who has heard what is left to pay of an order knows that another one may cost more. */
  private hearOf(amounts: number[]) {
    for (const [order, amount] of this.agreed)
      if (amounts.includes(amount)) this.agreed.delete(order);
  }

  /** Orders that the customer began to pay, and still expects to get at that price. */
  private get expected() {
    const isOpen = ({ paidAt, createdAt }: Order) => !paidAt && Date.now() - createdAt < timeToPay;
    return [...this.agreed].filter(([order]) => isOpen(order));
  }

  /** Nobody pays more than they last read, nor more than they agreed to for the same goods. */
  private checkPrice() {
    const amount = Math.max(...amountsIn(this.top?.texts.join(' ') ?? ''));
    this.story.push(`    (is to pay ${amount})`);
    if (amount > this.read) this.complain(`Asked to pay ${amount} after reading ${this.read}`);
    const order = this.unpaid.find((one) => restOf(one) === amount);
    if (!order) this.complain('Asked to pay what no order costs');
    this.paying = order;
    for (const [earlier, agreed] of this.expected)
      if (amount > agreed && goodsOf(earlier) === goodsOf(order))
        this.complain(`Asked to pay ${amount} instead of ${agreed}, without a word`);
  }

  /** The payment app is open for an order, or its money is on its way. */
  private isBeingPaid(order: Order) {
    const isOpen = this.wasPaying && this.isPaying && order === this.paying;
    return isOpen || this.onTheWay.has(order);
  }

  /** The app has cancelled an order by itself: the customer hasn't asked for that, nor paid anew. */
  private hasCancelled(order: Order, since = this.startedAt) {
    const isExpired = Date.now() - order.createdAt >= timeToPay;
    const isReplaced = this.tappedAt >= since && !this.isBeingPaid(order);
    return order.canceledAt && !isExpired && !isReplaced && !this.givenUp.has(order);
  }

  /** Writes down what has become of the orders on the server. */
  private noteOrders() {
    this.orders.toReversed().forEach((order, index) => {
      const end = order.canceledAt ? 'is cancelled' : order.paidAt ? 'is paid' : 'is made';
      if (this.noted[index] === end) return;
      this.noted[index] = end;
      this.story.push(`    (order ${index + 1} ${end})`);
      if (end === 'is made') this.agreed.set(order, this.tappedFor);
      if (order === this.wanted && this.hasCancelled(order, this.wantedAt))
        this.complain('The app has cancelled the order that its customer wants to pay');
      if (this.hasCancelled(order)) this.dropped.add(order);
      const isLeft = order === this.leftPaying && Date.now() - this.startedAt < arriving;
      const mayBePaid = isLeft || this.isBeingPaid(order);
      if (mayBePaid && this.dropped.has(order))
        this.complain('The app has cancelled an order that is perhaps being paid');
    });
  }

  private readQuestion() {
    const { asked } = this;
    if (asked?.name === this.question) return;
    this.question = asked?.name;
    if (!asked) return;
    this.story.push(`    “${asked.name}”`);
    this.hearOf(amountsIn(asked.texts.join(' ')));
    if (asked.name.includes('已支付。')) this.secretlyPaid.clear();
    if (!asked.texts.includes('取消订单')) return;
    const isEarly = Date.now() - this.startedAt < awaited;
    const isAwaited = (order: Order) =>
      isEarly && order === this.leftPaying && this.onTheWay.has(order);
    if (this.unpaid.some(isAwaited)) this.complain('Asked to pay, but the money is on its way');
    if (!this.unpaid.length) this.complain('Asked to pay, but no order is left to pay');
    for (const order of this.unpaid) this.askedAbout.add(order);
  }

  /** Reads what is new on the screen, and checks what must be true at every moment. */
  look() {
    const { paid, unpaid, secretlyPaid, putOff } = this;
    this.top = this.app.topLayer();
    this.noteOrders();
    this.readQuestion();
    if (this.successes > paid.length) this.complain('Told of a payment that wasn’t made');
    if (orderPages.includes(this.app.inView())) secretlyPaid.clear();
    const { isPaying } = this;
    const begins = isPaying && !this.wasPaying;
    if (begins) this.refused = undefined;
    if (begins) this.checkPrice();
    this.wasPaying = isPaying;
    const listed = this.isAbroad ? [] : unpaid;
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
    if (!this.usesBag) return 0;
    const { list } = this.app.bags.bagOf();
    const inBag = list.filter((item) => 'skuId' in item && String(item.skuId) === no);
    return (this.chosen.get(no) ?? 0) - inBag.reduce((sum, { quantity }) => sum + quantity, 0);
  }

  /** Checks what must be true once the app had time to ask the server. */
  lookClosely() {
    const { paid, unpaid, usesBag } = this;
    this.look();
    for (const [no, count] of this.chosen) {
      const isOffered = usesBag
        ? this.missing(no) < unitsIn(paid, no)
        : this.isOffered && unitsIn(paid, no) === count;
      if (isOffered) this.complain('Goods that were paid are still for sale');
    }
    for (const order of unpaid) {
      const isListed =
        !usesBag ||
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
      this.look();
      for (const [order, at] of this.onTheWay) if (Date.now() >= at) this.receive(order);
    }
  }

  async press(name: string | RegExp, role: 'button' | 'radio' | 'checkbox' = 'button') {
    if (this.isPaying) this.refused = this.unpaid[0];
    const [button] = screen.queryAllByRole(role, { name }).slice(-1);
    if (button) this.read = amountBeside(button) ?? this.read;
    if (name === '付款') this.tappedFor = this.read;
    await press(name, role);
    this.look();
  }

  async answer(name: string) {
    if (!this.asked?.texts.includes(name)) return false;
    const { unpaid } = this;
    const only = unpaid.length === 1 ? unpaid[0] : undefined;
    if (name === '取消订单') this.agreed.clear();
    if (name === '取消订单' && only) this.givenUp.add(only);
    if (name === '去支付') Object.assign(this, { wanted: only, wantedAt: Date.now() });
    await this.press(name);
    const isLost = name === '去支付' && this.isAbroad && unpaid.length && !this.isChoosingWay;
    if (isLost && !this.blocked.size) this.complain('An order from abroad can’t be paid any more');
    return true;
  }

  /** Taps on the first way to pay in the sheet for an order that waits. */
  async takeWay() {
    if (!this.isChoosingWay) return false;
    await this.press('微信支付');
    await this.pass(1600);
    if (!this.isPaying && this.unpaid.length && !this.blocked.size)
      this.complain('An order that waits can’t be paid');
    return true;
  }

  /** Stops waiting for a slow server, as soon as the app offers that. */
  async leave() {
    if (!this.isWaiting) return false;
    await this.pass(10_000);
    if (this.isWaiting && this.app.feedbackState.mayLeave) await this.press('先离开');
    return true;
  }

  /** Closes the question or the sheet. */
  async close() {
    if (!this.top || this.isPaying) return false;
    await this.goBack();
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

  /** The server takes this long to handle the next request to a path. */
  slowDown(path: string, delay: number) {
    standIn().switches.answer({ path, delay });
    this.disturbedAt = Date.now() + delay;
  }

  /** The shop takes no orders for a while. */
  closeShop(isClosed = true) {
    if (this.isClosed === isClosed) return false;
    this.isClosed = isClosed;
    const state = isClosed ? ShopState.Busy : ShopState.SupportTakeaway;
    standIn().world.shops.setState(this.habits.shopId, state);
    return true;
  }

  async visit(tab: string) {
    await act(() => this.app.switchTab(tab));
    await this.pass(3000);
  }

  /** Puts a drink into the bag, or opens the checkout for goods without the bag. */
  async choose(index = 0, { isOnly = false } = {}) {
    const { bags } = this.app;
    const { isDirect, hasFriend, likes, shopId } = this.habits;
    if (hasFriend) return this.chooseTogether();
    if (isDirect) {
      this.chosen.set(mug.itemNo, (this.chosen.get(mug.itemNo) ?? 0) + 1);
      await act(() => this.app.switchTab(routes.mallFusion));
      act(() => {
        bags.setDepartmentAddress(standIn().world.addresses.of(this.customer)[0] ?? null);
        bags.setMallFusionImmediatelyBuyBagList([mug]);
      });
      await this.app.openCheckout();
      this.look();
      return true;
    }
    if (this.isClosed) return false;
    if (this.app.inView() !== routes.menu) await this.visit(routes.menu);
    if (!this.isFree) return true;
    const drink = likes
      ? await this.takeFromMenu(likes[index] ?? 0)
      : (await act(() => this.app.drinksOf(shopId, index + 1)))[index];
    if (!drink || !('skuId' in drink)) return this.complain('The shop lacks drinks');
    const { uniqueId } = drink;
    const no = String(drink.skuId);
    this.chosen.set(no, (this.chosen.get(no) ?? 0) + 1);
    act(() => {
      if (!likes) bags.changeShoppingBagItem([], uniqueId, 1, drink);
      if (isOnly) bags.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId }]);
      else bags.bagOf().select(...bags.bagOf().list.map((item) => item.uniqueId));
    });
    this.look();
    return true;
  }

  /** Puts a product with its usual options into the bag, and returns it. */
  private async takeFromMenu(productId: number) {
    act(() => this.app.showSelectSpecificationView({ productId }));
    await this.pass(300);
    await this.press('加入购物袋');
    return this.app.bags
      .bagOf()
      .list.find((item) => 'skuId' in item && item.productId === productId);
  }

  /** Starts a group order. A friend and the customer take one drink each. */
  private async chooseTogether() {
    const { parties, customers } = standIn().world;
    if (parties.runningOf(this.customer)) return false;
    const { shopId } = this.habits;
    const drinks = await act(() => this.app.drinksOf(shopId, 1));
    const [no] = drinks.flatMap((drink) => ('skuId' in drink ? String(drink.skuId) : []));
    if (!no) return this.complain('The shop lacks drinks');
    const friend = customers.add({ phone: '13800000002', name: 'Mia' });
    this.group = parties.start(this.customer, { shop_id: shopId }).uniqueId;
    parties.join(friend, this.group);
    for (const member of [this.customer, friend])
      parties.choose(member, this.group, { products: JSON.stringify(drinks) });
    this.chosen.set(no, (this.chosen.get(no) ?? 0) + 2);
    return true;
  }

  /** Opens the checkout. Returns false if there is nothing to order. */
  private async openCheckout() {
    const { app, habits } = this;
    if (habits.hasFriend) {
      await act(() => app.navigateTo(url(routes.partyOrder, { no: this.group })));
      await this.pass(2500);
      // The second button confirms.
      for (const name of ['去结算', '去结算'])
        if (screen.queryAllByRole('button', { name }).length) await this.press(name);
      await this.pass(2500);
      return app.inView() === routes.settlement;
    }
    if (habits.isDirect || !app.bags.selectedBagListCount) return false;
    await app.openCheckout();
    return true;
  }

  /**
   * Opens the checkout if it isn't open yet, and taps on "pay". Returns false if nothing is for sale.
   * `disturb` runs just before the tap.
   */
  async pay(disturb?: () => void) {
    const { app } = this;
    if (app.inView() !== routes.settlement) {
      // While its order waits, the room of a group leads to that.
      if (!(await this.openCheckout())) return !!this.group && this.payListed();
      if (this.coupon && !this.expected.length) await app.takeCoupon(this.coupon.id);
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
    const isShown = this.isFree && this.isOffered && this.usesBag && !this.isClosed;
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
    // Who has begun to pay for something expects that what they chose still counts.
    const choosesGift = this.habits.gift && !this.expected.length;
    if (choosesGift && screen.queryByRole('checkbox', { name, checked: false }))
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
    if (this.dropped.has(order)) this.complain('The app has cancelled an order that is paid now');
    if (!bill) return;
    payments.notice(payments.start(bill).reference, 'paid');
    this.secretlyPaid.add(order);
  }
}
