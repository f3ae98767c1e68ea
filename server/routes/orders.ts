/*
 * Serves an order's whole life over HTTP: submitting, paying, listing, tracking, cancelling,
 * pick-up and feedback. A handler finds the customer's order by number or id, lets `world.orders`
 * or its till act on it, and shapes the answer with the record helpers. An order can have a tea
 * part, a mall part or both, and many answers depend on which are present. States are worked out
 * from the world's clock at the time of the call. The control routes at the end change the same
 * world, so their effects show up in the next ordinary calls.
 */
import type { getOrderCount } from '#/api/checkout';
import type {
  checkChristmasReminder,
  checkOrderUp,
  fetchCurrentOrder,
  fetchMallHistoryOrder,
  fetchOrderRemainingTime,
  fetchZolveaHistoryOrder,
  getDeliveryLocation,
  getFeedbackTemplate,
  getOrderDetail,
  getOrderStatus,
  mallConfirmReceipt,
  openCupboard,
  orderCheckDone,
  orderLogistics,
  orderSurvey,
  postCancelOrder,
  postCreateOrder,
  postDelOrder,
  postOrderReminder,
} from '#/api/order';
import type {
  getIsOrderPay,
  orderTradeQuery,
  postAgainOrderPayment,
  postOrderpayment,
  postTradeConfirm,
} from '#/api/payment';
import type { checkRisk } from '#/api/refund';
import type { getUserGiftCardAndWalletInfo } from '#/api/user';
import { pageOf } from '../paging';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { pictureOf } from '../world/giftCards/records';
import { readerAt } from '../world/menu/reader';
import { isInLocker } from '../world/orders/counter';
import type { Order } from '../world/orders/order';
import { dailyOrders } from '../world/orders/past';
import { estimateFor } from '../world/orders/queue';
import {
  isOver,
  mallRecord,
  orderRecord,
  refundFields,
  teaRecord,
  teaState,
} from '../world/orders/records';
import { refusals } from '../world/orders/refusals';
import { ride, waitFor } from '../world/orders/tracking';
import { track } from '../world/parcels';
import { yuan } from '../world/sums';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;

/** `accountState` of a wallet that was never opened. */
const notOpened = 2;

const notPaid = words('订单未支付', '訂單未付款', 'Not paid yet', 'まだお支払いがありません');
const noCupboard = words(
  '该订单不在取餐柜中',
  '該訂單不在取餐櫃中',
  'This order is not in a locker',
  'このご注文はロッカーにありません',
);
const howWasIt = words(
  '这次的体验满意吗？',
  '這次的體驗滿意嗎？',
  'How was your order?',
  '今回のご注文はいかがでしたか？',
);
const good = words('满意', '滿意', 'Good', '満足');
const bad = words('不满意', '不滿意', 'Not good', '不満');

/**
 * The app names the order in different places, and the first field that is present wins:
 * `orderNo`, then `no` in the query, then `no` in the body. Because of `??`, an empty text counts
 * as present and isn't skipped.
 */
const named = ({ world, customer, query, body }: MemberCall) =>
  world.orders.find(customer, query.orderNo ?? query.no ?? body.no);

/**
 * Reads the id from the query only. Handlers that get it in the body call
 * `world.orders.identified` themselves.
 */
const identified = ({ world, customer, query }: MemberCall) =>
  world.orders.identified(customer, query.orderId);

/**
 * Accepts both spellings of the paging fields, `pageNo` with `pageSize` and `page` with `size`.
 * Orders are cut to one page first and turned into records afterwards, so a long history doesn't
 * cost a record for each order.
 */
function page(call: MemberCall, orders: Order[]) {
  const { query } = call;
  const number = query.pageNo ?? query.page;
  const { records, ...place } = pageOf(orders, number, query.pageSize ?? query.size);
  return { ...place, records: records.map((found) => orderRecord(found, call)) };
}

/**
 * Splits the customer's orders by the clock: at any moment an order is either current or over. It
 * changes lists as time passes, without anything being written.
 */
const listed = ({ world, customer }: MemberCall, over: boolean) =>
  world.orders.of(customer).filter((found) => isOver(found, world.clock.now()) === over);

/** Confirms a payment for which a shop has scanned the customer's payment code. */
function confirmAtTill({ world, customer, body }: MemberCall) {
  world.payCodes.confirm(customer, String(body.payAuthCode), String(body.password));
  return null;
}

function payment(routes: Routes) {
  routes.post<typeof postCreateOrder>(`${mart}/combine/submit`, (call) => {
    // Both halves go into one `submit`, so a mixed basket comes back under a single id and number.
    const { apiOrderSubmitForm: zolveaOrder, departOrderSubmitForm: shoppingMallOrder } = call.body;
    const { id, no } = call.world.orders.submit(call, { zolveaOrder, shoppingMallOrder });
    return { order_id: id, order_no: no };
  });

  // Four kinds of purchase share this address. Each is asked in turn, and `null` or `undefined`
  // passes the number on to the next. The till stands last because it takes whatever the others
  // didn't answer; a new kind of purchase has to be added before it.
  routes.post<typeof postOrderpayment>(
    `${service}/combination/prepay`,
    ({ world, customer, body }) =>
      world.recharges.prepay(customer, body.order_no) ??
      world.memberCards.prepay(customer, body.order_no, body.trade_type) ??
      world.giftCardSales.prepay(customer, body.order_no, body.trade_type) ??
      world.orders.till.prepay(customer, body),
  );
  routes.get<typeof postAgainOrderPayment>(`${service}/combination/second/prepay`, (call) =>
    call.world.orders.till.prepayAgain(call.customer, call.query.orderNo ?? ''),
  );
  routes.post<typeof postTradeConfirm>(`${service}/zolvea/trade/confirm`, (call) => {
    // `userId` identifies the wallet by its owner.
    if (Number(call.body.userId) !== call.customer.record.id) throw new Refusal(1162, notPaid);
    // A payment at a shop is known by its payment code, not by a trade number, so it takes its own
    // path. The owner check above covers both.
    if (call.body.paymentChannel === 'ZOLVEA_OFFLINE') return confirmAtTill(call);
    call.world.orders.till.confirm(
      call.customer,
      String(call.body.tradeNo),
      String(call.body.password),
    );
    return null;
  });

  /** Succeeds once the order is paid. Gift card purchases and recharges are unknown here. */
  routes.get<typeof getIsOrderPay>(`${order}/isPay`, (call) => {
    if (!identified(call).paidAt) throw new Refusal(1162, notPaid);
    return null;
  });

  routes.get<typeof getUserGiftCardAndWalletInfo>(
    '/api/service-member/vip/prepaid-card/account',
    ({ world, customer }) => {
      // Amounts are held in cents, and `null` means that the wallet was never opened. Such a
      // wallet shows a balance of 0 with state 2, while an opened but empty one shows 0 with its
      // ordinary state. The cash state comes from `isLocked`, the gift card state from `isFrozen`.
      const { gift, cash, password, isFrozen } = world.wallets.of(customer);
      const state = isFrozen ? 1 : 0;
      return {
        cashStorage: {
          balance: yuan(cash ?? 0),
          accountState: cash === null ? notOpened : Number(world.wallets.isLocked(customer)),
          passwordState: password ? 1 : 0,
        },
        giftCard: {
          balance: yuan(gift ?? 0),
          accountState: gift === null ? notOpened : state,
        },
      };
    },
  );

  routes.get<typeof orderTradeQuery>(`${order}/trade/details`, (call) => {
    // Cents become yuan here: 1250 from gift cards and 300 from the wallet give an amount of 15.5.
    // If no cash was used, `cash` is 0, and spreading 0 adds nothing, so `wallet` is left out
    // entirely.
    const { gift, cash, no } = named(call);
    return {
      amount: (gift + cash) / 100,
      detail: {
        giftCards: call.world.giftCards.sharesOf(no).map(({ card, amount }) => ({
          accountNo: card.no,
          amount: amount / 100,
          imageUrl: pictureOf(call, card.design),
        })),
        ...(cash && { wallet: { amount: cash / 100 } }),
      },
    };
  });
}

function lists(routes: Routes) {
  routes.get<typeof fetchCurrentOrder>(`${mart}/order/orderLists`, (call) => {
    // Current orders are never split: the page size is the number of records, so they fit on page
    // 1.
    const records = listed(call, false).map((found) => orderRecord(found, call));
    return pageOf(records, 1, records.length);
  });
  routes.get<typeof fetchZolveaHistoryOrder>(`${order}/orderHistoryLists`, (call) =>
    page(
      call,
      listed(call, true).filter(({ tea }) => tea),
    ),
  );
  // Takes only orders without tea. A mixed order therefore appears once, in the tea history above,
  // and not in both lists.
  routes.get<typeof fetchMallHistoryOrder>(`${mart}/order/storeOrderList`, (call) =>
    page(
      call,
      listed(call, true).filter(({ tea }) => !tea),
    ),
  );
}

/**
 * Names of the lists that `boxed` wraps, at any depth. `JSON.parse` hands inner values to its
 * callback before outer ones, so nested lists are wrapped as well: `items: [a, b]` becomes `items:
 * { data: [a, b] }`. Lists under other names stay plain. The trip through JSON also makes a copy,
 * which leaves the record itself unchanged.
 */
const boxes = ['items', 'images', 'specifications', 'attributes', 'materials'];

/** The order page gets its lists wrapped in `data`. */
const boxed: typeof teaRecord = (...of) =>
  JSON.parse(JSON.stringify(teaRecord(...of)), (name, value) =>
    boxes.includes(name) && Array.isArray(value) ? { data: value } : value,
  );

function tracking(routes: Routes) {
  routes.get<typeof getOrderDetail>(`${mart}/order/detail`, (call) => {
    // A mixed order fills both fields. A missing part is spread as a falsy value, which adds no
    // key at all.
    const found = named(call);
    return {
      ...(found.tea && { orderInfo: boxed(found, call) }),
      ...(found.mall && { storeOrderInfo: mallRecord(found, call) }),
    };
  });
  routes.get<typeof getOrderStatus>(`${order}/orderStatus`, (call) => {
    // The state is computed afresh for each request, so repeated calls see the order progress.
    const found = named(call);
    const { order_refund_status } = refundFields(found, call.world);
    return { order_status: teaState(found, call.world.clock.now()), order_refund_status };
  });
  // `query` holds order ids separated by commas. The answers keep that order, and a missing list
  // gives an empty one.
  routes.get<typeof fetchOrderRemainingTime>(`${order}/pickup-page/expect-time`, (call) =>
    (call.query.query ?? '')
      .split(',')
      .filter(Boolean)
      .map((id) => waitFor(call.world.orders.identified(call.customer, id), call)),
  );
  routes.get<typeof getDeliveryLocation>(`${service}/delivery/rider_position`, (call) =>
    ride(named(call), call),
  );
  routes.get<typeof orderLogistics>(`${mart}/order/logistics`, (call) =>
    track(call, call.query.shippingCompanyCode ?? '', call.query.shippingNo ?? ''),
  );

  routes.post<typeof getOrderCount>(`${order}/settlement/expect-time`, (call) => {
    const { shop_id, skus = [] } = call.body;
    const reader = readerAt(call, shop_id);
    // Without a shop there is no queue to estimate, so this refuses instead of answering with a
    // made-up time.
    if (!reader) throw refusals.noShop();
    // `Number` matters if quantities come as text: 0 + "2" would join to "02". Quantities "2" and
    // 1 give 3 cups. An empty list gives 0, which is raised to 1 below.
    const cups = skus.reduce(
      (sum: number, { quantity }: { quantity: number }) => sum + Number(quantity),
      0,
    );
    // The request doesn't list sets, but they take time, too.
    return estimateFor(call.world, reader.shop, Math.max(1, cups));
  });

  routes.get<typeof checkOrderUp>('/api/service-member/vip/member/calculate-order', (call) => {
    // An order without a reward is reported as not paid.
    const { reward } = named(call);
    if (!reward) throw new Refusal(1162, notPaid);
    return reward;
  });
  routes.get<typeof checkChristmasReminder>(`${order}/judge/christmas-stickers`, (call) => {
    const found = identified(call);
    // The picture is taken from the full record, so this answer agrees with the order lists. A hit
    // needs both a payment and a picture; the picture is sent even without a hit.
    const stickerImage = orderRecord(found, call).christmasCupStickersImage;
    return { hit: !!found.paidAt && !!stickerImage, stickerImage };
  });
}

/**
 * Most handlers here only find the order and pass it on. Whether a change is allowed in the
 * order's present state is for `world.orders` to decide; the handler answers `null` unless
 * something is thrown.
 */
function changes(routes: Routes) {
  routes.get<typeof postCancelOrder>(`${mart}/order/orderCancel`, (call) => {
    call.world.orders.cancel(named(call));
    return null;
  });
  routes.post<typeof postDelOrder>(`${order}/del`, (call) => {
    call.world.orders.remove(named(call));
    return null;
  });
  routes.post<typeof orderCheckDone>(`${order}/check_done`, (call) => {
    call.world.orders.handOver(named(call));
    return null;
  });
  routes.get<typeof mallConfirmReceipt>(`${mart}/order/confirmDelivery`, (call) => {
    call.world.orders.receive(named(call));
    return null;
  });
  routes.post<typeof postOrderReminder>(`${order}/reminder`, (call) => {
    call.world.orders.remind(named(call));
    return null;
  });
  routes.post<typeof openCupboard>(
    '/api/service-pickupbox/service-pickupbox/open/takeout',
    ({ world, customer, body }): null => {
      const found = world.orders.identified(customer, body.order_id);
      // The locker opens only for a tea order of the shop named in the request that is in a locker
      // right now. Without a tea part the first comparison is already false, so the second never
      // sees a missing `tea`.
      const isThere =
        found.tea?.form.shop_id === Number(body.shop_id) &&
        isInLocker(found.tea, teaState(found, world.clock.now()));
      if (!isThere) throw new Refusal(1163, noCupboard);
      // Opening the locker counts as picking up, with the same effect as `check_done`.
      world.orders.handOver(found);
      return null;
    },
  );
  routes.get<typeof checkRisk>('/api/service-member/vip/userrisk/check', ({ world, customer }) => ({
    riskFlag: world.refunds.isFrequent(customer) ? 1 : 0,
  }));
  routes.get<typeof getFeedbackTemplate>(`${service}/feedback/template`, ({ say }) => ({
    text: say(howWasIt),
    positiveText: say(good),
    negativeText: say(bad),
  }));
  routes.post<typeof orderSurvey>('/api/service-order/api/order/feedback', (call) => {
    const { tea } = call.world.orders.identified(call.customer, call.body.orderId);
    // New feedback replaces the earlier one. Without a tea part nothing is stored, and the answer
    // is the same.
    if (tea) tea.feedback = call.body;
    return null;
  });
}

/**
 * Wording for refusals that are set up through `/orders/refusal`; the caller chooses only the code
 * and the data.
 */
const refused = words(
  '暂时无法下单',
  '暫時未能下單',
  'We can’t take your order right now',
  'ただいまご注文を承れません',
);

export default function orderRoutes(routes: Routes) {
  payment(routes);
  lists(routes);
  tracking(routes);
  changes(routes);

  // The fixed names under `/orders` are registered before `/orders/:no`, whose pattern would fit
  // them too.
  routes.control('/orders/refusal', ({ world, body: { code, data } }) => {
    world.orders.refuseNext(code, refused, data);
  });
  /** Gives a customer a long history of orders. */
  routes.control('/orders/many', ({ world, body: { phone, count } }) => {
    const customer = world.customers.named({ phone });
    // A missing, zero or non-numeric `count` means 500 orders.
    world.orders.addPast(dailyOrders(world, customer, Number(count) || 500));
  });
  /** Speeds up shops, riders and parcels: `pace` minutes pass in one. */
  routes.control('/orders/pace', ({ world, body: { pace } }) => {
    // The pace never falls below 1: 0.5 is raised to 1, and a missing value means 1 as well.
    world.orders.setPace(Math.max(1, Number(pace) || 1));
  });
  /** Moves an order on to a state or to the next one, or delays it by some minutes. */
  routes.control('/orders/:no', ({ world, params, body: { state, delay } }) => {
    const found = world.orders.byName(params.no ?? '');
    if (!found) throw new Error(`There is no order ${params.no}`);
    // One request can do both, and the delay is applied first. A delay of 0 is the same as none.
    if (delay) world.orders.delay(found, Number(delay));
    if (state === 'next') world.orders.moveOn(found);
    else if (state) world.orders.bringTo(found, state);
  });
  /** Changes a customer's wallets. Amounts are in yuan. */
  routes.control('/wallets', ({ world, body: { phone, gift, cash, password, isFrozen } }) => {
    const customer = world.customers.named({ phone });
    const wallet = world.wallets.of(customer);
    // Fields that are absent stay as they are. Rounding is needed because 19.99 * 100 is slightly
    // less than 1999 in floating point. A `null` amount becomes 0, so it gives an empty wallet,
    // not one that was never opened. Gift balance, password and freezing are written straight onto
    // the object from `of`, while cash goes through `setCash`.
    if (gift !== undefined) wallet.gift = Math.round(gift * 100);
    if (cash !== undefined) world.wallets.setCash(customer, Math.round(cash * 100));
    if (password !== undefined) wallet.password = String(password);
    if (isFrozen !== undefined) wallet.isFrozen = isFrozen;
  });
}
