/*
 * Takes card payments through two services, called acquirer and gateway, and through a third way
 * for cards in Macau. Each one starts a payment in `world.payments` and gives the app its
 * reference, under which the payment is completed later. A charge either pays an order or saves a
 * card. Saved cards belong to a customer, a service and a currency, and the routes here list and
 * remove them.
 */
import type {
  deleteCreditCard,
  deleteFirstDataCard,
  fetchCreditCards,
  fetchFirstDataPaySign,
  fetchWireCardSign,
  getFirstDataCardList,
} from '#/api/payment';
import type { AllPaySign } from '#/api/records/card';
import type { getOrderUserInfo } from '#/api/user';
import { twoDigits } from '#/utils/timeUtils';
import { type Answers, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import type { CardService } from '../world/cards';
import type { Bill } from '../world/payments';

const service = '/api/service-order';
const acquirer = `${service}/payment/creditcard`;
const gateway = `${service}/vip/creditcard/firstdata`;

const refusals = {
  order: words(
    '订单无法支付，请刷新订单',
    '訂單無法付款，請重新整理訂單',
    'This order can’t be paid any more',
    'この注文はお支払いできません',
  ),
  amount: words(
    '订单金额有变化，请重新支付',
    '訂單金額有變，請重新付款',
    'The amount of the order has changed. Please pay again',
    '注文の金額が変わりました。もう一度お支払いください',
  ),
  card: words(
    '银行卡不存在，请换一张',
    '找不到此卡，請使用另一張',
    'This card is gone. Please use another one',
    'このカードは見つかりません。別のカードをお使いください',
  ),
};

/** Currency numbers of the shops' records. */
const currencies: Record<string, number> = { CNY: 1, HKD: 2, SGD: 4 };

/**
 * Turns a missing bill into a refusal, so callers can rely on getting one. The customer is part of
 * the lookup.
 */
function billOf({ world, customer }: MemberCall, order: unknown): Bill {
  const bill = world.payments.billOf(String(order), customer);
  if (!bill) throw new Refusal(1160, refusals.order);
  return bill;
}

/** Charges the rest of an order, or one unit of the currency to save the card. */
function startCharge(call: MemberCall, by: CardService, order?: unknown) {
  const { world, customer, body } = call;
  const { requestedAmount, requestedAmountCurrency: code, saveCardInfoFlag } = body;
  // A charge that only saves a card has no order, so it gets a random number of its own. A
  // currency that isn't in the table becomes 0.
  const saving = { orderNo: crypto.randomUUID(), amount: 1, currency: currencies[code] ?? 0 };
  const bill = order === undefined ? saving : billOf(call, order);
  // Both sides are converted, so "12.50" matches 12.5. The check also covers saving a card, where
  // the app has to send 1. A missing amount becomes NaN, which equals nothing, and is refused.
  if (Number(requestedAmount) !== Number(bill.amount)) throw new Refusal(2827, refusals.amount);
  // The card number isn't known yet at this point. The card is added only when `start` calls back
  // with it, and only if the customer asked for that.
  return world.payments.start(bill, (cardNumber) => {
    if (saveCardInfoFlag) world.cards.add(customer, by, code, cardNumber);
  });
}

/** "YYYY:MM:DD-HH:mm:ss" in UTC. */
const gatewayTime = (now: Date) =>
  `${now.getUTCFullYear()}:${twoDigits(now.getUTCMonth() + 1)}:${twoDigits(now.getUTCDate())}-${now
    .toISOString()
    .slice(11, 19)}`;

/**
 * Gives 32 random hex digits: a UUID has 36 characters, and four of them are hyphens.
 */
const seal = () => crypto.randomUUID().replaceAll('-', '');

export default function paymentRoutes(routes: Routes) {
  routes.post<typeof fetchWireCardSign>(`${acquirer}/signature`, (call) => {
    const { world, customer, body } = call;
    const cards = world.cards.of(customer, 'acquirer', body.requestedAmountCurrency);
    // Any other transaction type counts as saving a card. The order id is then ignored, and no
    // saved card is needed.
    const isPurchase = body.transactionType === 'purchase';
    // A purchase has to use one of the customer's own cards for this service and currency; a card
    // saved for HKD isn't found for a payment in another currency. This comes before the charge,
    // so a refusal leaves no payment behind.
    if (isPurchase && !cards.some(({ tokenId }) => tokenId === body.tokenId))
      throw new Refusal(1163, refusals.card);
    const { reference } = startCharge(call, 'acquirer', isPurchase ? body.orderId : undefined);
    return { signature: seal(), requestId: reference };
  });

  routes.post<typeof fetchFirstDataPaySign>(`${gateway}/signature`, (call) => {
    const { world, customer, body, origin } = call;
    // The type has to be the number 1. Anything else, even "1" as text, leaves `order` undefined
    // and charges one unit to save the card.
    const order = body.transactionType === 1 ? body.orderNo : undefined;
    const { reference } = startCharge(call, 'gateway', order);
    // The reference appears twice: as the request id and in the address that reports the payment
    // as done. The time is written in UTC and has to agree with `timezone`.
    return {
      timezone: 'UTC',
      transactionDateTime: gatewayTime(new Date(world.clock.now())),
      hashAlgorithm: 'SHA256',
      hash: seal(),
      merchantAccountId: 'local',
      requestedAmount: body.requestedAmount,
      currency: body.requestedAmountCurrency,
      transactionNotificationURL: `${origin}/connect/payments/${reference}/paid`,
      userId: customer.record.id,
      requestId: reference,
    };
  });

  /** The payment calls identify the customer by this id. */
  routes.get<typeof getOrderUserInfo>('/api/service-portal/vip/user/info', ({ customer }) => ({
    id: customer.record.id,
  }));

  /** For cards in Macau: a number for the SDK, or the address of the gateway's page. */
  routes.get<Answers<Response>>(`${service}/vip/order/payment`, (call) => {
    const { query, world, origin } = call;
    // No callback is passed, so this way never saves a card. The amount comes from the bill alone,
    // as the request names none to compare.
    const { reference } = world.payments.start(billOf(call, query.no));
    const result: AllPaySign =
      query.tradeFrom === 'H5'
        ? { reqUrl: `${origin}/connect/all-pay?tn=${reference}` }
        : { tn: reference };
    // The payload is sent under `result`, so the whole response is written out here.
    return Response.json({ code: 0, msg: 'success', result });
  });

  // The id in the path has to be the caller's own. Any other id gives an empty list, not a
  // refusal.
  routes.get<typeof fetchCreditCards>(
    `${acquirer}/card/:userId/:currency`,
    ({ world, customer, params: { userId, currency = '' } }) =>
      userId === String(customer.record.id) ? world.cards.of(customer, 'acquirer', currency) : [],
  );
  routes.get<typeof getFirstDataCardList>(
    `${gateway}/card/:currency`,
    ({ world, customer, params: { currency = '' } }) =>
      world.cards.of(customer, 'gateway', currency),
  );

  // Shared by both delete routes below. The card is looked up by customer and id, without the
  // service, and a card that isn't found is refused.
  const remove = ({ world, customer, params }: MemberCall) => {
    if (!world.cards.remove(customer, params.cardId)) throw new Refusal(1163, refusals.card);
    return null;
  };
  routes.delete<typeof deleteCreditCard>(`${acquirer}/card/:cardId`, remove);
  routes.delete<typeof deleteFirstDataCard>(`${gateway}/card/:cardId`, remove);

  // SGD cards go to the gateway and all others to the acquirer. A card has to be stored under the
  // service whose list the app will ask for.
  routes.control('/cards', ({ world, body: { phone, zone, currency } }) => {
    const customer = world.customers.named({ phone, zone });
    return world.cards.add(customer, currency === 'SGD' ? 'gateway' : 'acquirer', currency);
  });
}
