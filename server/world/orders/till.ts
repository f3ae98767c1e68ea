import type { TradeType } from '#/api/payment';
import type { PrepayEntry } from '#/api/records/payment';
import type { PaymentMethod } from '#/platform/paymentTypes';
import { Refusal } from '../../routes';
import { words } from '../../wording';
import type { Customer } from '../customers';
import type { Region } from '../menu/prices';
import { regions } from '../shops/places';
import type { World } from '../world';
import { cents } from './lines';
import type { Order } from './order';

interface PrepayBody {
  order_no: string;
  trade_type?: TradeType;
  selectWallet?: boolean;
  paymentSchema?: string;
}

const timeOver = words(
  '订单已取消，请重新下单',
  '訂單已取消，請重新下單',
  'This order was cancelled. Please order again',
  'この注文は取り消されました。もう一度ご注文ください',
);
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

const abroad: TradeType[] = ['IPAY_APP_WECHAT', 'IPAY_APP_ALIPAY', 'IPAY'];
/** Ways to pay in each region. "CENTER" is the customer's balance. */
const tradeTypes: Record<Region, TradeType[]> = {
  CN: ['APP', 'ALIPAY', 'CENTER'],
  HK: abroad,
  MO: abroad,
  SG: abroad,
  JP: ['ELEPAY'],
};

/** Orders without drinks can be paid in any way. */
const isTaken = ({ tea, region }: Order, tradeType: TradeType) =>
  !tea || tradeTypes[region].includes(tradeType);

const nothingLeft: PrepayEntry[] = [{ payType: 'APP', amount: 0, zeroPay: true }];

/** Details of a purchase, for points and gift cards. */
export const spentOn = ({ no, tea, payment }: Order) => ({
  orderNo: no,
  payment,
  shopId: tea?.form.shop_id,
});

type Shares = Pick<Order, 'channel' | 'cash' | 'gift'>;
const sumOfAll = ({ channel, cash, gift }: Shares) => channel + cash + gift;

/** Takes payments for orders from gift cards, from the wallet, and through channels. */
export class Till {
  /** Amounts that were refunded. */
  private returned = new WeakMap<Order, Shares>();

  constructor(private world: World) {
    world.payments.onPaid((no, amount) => this.receive(no, cents(amount)));
    world.payments.keepsBills((name, customer) => {
      const order = world.orders.byName(name);
      if (order?.customer !== customer || !world.orders.isUnpaid(order)) return undefined;
      // A bank card pays all that is left, so the wallet no longer has to pay a share.
      order.cashTrade = undefined;
      return this.due(order);
    });
  }

  private rest = ({ payment, gift, cash, channel }: Order) => payment - gift - cash - channel;

  private due = (order: Order) => ({
    orderNo: order.no,
    amount: this.rest(order) / 100,
    currency: regions[order.region].currency,
  });

  private find(customer: Customer, no: string) {
    const order = this.world.orders.find(customer, no);
    if (order.canceledAt) throw new Refusal(1160, timeOver);
    return order;
  }

  /** Starts the payment. Returns what the app needs for it, one entry for each share. */
  prepay(customer: Customer, body: PrepayBody): PrepayEntry[] {
    const order = this.find(customer, body.order_no);
    if (order.paidAt) return nothingLeft;
    const tradeType = body.selectWallet ? 'CENTER' : (body.trade_type ?? 'APP');
    if (!isTaken(order, tradeType)) throw new Refusal(4003, wrongWay);
    order.tradeType = tradeType;
    order.paymentSchema = body.paymentSchema || order.paymentSchema;
    order.cashTrade = undefined;
    if (tradeType === 'CENTER') {
      const { wallets } = this.world;
      order.gift += wallets.takeGift(order.customer, this.rest(order), spentOn(order));
    }
    const gift: PrepayEntry[] = order.gift ? [{ payType: 'GIFT', amount: order.gift / 100 }] : [];
    if (this.rest(order) > 0) return [...gift, ...this.channels(order)];
    this.world.orders.settle(order);
    return gift.length ? gift : nothingLeft;
  }

  /** Pays an order that was left unpaid. If the balance was chosen, the wallet now pays, too. */
  prepayAgain(customer: Customer, no: string): PrepayEntry[] {
    const order = this.find(customer, no);
    // Coupons can make an order free.
    if (!order.paidAt && !this.rest(order)) this.world.orders.settle(order);
    if (order.paidAt) return nothingLeft;
    order.tradeType ??= tradeTypes[order.region][0];
    const cash = Math.min(this.world.wallets.spendable(customer), this.rest(order));
    if (order.tradeType !== 'CENTER' || !cash) {
      order.cashTrade = undefined;
      return this.channels(order);
    }
    // Keeps the number if the amount is the same: another window may be asking for the password.
    if (order.cashTrade?.amount !== cash) {
      order.cashTrade = { no: crypto.randomUUID(), amount: cash };
    }
    const wallet: PrepayEntry = {
      payType: 'ZOLVEA',
      amount: cash / 100,
      centerPaymentTradeNo: order.cashTrade.no,
      marnivexOrderNo: order.no,
    };
    return [wallet, ...this.channels(order)];
  }

  /** Opens payments for what is left. Those that were opened earlier can no longer be completed. */
  private channels(order: Order): PrepayEntry[] {
    const { payments } = this.world;
    payments.close(order.no);
    const rest = this.rest(order) - (order.cashTrade?.amount ?? 0);
    if (!rest) return [];
    const bill = { ...this.due(order), amount: rest / 100 };
    const app = () => payments.open({ ...bill, payType: 'APP' });
    const alipay = () => payments.open({ ...bill, payType: 'ALIPAY' });
    const iPay = (schema: PaymentMethod) => payments.open({ ...bill, payType: 'IPAY', schema });
    const { tradeType = 'APP' } = order;
    switch (tradeType) {
      case 'APP':
      case 'WECHAT':
        return [app()];
      case 'ALIPAY':
        return [alipay()];
      case 'CENTER':
        return [app(), alipay()];
      case 'ELEPAY':
        return [payments.open({ ...bill, payType: 'ELEPAY', schema: order.paymentSchema })];
      case 'IPAY':
      case 'IPAY_APP_WECHAT':
        return [iPay('wechatpay')];
      case 'IPAY_APP_ALIPAY':
        return [iPay('alipay')];
    }
  }

  /** Pays the wallet's share. */
  confirm(customer: Customer, tradeNo: string, password: string) {
    const order = this.world.orders.of(customer).find(({ cashTrade }) => cashTrade?.no === tradeNo);
    if (!order?.cashTrade || !this.world.orders.isUnpaid(order))
      throw new Refusal(500010, tradeOver);
    const { amount } = order.cashTrade;
    this.world.wallets.takeCash(customer, amount, password);
    order.cash += amount;
    order.cashTrade = undefined;
    if (!this.rest(order)) this.world.orders.settle(order);
  }

  /** Records what was paid through a channel. */
  private receive(no: string, amount: number) {
    const order = this.world.orders.byName(no);
    if (!order || !this.world.orders.isUnpaid(order)) return;
    order.channel += amount;
    if (!this.rest(order)) this.world.orders.settle(order);
  }

  /** Amount that channels have taken and not refunded. */
  keptOf = (order: Order) => order.channel - (this.returned.get(order)?.channel ?? 0);

  /** Refunds money the way it was paid, and never more than was paid. */
  payBack(order: Order, amount = order.payment) {
    const returned = this.returned.get(order) ?? { channel: 0, cash: 0, gift: 0 };
    this.returned.set(order, returned);
    const before = sumOfAll(returned);
    let rest = amount;
    const share = (source: keyof Shares) => {
      const part = Math.min(rest, order[source] - returned[source]);
      returned[source] += part;
      rest -= part;
      return part;
    };
    this.world.payments.giveBack(order.no, share('channel') / 100);
    const shares = { cash: share('cash'), gift: share('gift') };
    this.world.wallets.giveBack(order.customer, shares, spentOn(order));
    const back = { ...spentOn(order), payment: amount - rest };
    this.world.levels.takeBack(order.customer, back, { before, whole: order.payment });
  }
}
