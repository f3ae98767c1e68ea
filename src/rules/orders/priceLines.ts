import { type AmountForm, type Currency, money } from '#/adapter/money';
import type {
  MallOrderItem,
  OrderActivity,
  OrderItem,
  OrderRecord,
  TeaOrderState,
} from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { orderTexts } from '#/texts/order';
import { minus, plus } from '#/utils/decimalMath';
import { besideBalance } from './waysPaid';

export interface PriceLine {
  name: string;
  /** Formatted amount, or a text in its place. */
  price: string;
}

/** Whether an activity moves the order up in the queue. It has no amount. */
export const isPriority = ({ type_num }: OrderActivity) => type_num === 4;

export function lineWriter(currency: Currency, form: AmountForm) {
  const line = (name: string | undefined, amount: unknown, sign = ''): PriceLine => ({
    name: name ?? '',
    price: money(`${sign}${amount}`, currency, form),
  });
  return {
    line,
    lineIfAny: (name: string | undefined, amount: unknown, sign?: string) =>
      Number(amount) > 0 ? [line(name, amount, sign)] : [],
    activityLine: (activity: OrderActivity, priorityText = ''): PriceLine =>
      isPriority(activity)
        ? { name: activity.coupon_name, price: priorityText }
        : line(activity.coupon_name, activity.discount_fee ?? 0, '-'),
  };
}

/** Adds up reductions by the name of the offer, in order of appearance. */
export function sumOffers(reductions: { name?: string; off: number }[]) {
  const offers = new Map<string, number>();
  for (const { name, off } of reductions) {
    if (name && off) offers.set(name, plus(offers.get(name), off));
  }
  return offers;
}

export const currencyOf = ({ shop, currency_type }: OrderRecord) => shop?.currency ?? currency_type;

/** Reduction of a product. The server sends the reduction itself if there is no higher price. */
function reductionOf({ price, discount_price }: OrderItem) {
  const reduced = Number(discount_price);
  return Number(price) > reduced ? minus(price, reduced) : reduced;
}

const offersOf = ({ items, set_items }: OrderRecord) =>
  sumOffers(
    [...items, ...set_items.flatMap((set) => set.items)]
      .filter(({ discount_price }) => Number(discount_price))
      .map((item) => ({ name: item.activity_name, off: reductionOf(item) })),
  );

export function priceLines(
  order: OrderRecord,
  texts: Texts<'code'>,
  form: AmountForm = 'short',
): PriceLine[] {
  const { total_fee, delivery_fee, box_fee, coupon_fee, is_takeaway, activity } = order;
  const { line, lineIfAny, activityLine } = lineWriter(currencyOf(order), form);
  return [
    line(texts.order_goods_total, total_fee),
    ...(is_takeaway ? lineIfAny(texts.sett_delivery_fee, delivery_fee) : []),
    ...lineIfAny(texts.take_box_fee, box_fee),
    ...activity.map((entry) => activityLine(entry, texts.take_h_tag_priority)),
    ...lineIfAny(texts.coupon_voucher, coupon_fee, '-'),
    // The server's own amounts have two decimals, too.
    ...[...offersOf(order)].map(([name, off]) => line(name, off.toFixed(2), '-')),
  ];
}

/** Price of one piece of department-store goods, and the reduced price if there is one. */
export const goodsPrices = ({ payFee, originalPrice = payFee }: MallOrderItem) =>
  Number(payFee) === Number(originalPrice)
    ? { price: payFee }
    : { price: originalPrice, discountPrice: payFee };

/** Whether the whole payment has been returned. */
export const isPaidBack = ({ order_refund_status }: TeaOrderState) =>
  order_refund_status === 'FULL_REFUND';

/**
 * Amount paid from gift cards and the wallet; undefined for orders paid otherwise. If there are
 * goods in the order, nobody knows which part of it has paid the drinks.
 */
export function balanceLine(order: OrderRecord, texts: Texts<'code'>) {
  const { trade_type, packagePayment, orderType } = order;
  if (trade_type !== 'CENTER' || !packagePayment || orderType === 'both') return undefined;
  const { giftcard = 0, ipaynow = 0 } = packagePayment;
  const sum = plus(giftcard, ipaynow);
  if (sum < 0) return undefined;
  const hasGift = Number(giftcard) > 0;
  const payers = [
    Number(ipaynow) > 0 && texts.order_zolvea_wallet,
    hasGift && texts.order_vopp_card,
  ].filter(Boolean);
  const title = payers.join('+') || texts.take_del_banlace;
  const isBack = isPaidBack(order);
  return {
    title: isBack ? LangStore.template(orderTexts.balanceBack, { payers: title }) : title,
    price: money(isBack ? sum : -sum, currencyOf(order), 'cents'),
    hasGift,
  };
}

/** What was paid through a channel after the balance had paid its share. */
export function onlineLine(order: OrderRecord): PriceLine | undefined {
  const { order_status: status, payment } = order;
  const isBack = isPaidBack(order);
  // Whether a cancelled order had been paid is only known from its refund.
  const isPaid = isBack || (status !== 'WAIT_BUYER_PAY' && status !== 'CANCELED');
  const amount = besideBalance(payment, order);
  if (!isPaid || amount <= 0) return undefined;
  return {
    name: isBack ? orderTexts.onlineBack : orderTexts.paidOnline,
    price: money(amount, currencyOf(order), 'cents'),
  };
}

/** Amount still to be paid through a channel after the balance has paid its share. */
export const leftToPay = (order: OrderRecord) =>
  order.order_status === 'WAIT_BUYER_PAY' && order.packagePayment
    ? besideBalance(order.payment, order)
    : 0;

export const countOf = (parts: { quantity: number }[]) =>
  parts.reduce((sum, { quantity }) => sum + quantity, 0);

/** Number of items in the order. All combo meals of one kind count as one. */
export const pieceCount = ({ items, set_items }: OrderRecord) => countOf(items) + set_items.length;

/** Number of items in the order, counting every combo meal. */
export const drinkCount = ({ items, set_items }: OrderRecord) => countOf([...items, ...set_items]);
