import { observable, runInAction, when } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { isStill, session } from '#/adapter/session';
import type { OrderDetail } from '#/api/records/order';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { pathInView } from '#/framework/frame';
import { restOrReconnect } from '#/framework/reconnect';
import { repeat } from '#/framework/repeat';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { isAppInView } from '#/platform/appReturn';
import { isAsking } from '#/platform/overlay';
import { getLang } from '#/store/orderConstants';
import {
  type NumberedOrder,
  numbered,
  type OpenOrder,
  openOrders,
} from '#/store/orders/openOrders';
import { lookAt, type UnpaidLook } from '#/store/orders/orderStanding';
import {
  cancelLeft,
  cancelOrder,
  checkOrder,
  type Present,
  stepAt,
  tellEnd,
} from '#/store/orders/settleOrders';
import { regionAbroad } from '#/store/payment/methods';
import { moneyPause } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { paymentTexts } from '#/texts/payment';
import { rest } from '#/utils/asyncUtil';
import { timeFormat } from '#/utils/timeUtils';
import { asMember } from '../login/asMember';
import { lookAgain } from './lookAgain';
import { type CheckoutBelow, payAbroad } from './payAbroad';
import { pageToPay } from './unpaidOrder';

const { shoppingBagStore: bags } = stores;

/** While the server hasn't said how an order stands, each pause is longer by these milliseconds. */
const pause = 5000;

/** Milliseconds for which a message about a payment can be read. */
const messagePause = 2500;

/** Most products that a question names. */
const named = 3;

/** Names the products, which tells one order from another. */
function productsIn({ orderInfo, storeOrderInfo }: OrderDetail) {
  const names = [
    ...(orderInfo?.set_items ?? []).map(({ set_name }) => set_name),
    ...(orderInfo?.items ?? []).map(({ name, sname }) => name || sname),
    ...(storeOrderInfo?.orderItemDOList ?? []).map(({ itemName }) => itemName),
  ];
  const known = [...new Set(names.flatMap((name) => name || []))];
  return `${listText(known.slice(0, named))}${known.length > named ? '…' : ''}`;
}

function payableUntil({ orderInfo, storeOrderInfo }: OrderDetail) {
  const seconds = Number((orderInfo ?? storeOrderInfo)?.cancelCountdown ?? 0);
  const time = timeFormat(Date.now() + seconds * 1000, 'HH:mm');
  return seconds ? LangStore.template(checkoutTexts.payUntil, { time }) : checkoutTexts.payWaits;
}

/** Names what is left to pay, because another order may cost more. */
function unpaidText({ left, currency }: UnpaidLook) {
  const sum = money(left ?? '', currency);
  return sum
    ? LangStore.template(checkoutTexts.leftToPay, { rest: sum })
    : checkoutTexts.leftUnpaid;
}

/** A checkout that asks about earlier orders. */
interface AskingCheckout extends CheckoutBelow {
  /** Whether it is in view, and nothing is being paid. */
  isFree: () => boolean;
  /** Pays there, if it is in view and asks for the same. Returns whether it does. */
  pay: (order: Present) => Promise<boolean>;
  /** Loads again what a cancelled order has held, if it is in view. Returns whether it is. */
  renewHeld: (order: OpenOrder) => boolean;
}

/** Numbers of the orders that customers have wanted to pay, in the sequence of their answers. */
const wanted: string[] = [];

/**
 * Tells customers of earlier orders, and lets them pay or cancel these. Phones show only one question at a
 * time, so the next order waits for the answer.
 */
export class EarlierOrders {
  private question: Promise<void> | undefined;
  /** Numbers of the orders of which the customer has read here what is left to pay. */
  readonly named = new Set<string>();

  constructor(private readonly checkout?: AskingCheckout) {}

  /** Follows an order until the customer has heard how it stands, wherever they are. */
  async follow(last: OpenOrder) {
    const { customerId } = session();
    const answers = wanted.length;
    let isTold = false;
    for (let time = 1; isStill(customerId); time += 1) {
      const now = await checkOrder(last);
      // The customer has gone to pay it, after a question that was asked elsewhere.
      if (now && wanted.slice(answers).includes(now.order.orderNo ?? '')) return;
      const isArriving = now?.look.is === 'unpaid' && stepAt('follow', now) === 'wait';
      if (isArriving && !isTold) tell(paymentTexts.arriving, 3000);
      isTold ||= isArriving;
      const wait = now && (await this.settle(now, isArriving ? moneyPause : time * pause));
      if (wait === undefined) return;
      await restOrReconnect(wait);
    }
  }

  /**
   * Nobody wants a question while paying, and a checkout asks by itself about what is in its way. Once
   * another question is answered, this order may stand otherwise.
   */
  private mayAsk = () =>
    !isAsking() && (pathInView() !== routes.settlement || !!this.checkout?.isFree());

  /** Returns the milliseconds until the next look: `usual`, or undefined if there is none. */
  private async settle(now: Present, usual: number): Promise<number | undefined> {
    const step = stepAt('follow', now);
    switch (step) {
      case 'leave':
        return undefined;
      case 'tell':
        await tellEnd(now);
        return undefined;
      case 'cancel': {
        const standing = await cancelOrder(now);
        if (standing === 'over') return undefined;
        return standing === 'paid' ? 0 : usual;
      }
      case 'ask':
        if (this.mayAsk()) return (await this.ask(now)) ? undefined : 0;
        await when(this.mayAsk);
        // The question would hide the message about a payment that has just succeeded.
        return messagePause;
      case 'wait':
        return usual;
      default:
        return step satisfies never;
    }
  }

  /**
   * Asks whether to pay or to cancel an unpaid order. Returns false if another question was open: once that
   * is answered, this order may stand otherwise. `isInTheWay`: a new order would replace it, so the question
   * names what is left to pay.
   */
  async ask(now: Present, isInTheWay = false) {
    if (this.question) {
      await this.question;
      return false;
    }
    this.question = this.offer(now, isInTheWay).finally(() => {
      this.question = undefined;
    });
    await this.question;
    return true;
  }

  private async offer({ order, look }: Present, isInTheWay: boolean) {
    const told = await openOrders.report('told', order);
    const made = told && numbered(told);
    if (look.is !== 'unpaid' || !made || made.payments !== order.payments) return;
    if (isInTheWay) this.named.add(made.orderNo);
    const payment = this.watchPayment(made);
    const isWanted = await askModal({
      title: productsIn(look.detail),
      content: isInTheWay ? unpaidText(look) : payableUntil(look.detail),
      confirmText: checkoutTexts.leftPay,
      cancelText: checkoutTexts.partGiveBack,
      isValid: () => !payment.hasArrived.get(),
    });
    payment.stop();
    if (isWanted) await asMember(stores.user, () => this.pay(made));
    else if (isWanted === false) await this.cancel(made);
    else if (payment.hasArrived.get()) void this.follow(made);
  }

  /** The money of an earlier payment may arrive while the question stands there, which then closes. */
  private watchPayment(order: OpenOrder) {
    const hasArrived = observable.box(false);
    const look = async () => {
      const now = await checkOrder(order);
      // The customer may have heard of it elsewhere, so that it isn't stored any more.
      const { is } = now?.look ?? (await lookAt(order));
      if (is === 'paid') runInAction(() => hasArrived.set(true));
      return is !== 'silent';
    };
    // The phone's own alert stays open.
    const isAwaited = () => isAppInView() && !hasArrived.get();
    return { hasArrived, stop: order.payments ? repeat(pause, isAwaited, look) : () => {} };
  }

  // The answers

  private async pay(order: NumberedOrder): Promise<void> {
    wanted.push(order.orderNo);
    const look = await lookAgain(order);
    if (!look) return;
    // Abroad, the page of an order lacks some ways to pay, and in Japan all of them.
    const region = regionAbroad(look.currency);
    if (region) {
      const left = await payAbroad(order, look, region, this.checkout);
      if (left) void rest(messagePause).then(() => this.follow(left));
      return;
    }
    if (await this.checkout?.pay({ order, look })) return;
    await openOrders.report('putOff', order);
    // The checkout in view would be about goods that the customer has decided on now.
    if (pathInView() === routes.settlement) Navigator.redirect(pageToPay(order));
    else Navigator.to(pageToPay(order));
  }

  async cancel(order: OpenOrder) {
    const { common_loading, common_network_error } = getLang();
    // If the server can't be reached now, the order is cancelled later.
    await openOrders.report('declined', order);
    const standing = await waiting(common_loading, cancelLeft(order));
    if (standing === 'paid') await openOrders.hear(order, standing);
    if (standing !== 'over')
      return tell(standing === 'paid' ? menuTexts.paidEarlier : common_network_error, 3000);
    tell(checkoutTexts.partGivenBack, 3000);
    if (this.checkout?.renewHeld(order)) return;
    // The menu has counted what the order was holding, and sets beyond the limit have lost their tick.
    bags.selectOrdered(order);
    bags.distrustBags();
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
  }
}
