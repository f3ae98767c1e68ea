import { when } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { isStill, session } from '#/adapter/session';
import type { OrderDetail } from '#/api/records/order';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { pathInView } from '#/framework/frame';
import { restOrReconnect } from '#/framework/reconnect';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { isAsking } from '#/platform/overlay';
import { type NumberedOrder, numbered, type OpenOrder, openOrders } from '#/store/openOrders';
import { getLang } from '#/store/orderConstants';
import { lookAt } from '#/store/orderStanding';
import { stores } from '#/store/registry';
import { cancelOrder, checkOrder, type Present, stepAt, tellEnd } from '#/store/settleOrders';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { paymentTexts } from '#/texts/payment';
import { timeFormat } from '#/utils/timeUtils';
import { pageToPay } from './unpaidOrder';

const { shoppingBagStore: bags } = stores;

/** While the server hasn't said how an order stands, each pause is longer by these milliseconds. */
const pause = 5000;
/** Milliseconds between two looks while money may be on its way. */
const moneyPause = 2000;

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

/** A checkout that asks about earlier orders. */
interface AskingCheckout {
  /** Whether it is in view, and nothing is being paid. */
  isFree: () => boolean;
  /** Pays there, if it is in view and asks for the same. Returns whether it does. */
  pay: (order: Present) => Promise<boolean>;
  /** Loads again what a cancelled order has held, if it is in view. Returns whether it is. */
  renewHeld: (order: OpenOrder) => boolean;
}

/**
 * Tells customers of earlier orders, and lets them pay or cancel these. Phones show only one question at a
 * time, so the next order waits for the answer.
 */
export class LeftOrders {
  private question: Promise<void> | undefined;

  constructor(private readonly checkout?: AskingCheckout) {}

  /** Follows an order until the customer has heard how it stands, wherever they are. */
  async follow(last: OpenOrder) {
    const { customerId } = session();
    let isTold = false;
    for (let time = 1; isStill(customerId); time += 1) {
      const now = await checkOrder(last);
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
        const found = await cancelOrder(now);
        if (found === 'over') return undefined;
        return found === 'paid' ? 0 : usual;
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
   * is answered, this order may stand otherwise.
   */
  async ask(now: Present, content?: string) {
    if (this.question) {
      await this.question;
      return false;
    }
    this.question = this.offer(now, content).finally(() => {
      this.question = undefined;
    });
    await this.question;
    return true;
  }

  private async offer({ order, look }: Present, content?: string) {
    const told = await openOrders.report('told', order);
    const made = told && numbered(told);
    if (look.is !== 'unpaid' || !made || made.payments !== order.payments) return;
    const isWanted = await askModal({
      title: productsIn(look.detail),
      content: content ?? payableUntil(look.detail),
      confirmText: checkoutTexts.leftPay,
      cancelText: checkoutTexts.partGiveBack,
    });
    if (isWanted) await this.pay(made);
    else if (isWanted === false) await this.cancel(made);
  }

  // The answers. The question may have stood there for long, so both look again.

  private async pay(order: NumberedOrder) {
    const { common_loading, common_network_error, take_pay_tips_1160 } = getLang();
    const look = await waiting(common_loading, lookAt(order));
    if (look.is === 'paid' || look.is === 'over') {
      tell(look.is === 'paid' ? menuTexts.paidEarlier : take_pay_tips_1160, 3000);
      return openOrders.hear(order, look.is);
    }
    if (look.is !== 'unpaid') return tell(common_network_error, 3000);
    if (await this.checkout?.pay({ order, look })) return;
    const { spell_unique_id: group } = look.detail.orderInfo ?? {};
    if (!look.isPayableInList && group) {
      // While there is this order, the room of the group leads to it, and not to the checkout.
      if ((await cancelOrder({ order, look })) !== 'over') return tell(common_network_error, 3000);
      return this.open(url(routes.partyOrder, { no: group }));
    }
    if (!look.isPayableInList && order.visit) return this.returnToCheckout(order, order.visit);
    await openOrders.report('putOff', order);
    this.open(pageToPay(order));
  }

  /** The checkout in view would be about goods that the customer has decided on now. */
  private open(page: string) {
    if (pathInView() === routes.settlement) Navigator.redirect(page);
    else Navigator.to(page);
  }

  /** Opens the checkout as the customer has left it. There, the next tap on "pay" pays the order. */
  private async returnToCheckout(
    order: OpenOrder,
    { place, choices }: NonNullable<OpenOrder['visit']>,
  ) {
    await bags.restored;
    bags.enter(place);
    bags.setShoppingBagSelectedItemUniqueIds([]);
    bags.selectOrdered(order);
    await openOrders.report('resumed', order);
    GetRoutePassParamSingleton().checkoutChoices = choices;
    this.open(url(routes.settlement, { isAppoint: bags.isAppointmentStatus ? 1 : 0 }));
  }

  async cancel(order: OpenOrder) {
    const { common_loading, common_network_error } = getLang();
    // If the server can't be reached now, the order is cancelled later.
    await openOrders.report('declined', order);
    const cancelling = checkOrder(order).then((now) => (now ? cancelOrder(now) : 'over'));
    const found = await waiting(common_loading, cancelling);
    if (found === 'paid') await openOrders.hear(order, found);
    if (found !== 'over')
      return tell(found === 'paid' ? menuTexts.paidEarlier : common_network_error, 3000);
    tell(checkoutTexts.partGivenBack, 3000);
    if (this.checkout?.renewHeld(order)) return;
    // The menu has counted what the order was holding, and sets beyond the limit have lost their tick.
    bags.selectOrdered(order);
    bags.distrustBags();
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
  }
}
