import type { PrepayEntry } from '#/api/records/payment';
import { Refusal } from '../../routes';
import { words } from '../../wording';
import type { Customer } from '../customers';
import { minute } from '../orders/timeline';
import type { Subjects, World } from '../world';
import type { Card } from './cards';
import { articleOf, type Denomination, type Design, designNamed } from './catalogue';

export interface CardPurchase {
  no: string;
  customer: Customer;
  design: Design;
  /** Undefined if the card was won in a flash sale. */
  denomination?: Denomination;
  /** In fen. */
  price: number;
  amount: number;
  createdAt: number;
  paidAt?: number;
  closedAt?: number;
  /** The card, once it has been paid. */
  card?: Card;
  refund?: 'asked' | 'done';
}

/** A purchase that has been paid. */
export type SoldCard = CardPurchase & Required<Pick<CardPurchase, 'card' | 'paidAt'>>;

const isSold = (purchase: CardPurchase): purchase is SoldCard => !!purchase.card;

const patience = 15 * minute;
const yuan = 1;

const refusals = {
  changed: words(
    '礼品卡价格有变化，请重新选择',
    '禮品卡價格有變，請重新選擇',
    'The price of this card has changed. Please choose again',
    'このカードの価格が変わりました。もう一度お選びください',
  ),
  soldOut: words(
    '这款礼品卡已售罄，换一款吧',
    '此款禮品卡已售罄，換一款吧',
    'This card is sold out. How about another one?',
    'このカードは売り切れました。ほかのカードをお選びください',
  ),
  notSold: words(
    '您的账户暂时不能购买礼品卡',
    '您的帳戶暫時不能購買禮品卡',
    'You can’t buy gift cards right now',
    '現在ギフトカードをご購入いただけません',
  ),
  over: words(
    '订单已超时，请重新购买',
    '訂單已逾時，請重新購買',
    'This order is over. Please buy the card again',
    'ご注文の有効期限が切れました。もう一度ご購入ください',
  ),
};

class GiftCardSales {
  private all: CardPurchase[] = [];

  constructor(private world: World) {
    world.payments.onPaid((no) => this.receive(no));
  }

  private now = () => this.world.clock.now();

  private isOpen = ({ paidAt, closedAt }: CardPurchase) => !paidAt && !closedAt;

  leftOf = (wanted: Denomination) =>
    wanted.stock -
    this.all.filter(({ denomination, closedAt }) => denomination === wanted && !closedAt).length;

  order(customer: Customer, { skuId, price }: { skuId: unknown; price: unknown }): CardPurchase {
    const { design, denomination } = articleOf(skuId) ?? {};
    if (!design || denomination?.price !== Math.round(Number(price) * 100)) {
      throw new Refusal(2003, refusals.changed);
    }
    if (!customer.features.includes('1003')) throw new Refusal(2004, refusals.notSold);
    if (this.leftOf(denomination) <= 0) throw new Refusal(2005, refusals.soldOut);
    const { amount } = denomination;
    const purchase: CardPurchase = {
      no: this.nextNo(),
      customer,
      design,
      denomination,
      price: denomination.price,
      amount,
      createdAt: this.now(),
    };
    this.all.push(purchase);
    return purchase;
  }

  private nextNo = () => `G${this.world.clock.today()}${900_001 + this.all.length}`;

  private close(purchase: CardPurchase) {
    purchase.closedAt = this.now();
    this.world.payments.close(purchase.no);
  }

  /** Closes purchases that weren't paid in time. */
  catchUp() {
    for (const purchase of this.all) {
      if (this.isOpen(purchase) && this.now() >= purchase.createdAt + patience)
        this.close(purchase);
    }
  }

  find = (customer: Customer, no: string) =>
    this.all.find((one) => one.customer === customer && one.no === no);

  /** Starts a payment in the app; undefined if the number isn't that of a gift card purchase. */
  prepay(customer: Customer, no: string, tradeType?: string): PrepayEntry[] | undefined {
    const purchase = this.find(customer, no);
    if (!purchase) return undefined;
    if (purchase.paidAt) return [{ payType: 'APP', amount: 0, zeroPay: true }];
    if (purchase.closedAt) throw new Refusal(1160, refusals.over);
    const { payments } = this.world;
    // Payments that were started earlier can no longer be completed.
    payments.close(no);
    const payType = tradeType === 'ALIPAY' ? 'ALIPAY' : 'APP';
    return [payments.open({ orderNo: no, amount: purchase.price / 100, currency: yuan, payType })];
  }

  private receive(no: string) {
    const purchase = this.all.find((one) => one.no === no);
    if (purchase && this.isOpen(purchase)) this.deliver(purchase);
  }

  private deliver(purchase: CardPurchase) {
    const { customer, design, amount } = purchase;
    purchase.paidAt = this.now();
    purchase.card = this.world.giftCards.add(customer, design, amount);
  }

  /** Adds a purchase that was paid elsewhere and keeps its number. */
  record(sold: Pick<CardPurchase, 'no' | 'customer' | 'design' | 'price' | 'amount'>) {
    const purchase: CardPurchase = { ...sold, createdAt: this.now() };
    this.all.push(purchase);
    this.deliver(purchase);
    return purchase;
  }

  /** Gives a card away without a payment, for control routes. */
  give(customer: Customer, picture = 'classic', amount = 10_000) {
    const design = designNamed(picture);
    return this.record({ no: this.nextNo(), customer, design, price: 0, amount });
  }

  /** Newest first. */
  boughtBy = (customer: Customer) =>
    this.all
      .filter(isSold)
      .filter((one) => one.customer === customer)
      .toReversed();

  everyones = (): readonly CardPurchase[] => this.all;

  /** Refunds an unused card, even if a friend has received it. Customer service does this. */
  refund(purchase: CardPurchase, isDone: boolean) {
    const { card, no, price, refund } = purchase;
    if (!card || refund === 'done') return;
    if (!refund) this.world.giftCards.cancel(card);
    purchase.refund = isDone ? 'done' : 'asked';
    if (isDone) this.world.payments.giveBack(no, price / 100);
  }
}

declare module '../world' {
  interface World {
    giftCardSales: GiftCardSales;
  }
}

export default { giftCardSales: (world) => new GiftCardSales(world) } satisfies Subjects;
