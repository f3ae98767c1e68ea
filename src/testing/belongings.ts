import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { applyInvoice, requestLogList, requestOpenInvoice, requestOrderList } from '#/api/invoice';
import { requestType, titleKind } from '#/api/records/invoice';
import { chooseGift } from '#/pages/mall/_mall/chosenGift';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import type { Customer } from '../../server/world/customers';
import { lineUp } from './flashSale';
import { placeOrder } from './order';
import { paidParty } from './party';
import { standIn } from './setup';

/*
 * Pages about a card, an invoice or a gift are empty for members who have none.
 */

interface Owner {
  member: Customer;
  /** Path of the page to show. */
  path: string;
  /** Number of an order of goods and a drink. */
  orderNo: string;
}

async function wallet({ member }: Owner) {
  const { wallets } = standIn().world;
  const password = '135790';
  Object.assign(wallets.of(member), { gift: 6000, password });
  wallets.setCash(member, 3000);
  wallets.recharge(member, 10_000, 500);
  wallets.takeCash(member, 2000, password);
  return {};
}

async function giftCards({ member, path, orderNo }: Owner) {
  const { customers, giftCards: cards, giftCardSales } = standIn().world;
  const friend = customers.add({ phone: '13900000002', name: 'Lin' });
  const cardOf = (customer: Customer) => giftCardSales.give(customer, 'cake').card?.no ?? '';
  const [used, unused] = [cardOf(member), cardOf(member)];
  const giftFrom = (customer: Customer) => cards.offer(customer, cardOf(customer), 'Enjoy');
  cards.activate(member, used);
  cards.spend(member, 1800, { orderNo, shopId: 1 });
  const [given, received, open] = [giftFrom(member), giftFrom(friend), giftFrom(friend)];
  cards.take(friend, given.code);
  cards.take(member, received.code);
  GetRoutePassParamSingleton().giftCardDetail = {
    cardNo: unused,
    cardName: 'Make a wish',
    cardAmount: '100',
  };
  return {
    codeKey: open.code,
    tradeNo: orderNo,
    ...(path.includes('consume') && { cardNo: used }),
    ...(path.includes('received') && { id: String(received.id) }),
    ...(path.includes('transform') && { id: String(given.id) }),
  };
}

async function flashSale({ member, path }: Owner) {
  if (path.includes('mall')) await lineUp(member, { kind: 'goods' });
  const { world } = standIn();
  jest.setSystemTime(Date.now() + 1000);
  world.catchUp();
  const won = world.flashSales.placesOf(member).flatMap(({ place }) => place.no ?? []);
  return { seckillOrderNo: won.at(-1) };
}

async function pointsMall({ member, path }: Owner) {
  const { gifts, points } = standIn().world;
  points.add(member, { source: 'activity', points: 5000 });
  const { id, no } = gifts.sendHome(member);
  gifts.bringTo(no, 'sent');
  await chooseGift({
    id: 510,
    name: 'Postcards',
    score: 260,
    http_url: 'http://localhost',
    image_url: 'a',
    chooseFormatArray: null,
    skuId: null,
    chosseSkus: null,
    productUserType: '',
  });
  return path.includes('logistics') ? { id: String(id) } : {};
}

async function invoices({ path }: Owner) {
  const { data: orders } = await requestOrderList();
  const [invoiced = '', ...others] = (orders?.records ?? []).map(({ no }) => no);
  await applyInvoice({
    invoiceOrderType: requestType.teaOrder,
    orderNumbers: [invoiced],
    userInvoiceType: titleKind.company,
    invoiceTitle: 'Good Tea Ltd',
    taxNumber: '91440300MA5ABCDE1X',
    userTakeEmail: 'mei@example.com',
    userTakeMobile: '',
    openType: 3,
    address: '',
    bank: '',
    bankCardNumber: '',
  });
  if (path.includes('history'))
    await requestOpenInvoice({ invoiceType: 0, orderNumbers: others.join() });
  const { data: log } = await requestLogList();
  InvoiceInProgress.openInvoiceData = { orderNoA: others, orderType: requestType.teaOrder };
  return { no: log?.records[0]?.invoiceOrderNo, companyId: '440300' };
}

async function membership({ member }: Owner) {
  standIn().world.memberCards.give(member, { orderNo: 'M1', price: 17_900, paidType: 1 });
  return {};
}

/** Orders drinks that the shop is making. */
async function drinks({ member }: Owner) {
  const { no } = await placeOrder();
  const { orders } = standIn().world;
  const order = orders.find(member, no);
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  return order;
}

async function refund(owner: Owner) {
  const { orders, refunds } = standIn().world;
  const isOfDrinks = owner.path.includes('cause');
  const order = isOfDrinks ? await drinks(owner) : orders.find(owner.member, owner.orderNo);
  const application = { reason: 'Made wrong', words: 'It was cold', pictures: [] };
  const { no } = refunds.ask(order, application, { line: order.mall?.lines[0] });
  return { orderNo: order.no, refundOrderNo: no };
}

async function review({ member }: Owner) {
  const { orders, orderComments } = standIn().world;
  const order = orders.of(member).find(({ tea, mall }) => tea && !mall);
  if (!order) throw new Error('There is no order to rate');
  orders.bringTo(order, 'TRADE_CLOSED');
  orderComments.add(order, {
    order_id: order.id,
    score: 5,
    comment: 'Good tea',
    image_id: [],
    label: [],
    selected_item_form_list: [],
    delivery_appraise: null,
    rider_label: null,
    draft: false,
    form_id: '',
    channel: 'A',
  });
  orderComments.reply(order);
  return { orderId: String(order.id) };
}

const belongings: [pages: RegExp, give: (owner: Owner) => Promise<object>][] = [
  [/^pages\/wallet|member_code|setting/, wallet],
  [/^pages\/gift_card|member_code|^pages\/my\//, giftCards],
  [/^pages\/seckill/, flashSale],
  [/^pages\/mall\//, pointsMall],
  [/^pages\/invoice/, invoices],
  [/purchase_card|open_nebbix/, membership],
  [/order_detail/, async (owner) => ({ orderNo: (await drinks(owner)).no })],
  [/refund_detail|refund_cause|logistics_write/, refund],
  [/evaluation\/detail|select_more_goods/, review],
  [/party\/order/, async ({ member }) => ({ id: paidParty([[member, 1]]).id })],
  [/landing_page/, async () => ({ id: '16' })],
];

/** Gives a member what the page at this path is about. Returns the parameters that name it. */
export async function belongingsFor(owner: Owner): Promise<object> {
  const params = {};
  for (const [pages, give] of belongings)
    if (pages.test(owner.path)) Object.assign(params, await give(owner));
  return params;
}
