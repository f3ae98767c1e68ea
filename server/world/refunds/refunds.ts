import type { OrderRefund } from '#/api/records/order';
import type { CourierCode } from '#/texts/couriers';
import { Refusal } from '../../routes';
import { words } from '../../wording';
import type { MallLine } from '../mall/prices';
import type { Order } from '../orders/order';
import { mallState, teaState } from '../orders/records';
import { day, minute, second, stopped } from '../orders/timeline';
import type { Subjects, World } from '../world';
import {
  type Application,
  hasEndedUnpaid,
  isAgreed,
  isRefunded,
  isUnderWay,
  type Refund,
} from './refund';
import { worthOf } from './worth';

interface Next {
  state: OrderRefund;
  after: number;
}

/** The next state if nobody acts, and the time until then. */
function nextOf({ state, isReturn }: Refund): Next | undefined {
  switch (state) {
    case 'WAIT_EXAMINE':
      return { state: isReturn ? 'AGREE_REFUND_REQUEST' : 'REFUNDING', after: minute };
    case 'AGREE_REFUND_REQUEST':
      return isReturn
        ? { state: 'REFUND_TIME_OUT_CLOSE', after: 7 * day }
        : { state: 'REFUNDING', after: 0 };
    case 'REFUND_ITEM_SHIPPING':
      return { state: 'CONFIRM_REFUND_ITEM', after: 2 * day };
    case 'CONFIRM_REFUND_ITEM':
      return { state: 'REFUNDING', after: minute };
    case 'REFUNDING':
      return { state: 'REFUNDED', after: 20 * second };
    default:
      return undefined;
  }
}

/** Number of requests within 30 days that counts as frequent. */
const many = 3;

/** Time after an order's completion in which refunds can be requested. */
const patience = { tea: day, mall: 7 * day };

const tooLate = words(
  '该订单暂不支持申请退款',
  '此訂單暫不支援申請退款',
  'A refund can’t be requested for this order',
  'このご注文は返金を申請できません',
);
const nobodysRefund = words(
  '退款申请不存在',
  '退款申請不存在',
  'There is no such refund',
  '返金の申請が見つかりません',
);
const decided = words(
  '退款申请已处理，无法修改',
  '退款申請已處理，無法更改',
  'This request has been dealt with and can’t be changed',
  'この申請は処理済みのため変更できません',
);
const noNumber = words(
  '请填写正确的物流单号',
  '請填寫正確的物流單號',
  'Please enter the tracking number',
  '送り状番号を正しくご入力ください',
);

class Refunds {
  private all: Refund[] = [];

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  everyones = (): readonly Refund[] => this.all;

  /** The latest refund for the drinks of an order, or for one line of its goods. */
  of = (order: Order, line?: MallLine) =>
    this.all.findLast((refund) => refund.order === order && refund.line === line);

  stateOf = (order: Order, line?: MallLine): OrderRefund =>
    this.of(order, line)?.state ?? 'NO_REFUND';

  /** Finds a refund by its own number, or the latest one of an order. */
  byName = (name: string) =>
    this.all.find(({ no }) => no === name) ??
    this.all.findLast(({ order }) => order.no === name || String(order.id) === name);

  find(order: { customer: Order['customer'] }, no: string | undefined): Refund {
    const refund = this.all.find((other) => other.no === no);
    if (refund?.order.customer !== order.customer) throw new Refusal(1201, nobodysRefund);
    return refund;
  }

  /** Whether the customer has requested refunds frequently of late. */
  isFrequent = (customer: Order['customer']) =>
    this.all.filter(
      ({ order, askedAt }) => order.customer === customer && askedAt > this.now() - 30 * day,
    ).length >= many;

  /** Whether any refund of the order is still under way. */
  isOpen = (order: Order) =>
    this.all.some((refund) => refund.order === order && isUnderWay(refund));

  /** Parcels in which the customer returns goods. */
  parcelsOf = (customer: Order['customer']) =>
    this.all.flatMap(({ order, shipment }) =>
      shipment && order.customer === customer ? [shipment] : [],
    );

  /** Whether the customer can request a refund, for the drinks or for one line of goods. */
  isPossible(order: Order, line?: MallLine) {
    const { paidAt, canceledAt, tea, mall } = order;
    const refund = this.of(order, line);
    if (!paidAt || canceledAt || isUnderWay(refund) || isRefunded(refund)) return false;
    const last = (line ? mall : tea)?.course.at(-1)?.at ?? 0;
    return this.now() < last + (line ? patience.mall : patience.tea);
  }

  /** Requests a refund. A repeated request returns the same one: a response may get lost. */
  ask(
    order: Order,
    application: Application,
    { line, isReturn = false }: { line?: MallLine; isReturn?: boolean } = {},
  ): Refund {
    const earlier = this.of(order, line);
    if (earlier && !hasEndedUnpaid(earlier)) return earlier;
    if (!this.isPossible(order, line)) throw new Refusal(1202, tooLate);
    const now = this.now();
    const isWaiting = ['BUYER_PAY', 'STORE_SURE_GOODS'].includes(mallState(order, now));
    const wasSent = !!line && !isWaiting;
    const refund: Refund = {
      ...application,
      no: `R${800_001 + this.all.length}`,
      order,
      line,
      // Goods that haven't left the store can't be returned.
      isReturn: isReturn && wasSent,
      wasSent,
      askedAt: now,
      state: 'WAIT_EXAMINE',
      since: now,
    };
    this.all.push(refund);
    return refund;
  }

  change(refund: Refund, application: Application, isReturn: boolean) {
    if (refund.state !== 'WAIT_EXAMINE') throw new Refusal(1203, decided);
    Object.assign(refund, application, { isReturn: isReturn && refund.wasSent });
  }

  withdraw(refund: Refund) {
    if (refund.state === 'CANCEL') return;
    const isOpen = ['WAIT_EXAMINE', 'AGREE_REFUND_REQUEST'].includes(refund.state);
    if (!isOpen) throw new Refusal(1203, decided);
    this.bringTo(refund, 'CANCEL');
  }

  /** Records how the goods were returned. Can be repeated to correct the tracking number. */
  ship(refund: Refund, company: CourierCode, no: string) {
    if (!no.trim()) throw new Refusal(1204, noNumber);
    const isOpen = ['AGREE_REFUND_REQUEST', 'REFUND_ITEM_SHIPPING'].includes(refund.state);
    if (!refund.isReturn || !isOpen) throw new Refusal(1203, decided);
    refund.shipment = { company, no: no.trim(), at: refund.shipment?.at ?? this.now() };
    if (refund.state === 'AGREE_REFUND_REQUEST') this.bringTo(refund, 'REFUND_ITEM_SHIPPING');
  }

  /** Refunds that have ended keep their state. */
  bringTo(refund: Refund, state: OrderRefund, { at = this.now(), reason = '' } = {}) {
    if (!isUnderWay(refund)) return;
    Object.assign(refund, { state, since: at, ...(reason && { refusal: reason }) });
    if (isAgreed(refund)) this.stop(refund);
    if (isRefunded(refund)) this.payBack(refund);
  }

  catchUp() {
    for (const refund of this.all) {
      // The order was cancelled, which has returned all of its money.
      if (refund.order.canceledAt) this.bringTo(refund, 'CANCEL');
      for (let next = nextOf(refund); next; next = nextOf(refund)) {
        const at = refund.since + next.after;
        if (at > this.now()) break;
        this.bringTo(refund, next.state, { at });
      }
    }
  }

  /** Ends the making or sending of what is being refunded. */
  private stop({ order, line, isReturn, wasSent, since }: Refund) {
    const { stock } = this.world.orders;
    const { tea, mall } = order;
    if (line) {
      if (isReturn || !wasSent) stock.putBack(order, [line]);
      else stock.writeOff([line]);
      const isAll = mall?.lines.every((other) => isAgreed(this.of(order, other)));
      if (mall && isAll) mall.course = stopped(mall.course, since);
    } else if (tea) {
      if (teaState(order, since) === 'BUYER_PAY') stock.putBack(order, [tea]);
      else stock.writeOff([tea]);
      tea.course = stopped(tea.course, since);
    }
  }

  private payBack(refund: Refund) {
    const { order, line } = refund;
    const { tea, mall } = order;
    refund.paid = this.worth(refund);
    this.world.orders.till.payBack(order, refund.paid);
    // Coupons applied to all goods, so they are returned when all goods have been refunded.
    const isAll = !line || mall?.lines.every((other) => isRefunded(this.of(order, other)));
    const coupons = (line ? mall : tea)?.coupons ?? [];
    if (isAll)
      this.world.coupons.giveBack(
        order.no,
        coupons.map(({ id }) => id),
      );
  }

  /** In hundredths. */
  worth(refund: Refund): number {
    const { order, line, paid, wasSent } = refund;
    if (paid !== undefined) return paid;
    if (!line || !order.mall) {
      return (order.tea?.bill.payment ?? 0) - this.world.partyDraws.paidOut(order);
    }
    // If nothing was sent, the last line to be refunded includes the shipping fee.
    const isLast = order.mall.lines.every(
      (other) => other === line || isRefunded(this.of(order, other)),
    );
    return worthOf(order.mall, line) + (isLast && !wasSent ? order.mall.bill.shipping : 0);
  }

  /** Milliseconds until the request closes because the customer hasn't returned the goods. */
  timeLeft(refund: Refund) {
    const next = nextOf(refund);
    if (next?.state !== 'REFUND_TIME_OUT_CLOSE') return 0;
    return Math.max(0, refund.since + next.after - this.now());
  }
}

declare module '../world' {
  interface World {
    refunds: Refunds;
  }
}

export default { refunds: (world) => new Refunds(world) } satisfies Subjects;
