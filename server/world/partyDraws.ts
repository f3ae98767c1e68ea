import type {
  PartyActivityNotice,
  PartyActivityRights,
  PartyDrawResult,
} from '#/api/records/party';
import { Refusal } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import type { Order } from './orders/order';
import { begunAt, currencyOf } from './orders/records';
import { minute } from './orders/timeline';
import { partyOrderOf } from './partyBills';
import { isRefunded, isUnderWay } from './refunds/refund';
import type { Subjects, World } from './world';

interface Draw {
  at: number;
  drawer: Customer;
  winner?: Customer;
  /** The winner's share of the order, in hundredths. */
  amount: number;
  isSent: boolean;
  /** Members who have been told the result, and those who have been told of the payment. */
  informed: Set<Customer>;
  paidOutTo: Set<Customer>;
}

const notPaid = words(
  '拼单付款后才能抽奖',
  '拼單付款後才可抽獎',
  'You can draw once the group order is paid',
  '抽選はお支払いの完了後にご参加いただけます',
);
const noDraw = words(
  '这个拼单没有抽奖机会',
  '此拼單沒有抽獎機會',
  'There is no draw for this group order',
  'このグループ注文は抽選の対象外です',
);

/** One draw in three has no winner. */
const chance = 2 / 3;

/** Draws in which a member of a group order wins their share. The payer gets the money back. */
class PartyDraws {
  private shops = new Set([15, 62]);
  private draws = new Map<Order, Draw>();
  /** Members who want a notification of the result, by group order. */
  private subscribers = new Map<string, Set<Customer>>();
  /** Forces the result of the next draw: a member's id, or 0 for no winner. */
  nextWinner?: number;

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  reset() {
    this.nextWinner = undefined;
  }

  isRunAt = (shopId: number) => this.shops.has(shopId);

  run(shopId: number, isRunning: boolean) {
    if (isRunning) this.shops.add(shopId);
    else this.shops.delete(shopId);
  }

  /** The order and its group order, if the customer is a member. */
  private find(customer: Customer, no: string) {
    const order = this.world.orders.byName(no);
    const id = order?.tea?.form.spell_unique_id;
    const party = id ? this.world.parties.byId(id) : undefined;
    if (order?.no !== no || !party || !this.world.parties.memberOf(party, customer))
      return undefined;
    return { order, party };
  }

  private isVoid = (order: Order) => !!order.canceledAt || isRefunded(this.world.refunds.of(order));

  private isOpen = (order: Order, shopId: number) =>
    this.isRunAt(shopId) && !!order.paidAt && !this.isVoid(order);

  rightsOf(customer: Customer, no: string): PartyActivityRights {
    const found = this.find(customer, no);
    if (!found) return { allow_click: false };
    const { order, party } = found;
    const draw = this.draws.get(order);
    if (draw) return { allow_click: false, click_result: this.tell(order, draw, customer) };
    return { allow_click: this.isOpen(order, party.shopId) };
  }

  /** Draws once for each order. Later calls return the same result. */
  draw(customer: Customer, no: string): PartyDrawResult {
    const found = this.find(customer, no);
    if (!found) throw new Refusal(4404, noDraw);
    const { order, party } = found;
    const draw = this.draws.get(order);
    if (draw) {
      draw.informed.add(customer);
      return this.tell(order, draw, customer);
    }
    if (!order.paidAt) throw new Refusal(4405, notPaid);
    if (!this.isOpen(order, party.shopId)) throw new Refusal(4404, noDraw);
    const made = this.make(customer, party.uniqueId, order);
    return this.tell(order, made, customer);
  }

  private make(drawer: Customer, id: string, order: Order): Draw {
    const payers = partyOrderOf(this.world, drawer, id).shares.filter(({ total }) => total > 0);
    const { nextWinner } = this;
    this.nextWinner = undefined;
    const drawn = Math.floor((Math.random() / chance) * payers.length);
    const winner =
      nextWinner === undefined
        ? payers[drawn]
        : payers.find((share) => share.customer.record.id === nextWinner);
    const draw: Draw = {
      at: this.now(),
      drawer,
      winner: winner?.customer,
      amount: winner?.total ?? 0,
      isSent: false,
      informed: new Set([drawer]),
      paidOutTo: new Set(),
    };
    this.draws.set(order, draw);
    return draw;
  }

  /** A minute after the drinks were handed over, when the order can't be cancelled any more. */
  private dueAt({ tea }: Order) {
    const servedAt = tea && begunAt(tea, 'TRADE_CLOSED', this.now());
    return servedAt && servedAt + minute;
  }

  private statusOf(order: Order, { isSent }: Draw) {
    if (isSent) return 3;
    if (this.isVoid(order)) return 5;
    return this.dueAt(order) ? 2 : 1;
  }

  private tell(order: Order, draw: Draw, reader: Customer): PartyDrawResult {
    const party = this.world.parties.byId(order.tea?.form.spell_unique_id ?? '');
    return {
      has_free: !!draw.winner,
      status: this.statusOf(order, draw),
      currency_type: currencyOf(order),
      spell_users: (party?.members ?? []).map(({ customer }) => ({
        free: Number(customer === draw.winner),
        free_amount: customer === draw.winner ? draw.amount / 100 : 0,
        user_id: String(customer.record.id),
        user_name: customer.record.name,
        user_image: customer.record.avatar_url,
        is_mine: customer === reader,
      })),
    };
  }

  catchUp() {
    for (const [order, draw] of this.draws) {
      const due = this.dueAt(order);
      const isHeld = this.isVoid(order) || isUnderWay(this.world.refunds.of(order));
      if (!draw.winner || draw.isSent || isHeld || !due || this.now() < due) continue;
      draw.isSent = true;
      this.world.orders.till.payBack(order, draw.amount);
    }
  }

  /** Amount that a draw has paid back for an order, in hundredths. */
  paidOut(order: Order) {
    const draw = this.draws.get(order);
    return draw?.isSent ? draw.amount : 0;
  }

  /** What the member hasn't been told yet. Marks it as told. */
  newsFor(customer: Customer, id: string): PartyActivityNotice {
    const party = this.world.parties.of(customer, id);
    const order = this.world.orders.byName(party.orderNo);
    const draw = order && this.draws.get(order);
    const isConcerned = !!draw?.isSent && [draw.winner, order?.customer].includes(customer);
    const news = {
      first_notice: !!draw && !draw.informed.has(customer),
      send_notice: isConcerned && !draw.paidOutTo.has(customer),
      wx_notice_switch: Number(this.isCurious(customer, id)),
    };
    draw?.informed.add(customer);
    if (isConcerned) draw.paidOutTo.add(customer);
    return news;
  }

  isCurious = (customer: Customer, id: string) => !!this.subscribers.get(id)?.has(customer);

  setCurious(customer: Customer, id: string, isCurious: boolean) {
    const { uniqueId } = this.world.parties.of(customer, id);
    const others = this.subscribers.get(uniqueId) ?? new Set();
    this.subscribers.set(uniqueId, others);
    if (isCurious) others.add(customer);
    else others.delete(customer);
  }

  /** Notifications of results, for members who asked for them and didn't draw themselves. */
  get toTell() {
    return [...this.draws].flatMap(([order, { at, drawer, winner }]) =>
      [...(this.subscribers.get(order.tea?.form.spell_unique_id ?? '') ?? [])]
        .filter((customer) => customer !== drawer)
        .map((customer) => ({ order, at, customer, winner: winner?.record.name })),
    );
  }
}

declare module './world' {
  interface World {
    partyDraws: PartyDraws;
  }
}

export default { partyDraws: (world) => new PartyDraws(world) } satisfies Subjects;
