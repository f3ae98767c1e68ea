import type { Amount, OrderDetail, OrderRecord } from '#/api/records/order';
import type { Texts } from '#/lang/texts';
import { orderTexts } from '#/texts/order';
import { minus, plus } from '#/utils/decimalMath';

interface Way {
  name: string;
  amount: number;
}

/** What was paid for the whole order. The server divides it between the drinks and the goods. */
export const wholePayment = ({ orderInfo, storeOrderInfo }: OrderDetail) =>
  plus(orderInfo?.payment ?? 0, storeOrderInfo?.payment ?? 0);

type Paid = Pick<OrderRecord, 'packagePayment'>;

/** What gift cards and the wallet leave of a payment. */
export const besideBalance = (payment: Amount | undefined, { packagePayment: paid }: Paid) =>
  minus(payment, plus(paid?.giftcard ?? 0, paid?.ipaynow ?? 0));

/** The ways by which a payment was made. Their amounts add up to it. */
export function waysPaid(payment: Amount, order: Paid, texts: Texts<'code'>): Way[] {
  const { giftcard = 0, ipaynow = 0 } = order.packagePayment ?? {};
  const ways: [name: string | undefined, amount: Amount][] = [
    [texts.order_vopp_card, giftcard],
    [texts.order_zolvea_wallet, ipaynow],
    [orderTexts.paidOnline, besideBalance(payment, order)],
  ];
  return ways
    .map(([name = '', amount]) => ({ name, amount: Number(amount) }))
    .filter(({ amount }) => amount > 0);
}

/**
 * The ways by which an amount goes back. If that is a part of an order which was paid in several
 * ways, only the server knows how it divides it, so these share a row.
 */
export function waysBack(amount: Amount, paid: Way[]): Way[] {
  const whole = paid.reduce((sum, way) => plus(sum, way.amount), 0);
  if (Number(amount) === whole) return paid;
  if (!Number(amount) || !paid.length) return [];
  return [{ name: paid.map(({ name }) => name).join(' / '), amount: Number(amount) }];
}
