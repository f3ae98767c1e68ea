import type { CombinedOrder } from '#/api/records/checkout';
import { Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import type { Customer } from '../customers';
import { clockIn } from '../shops/places';
import type { Subjects, World } from '../world';
import { reminderOf } from './buttons';
import { delivery } from './lines';
import { type MallPart, mallPart } from './mallPart';
import type { Order } from './order';
import type { PastOrder } from './past';
import { isClosed, teaState } from './records';
import { refusals } from './refusals';
import { Stock } from './stock';
import { type Asker, type TeaPart, teaPart } from './tea';
import { spentOn, Till } from './till';
import {
  broughtTo,
  delayed,
  dueAt,
  minute,
  parcelCourse,
  patience,
  postponed,
  type Step,
  stepAt,
  stretched,
  type TeaStep,
  teaCourse,
} from './timeline';

const nobodysOrder = words(
  '订单不存在',
  '訂單不存在',
  'There is no such order',
  'ご注文が見つかりません',
);
const tooLate = words(
  '订单已开始制作，无法取消',
  '訂單已開始製作，無法取消',
  'Your order is being made and can’t be cancelled',
  '作り始めたため、取り消せません',
);

const canceled = words(
  '订单已取消',
  '訂單已取消',
  'This order is already cancelled',
  'このご注文は取り消し済みです',
);
const notReady = words(
  '订单尚未完成，请稍后再试',
  '訂單尚未完成，請稍後再試',
  'Your order isn’t ready yet',
  'ご注文はまだ準備中です',
);
const notNow = words(
  '该订单现在无法催单',
  '此訂單目前無法催單',
  'There is nothing to hurry right now',
  'いまは急ぎの連絡を承れません',
);
const notClosed = words(
  '订单或退款尚未完成，无法删除',
  '訂單或退款尚未完成，無法刪除',
  'This order, or its refund, isn’t finished yet',
  'ご注文または返金が完了していないため削除できません',
);

const partyOf = ({ tea }: Order) => tea?.form.spell_unique_id ?? '';

export class Orders {
  private all: Order[] = [];
  private unpaid = new Set<Order>();
  private refusal?: Refusal;
  /** Speed of shops, riders and couriers. At 2, they do the work of two minutes in one. */
  pace = 1;

  readonly till: Till;
  readonly stock: Stock;

  constructor(private world: World) {
    this.till = new Till(world);
    this.stock = new Stock(world);
  }

  private now = () => this.world.clock.now();

  /** Newest first, without those that the customer has deleted. */
  of = (customer: Customer) =>
    this.all.filter((order) => order.customer === customer && !order.isDeleted).toReversed();

  everyones = (): readonly Order[] => this.all;

  /** Finds any customer's order by its number or id. */
  byName = (name: string) => this.all.find(({ no, id }) => no === name || String(id) === name);

  isUnpaid = (order: Order) => this.unpaid.has(order);

  /** Finds an order by its number. */
  find = (customer: Customer, no?: string) => this.findBy(customer, (order) => order.no === no);

  /** Finds an order by its id, which differs from its number. */
  identified = (customer: Customer, id?: string | number) =>
    this.findBy(customer, (order) => String(order.id) === String(id));

  private findBy(customer: Customer, isMeant: (order: Order) => boolean): Order {
    const order = this.all.find(isMeant);
    if (order?.customer !== customer || order.isDeleted) throw new Refusal(1101, nobodysOrder);
    return order;
  }

  /** Drinks that are paid but not ready yet. */
  inTheMaking = (shopId: number): TeaPart[] =>
    this.all.flatMap(({ tea }) => {
      const state = tea && stepAt(tea.course, this.now())?.state;
      const isWaiting = state === 'BUYER_PAY' || state === 'WAIT_SELLER_SEND_GOODS';
      return tea && isWaiting && tea.form.shop_id === shopId ? [tea] : [];
    });

  /** Refuses the next order, whatever it contains. */
  refuseNext(code: number, wording: Wording, data?: unknown) {
    this.refusal = new Refusal(code, wording, data);
  }

  reset() {
    this.refusal = undefined;
    if (this.pace !== 1) this.setPace(1);
  }

  /** Every call makes a new order, even if the forms are the same. */
  submit(asker: Asker, forms: CombinedOrder): Order {
    const { refusal } = this;
    this.refusal = undefined;
    if (refusal) throw refusal;
    const { customer } = asker;
    const { zolveaOrder, shoppingMallOrder } = forms;
    if (!zolveaOrder && !shoppingMallOrder?.items.length) throw refusals.gone();
    const tea = zolveaOrder && teaPart(asker, zolveaOrder);
    const mall = shoppingMallOrder && mallPart(asker, shoppingMallOrder);
    const order: Order = {
      ...this.nameOf({ tea, createdAt: this.now() }),
      customer,
      language: asker.language,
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

  private nameOf({ tea, createdAt }: Pick<Order, 'tea' | 'createdAt'>) {
    const id = 500_001 + this.all.length;
    const day = clockIn(tea?.region ?? 'CN', createdAt)
      .toISOString()
      .slice(0, 10);
    return { id, no: `${tea ? '' : 'S'}${day.replaceAll('-', '')}${id}` };
  }

  /** Adds orders from the past, oldest first. */
  addPast(orders: PastOrder[]): Order[] {
    const added: Order[] = [];
    for (const order of orders) {
      added.push({ ...this.nameOf(order), ...order });
      this.all.push(added.at(-1) as Order);
    }
    this.all.sort((one, other) => one.createdAt - other.createdAt);
    return added;
  }

  /** Adds goods that were ordered and paid elsewhere. The order keeps its number from there. */
  adopt(
    no: string,
    { customer, language, createdAt }: Pick<Order, 'customer' | 'language' | 'createdAt'>,
    mall: MallPart,
  ) {
    const order: Order = {
      ...this.nameOf({ createdAt }),
      no,
      customer,
      language,
      createdAt,
      region: 'CN',
      mall,
      payment: mall.payment,
      gift: 0,
      cash: 0,
      channel: mall.payment,
    };
    this.all.push(order);
    this.settle(order);
    return order;
  }

  private take(order: Order) {
    this.stock.take(order);
    const ids = [...(order.tea?.coupons ?? []), ...(order.mall?.coupons ?? [])].map(({ id }) => id);
    this.world.coupons.lock(ids, order.no);
    this.world.parties.ordered(partyOf(order), order.no);
  }

  /** Cancels orders that weren't paid in time. */
  catchUp() {
    for (const order of this.unpaid) {
      if (this.now() >= order.createdAt + patience) this.end(order, order.createdAt + patience);
    }
  }

  /** Cancels an order and returns its money, coupons and products. */
  private end(order: Order, at = this.now()) {
    this.world.coupons.giveBack(order.no);
    this.world.parties.letGo(partyOf(order));
    this.stock.putBack(order);
    order.canceledAt = at;
    this.unpaid.delete(order);
    this.world.payments.close(order.no);
    this.till.payBack(order);
  }

  /** Orders can be cancelled until the shop or the department store starts working on them. */
  canCancel(order: Order) {
    const isMade = order.tea && this.teaStep(order)?.state !== 'BUYER_PAY';
    const isSent = order.mall && this.mallState(order) !== 'BUYER_PAY';
    return !order.paidAt || (!isMade && !isSent);
  }

  cancel(order: Order) {
    if (order.canceledAt) throw new Refusal(1161, canceled);
    if (!this.canCancel(order)) throw new Refusal(1161, tooLate);
    this.end(order);
  }

  secondsToPay = (order: Order) =>
    this.unpaid.has(order)
      ? Math.max(0, Math.ceil((order.createdAt + patience - this.now()) / 1000))
      : 0;

  teaStep = ({ tea }: Order) => (tea ? stepAt(tea.course, this.now()) : undefined);
  mallState = ({ mall }: Order) => (mall ? stepAt(mall.course, this.now())?.state : undefined);

  /** Marks an order as fully paid, and starts its drinks and its parcel. */
  settle(order: Order) {
    const paidAt = this.now();
    order.paidAt = paidAt;
    this.unpaid.delete(order);
    this.world.payments.close(order.no);
    this.world.coupons.use(order.no);
    this.world.parties.paid(partyOf(order));
    const { tea, mall } = order;
    if (tea) {
      const { making, wantedAt } = tea;
      const isDelivered = tea.form.is_takeaway === delivery;
      const course = teaCourse({ paidAt, making, wantedAt, isDelivered });
      tea.course = stretched(course, paidAt, 1 / this.pace);
      tea.promisedAt = dueAt(tea.course);
    }
    if (mall) mall.course = stretched(parcelCourse(paidAt), paidAt, 1 / this.pace);
    // Only the mainland has points and levels.
    const spent = order.region === 'CN' ? spentOn(order) : { orderNo: order.no, payment: 0 };
    order.reward = this.world.levels.reward(order.customer, spent);
  }

  /** Confirms that the customer has the drinks. Can be repeated if the response was lost. */
  handOver(order: Order) {
    const state = this.teaStep(order)?.state;
    if (state === 'TRADE_CLOSED') return;
    if (state !== 'WAIT_BUYER_CONFIRM_GOODS') throw new Refusal(1164, notReady);
    this.bringTo(order, 'TRADE_CLOSED');
  }

  /** Confirms that the customer has the parcel. Drinks of the same order aren't affected. */
  receive(order: Order) {
    const state = this.mallState(order);
    if (state === 'ACCEPTANCE') return;
    if (state !== 'GOODS_DELIVERY') throw new Refusal(1164, notReady);
    this.bringTo(order, 'ACCEPTANCE');
  }

  /** Asks the shop to hurry. */
  remind(order: Order) {
    const { tea } = order;
    if (!tea || !reminderOf(false, teaState(order, this.now()))) throw new Refusal(1168, notNow);
    tea.isHurried = true;
  }

  /** Removes a completed order from the customer's lists. */
  remove(order: Order) {
    if (!isClosed(order, this.now()) || this.world.refunds.isOpen(order)) {
      throw new Refusal(1167, notClosed);
    }
    order.isDeleted = true;
  }

  /** Sets `pace`, and adjusts orders that are under way. */
  setPace(pace: number) {
    const now = this.now();
    const times = this.pace / pace;
    for (const { tea, mall } of this.all) {
      if (tea) {
        tea.course = stretched(tea.course, now, times);
        tea.promisedAt = tea.promisedAt && postponed(tea.promisedAt, now, times);
      }
      if (mall) mall.course = stretched(mall.course, now, times);
    }
    this.pace = pace;
  }

  /** Postpones all steps that are still to come. */
  delay({ tea, mall }: Order, minutes: number) {
    const now = this.now();
    if (tea) tea.course = delayed(tea.course, now, minutes * minute);
    if (mall) mall.course = delayed(mall.course, now, minutes * minute);
  }

  /** Brings an order to a state, earlier or later than planned. */
  bringTo(order: Order, state: string) {
    if (order.canceledAt) return;
    if (state === 'CANCELED') return this.end(order);
    if (!order.paidAt) this.settle(order);
    const isWanted = (step: Step<string>) => step.state === state;
    const { tea, mall } = order;
    if (tea) this.hurry(tea, isWanted);
    if (mall) mall.course = broughtTo(mall.course, isWanted, this.now());
  }

  /** The promised time can become earlier, but never later, even if the shop is slower. */
  private hurry(tea: TeaPart, isWanted: (step: TeaStep) => boolean) {
    tea.course = broughtTo(tea.course, isWanted, this.now());
    const due = dueAt(tea.course);
    if (due && tea.promisedAt) tea.promisedAt = Math.min(due, tea.promisedAt);
  }

  /** Whether any steps are still to come. */
  canMoveOn = ({ paidAt, tea, mall }: Order) =>
    !paidAt || [tea, mall].some((part) => part?.course.some(({ at }) => at > this.now()));

  /** Makes the next step happen now. */
  moveOn(order: Order) {
    if (order.canceledAt) return;
    if (!order.paidAt) return this.settle(order);
    const now = this.now();
    const isNext = ({ at }: Step<unknown>) => at > now;
    const { tea, mall } = order;
    const [teaNext, mallNext] = [tea, mall].map(
      (part) => part?.course.find(isNext)?.at ?? Number.POSITIVE_INFINITY,
    );
    if (tea && Number(teaNext) <= Number(mallNext)) this.hurry(tea, isNext);
    else if (mall) mall.course = broughtTo(mall.course, isNext, now);
  }
}

declare module '../world' {
  interface World {
    orders: Orders;
  }
}

export default { orders: (world) => new Orders(world) } satisfies Subjects;
