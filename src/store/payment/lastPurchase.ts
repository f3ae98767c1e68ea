import { askModal, waiting } from '#/adapter/feedback';
import { isStill, session } from '#/adapter/session';
import { type ApiResponse, isLost } from '#/api/client';
import type { PrepayEntry } from '#/api/records/payment';
import { currentFrame } from '#/framework/frame';
import { restOrReconnect } from '#/framework/reconnect';
import { isAppInView } from '#/platform/appReturn';
import { turnsOf } from '#/platform/inTurn';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { paymentTexts } from '#/texts/payment';
import { oneByOne, rest } from '#/utils/asyncUtil';
import type { Shape } from '#/utils/shape';
import { getLang } from '../orderConstants';
import { isCovered, type PaymentEnd, pay } from './cashier';
import { lastPurchaseKey, type PurchaseKind } from './lastPurchaseKey';
import type { PaymentChoice, Purchase } from './purchase';
import {
  arrival,
  isSilent,
  mayArrive,
  moneyPause,
  orderIsOver,
  patience,
  type Standing,
  untilPaid,
} from './standing';

type Shares = ApiResponse<PrepayEntry[] | undefined>;

interface Payment {
  /** When something was last noted about the order. */
  notedAt?: number;
  /** When the latest payment began. Undefined once it is known to have taken no money. */
  begunAt?: number;
  /** When the customer came back from it without an answer, or opened the app again. */
  backAt?: number;
}

type Payable = Purchase & Required<Pick<Purchase, 'shares'>>;

interface Wanted<T, Refusal> {
  isSame: (last: T) => boolean;
  /** Requests the payment data. `isUnpaid` is false if the server couldn't say so. */
  askShares: (order: T, isUnpaid: boolean) => Promise<Shares>;
  create: () => Promise<{ order: T } | { refusal: Refusal }>;
}

type Found<T, Refusal> =
  | { order: T; shares: () => Promise<Shares> }
  /** An earlier order turned out to be paid, so that no other one was made. */
  | { paid: T }
  /** Undefined if the server doesn't say how the last order stands. */
  | { refusal: Refusal | Shares | undefined };

/** While the server doesn't answer, each pause is longer by these milliseconds. */
const pause = 5000;
/** Milliseconds after which an unpaid order that nothing has happened to is forgotten. */
const longest = 7 * 24 * 60 * 60_000;

const mayBringMoney = ({ begunAt }: Payment) => mayArrive(begunAt, arrival.atMost);

const isOutdated = ({ notedAt = Date.now() }: Payment) => Date.now() - notedAt > longest;

/** Several purchases may have been paid, and the next message replaces the last one. */
const tellInTurn = oneByOne();
/** Milliseconds for which a message can be read. */
const messagePause = 3000;

const isArriving = (payment: Payment) =>
  mayBringMoney(payment) && mayArrive(payment.backAt, arrival.purchase);

/**
 * The last order of one kind, until the customer knows that it is paid. It is stored because the phone may
 * close the app. A customer who wants the same again pays this order instead of a second one.
 */
export class LastPurchase<T extends { no: string }> {
  private readonly inTurn: ReturnType<typeof turnsOf>;

  constructor(
    private readonly name: PurchaseKind,
    private readonly shape: Shape<T>,
    private readonly standingOf: (order: T) => Promise<Standing>,
    /** Tells the customer of an earlier order that turned out to be paid. */
    private readonly tellPaid: (order: T) => void,
  ) {
    this.inTurn = turnsOf(name);
  }

  private get key() {
    return lastPurchaseKey(this.name);
  }

  private read = () => getStorage(this.key, this.shape as Shape<T & Payment>);

  private keep = (order: T & Payment) => setStorage(this.key, { ...order, notedAt: Date.now() });

  private async note(no: string, payment: Payment) {
    const last = await this.read();
    if (last?.no === no) await this.keep({ ...last, ...payment });
  }

  /** Ignores orders that a newer one has replaced. Returns whether it was still there. */
  async forget(no: string) {
    const last = await this.read();
    return last?.no === no && removeStorage(this.key);
  }

  /** Tells the customer if the last order was paid without the app noticing. */
  async announce() {
    const last = await this.read();
    if (last && (await this.standingOf(last)) === 'paid') await this.tellOnce(last);
  }

  private tellOnce = (order: T) =>
    tellInTurn(async () => {
      if (!(await this.forget(order.no))) return;
      this.tellPaid(order);
      await rest(messagePause);
    });

  /**
   * Follows an order whose payment the phone has interrupted. Its customer hears that it is paid as soon as
   * the server does, wherever they are.
   */
  async follow() {
    const { customerId } = session();
    const last = await this.read();
    if (!last) return;
    if (mayBringMoney(last)) await this.note(last.no, { backAt: Date.now() });
    for (let time = 1; ; time += 1) {
      const standing = await this.standingOf(last);
      const now = isStill(customerId) ? await this.read() : undefined;
      // Whoever pays it again hears how that ends.
      if (now?.no !== last.no || now.begunAt !== last.begunAt) return;
      if (standing === 'paid' && isAppInView()) return this.tellOnce(last);
      if (standing === 'over' || (standing === 'unpaid' && !isArriving(now))) {
        if (isOutdated(now)) await this.forget(last.no);
        return;
      }
      await restOrReconnect(standing ? moneyPause : time * pause);
    }
  }

  /**
   * Only the customer knows whether they have paid while the money may still be on its way. Returns "free"
   * if nothing is in the way of another payment, and "unknown" if they have paid and it doesn't arrive, or
   * if the server doesn't say.
   */
  async askIfPaid(): Promise<'free' | 'closed' | 'unknown'> {
    const last = await this.read();
    if (!last || !isArriving(last)) return 'free';
    const page = currentFrame();
    const lookUp = () => this.standingOf(last);
    const standing = await waiting(getLang('common').common_paying, lookUp());
    if (currentFrame() !== page) return 'closed';
    if (standing !== 'unpaid') return standing ? 'free' : 'unknown';
    const isUnpaid = await askModal({
      content: paymentTexts.askIfPaid,
      confirmText: paymentTexts.payNow,
      cancelText: paymentTexts.havePaid,
    });
    if (isUnpaid !== false) return isUnpaid ? 'free' : 'closed';
    let hasLeft = false;
    const arriving = untilPaid(lookUp, patience.claimed, () => hasLeft);
    const isPaid = await waiting(paymentTexts.lookingUp, arriving, {
      onLeave: () => {
        hasLeft = true;
      },
    });
    if (hasLeft) return 'closed';
    return isPaid ? 'free' : 'unknown';
  }

  /**
   * The order to pay: the last one if it is for the same, otherwise a new one. Undefined if the customer
   * doesn't want to pay now.
   */
  async find<Refusal>(wanted: Wanted<T, Refusal>): Promise<Found<T, Refusal> | undefined> {
    const last = await this.read();
    const state = await this.askIfPaid();
    if (state !== 'free') return state === 'unknown' ? { refusal: undefined } : undefined;
    const { common_paying } = getLang('common');
    const finding = this.inTurn(async () =>
      // If the customer has heard meanwhile that it is paid, this tap was meant for it.
      this.resumeOrCreate((await this.read()) ?? last, wanted),
    );
    return waiting(common_paying, finding);
  }

  private async resumeOrCreate<Refusal>(
    last: (T & Payment) | null | undefined,
    { isSame, askShares, create }: Wanted<T, Refusal>,
  ): Promise<Found<T, Refusal>> {
    const standing = last && (await this.standingOf(last));
    // The server may never be able to say, so this bars other orders only while money may be on its way.
    if (last && !standing && mayBringMoney(last)) return { refusal: undefined };
    if (last && standing === 'paid') return this.foundPaid(last);
    if (last && standing !== 'over' && isSame(last)) {
      const shares = await askShares(last, !!standing);
      if (isSilent(shares.code)) {
        // The server may let an order be paid only once. Unless money may still come, the next tap makes another.
        const isFailing = standing && isLost(shares.code);
        if (isFailing && !mayBringMoney(last) && !mayArrive(last.notedAt, arrival.purchase))
          await this.forget(last.no);
        return { refusal: shares };
      }
      if (shares.code === 0 && !standing && isCovered(shares.data ?? []))
        return this.foundPaid(last);
      if (shares.code === 0) return { order: last, shares: async () => shares };
      if (standing || shares.code === orderIsOver || isOutdated(last)) await this.forget(last.no);
      // It may be refused because it is paid. The customer decides whether to pay again.
      const mayBePaid = !standing || mayBringMoney(last);
      if (mayBePaid && shares.code !== orderIsOver) return { refusal: shares };
    }
    const made = await create();
    if ('refusal' in made) return made;
    const { order } = made;
    await this.keep(order);
    return { order, shares: () => askShares(order, true) };
  }

  private async foundPaid(paid: T) {
    await this.forget(paid.no);
    return { paid };
  }

  /** Pays an order, by default one that `find` has returned. */
  async pay(
    order: T & Payment,
    purchase: Omit<Payable, 'orderNo' | 'lookUp'> & Partial<Purchase>,
    choice?: PaymentChoice,
    collect: (purchase: Payable, choice?: PaymentChoice) => Promise<PaymentEnd | undefined> = pay,
  ) {
    const { no } = order;
    const { customerId } = session();
    const end = await collect(
      {
        orderNo: no,
        lookUp: async () => (isStill(customerId) ? this.standingOf(order) : undefined),
        ...purchase,
        shares: async () => {
          await this.keep({ ...order, begunAt: Date.now() });
          return purchase.shares();
        },
        onPaid: async (isByBalance) => {
          await this.forget(no);
          return purchase.onPaid(isByBalance);
        },
      },
      choice,
    );
    if (end === 'unknown') await this.note(no, { backAt: Date.now() });
    // Without an end, another payment is in progress, perhaps of the same order.
    // An earlier payment of the same order may still bring money.
    else if (end) await this.note(no, { begunAt: order.begunAt });
    return end;
  }
}
