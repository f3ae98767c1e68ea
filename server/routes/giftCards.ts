import type {
  getExchangeStatus,
  getGiftCardConsumeRecord,
  getGiftCardOrderDetail,
  getGiftCards,
  getMyGiftCards,
  getPurchaseHistory,
  getReceivedListInfo,
  getReceiveRecordDetail,
  getSenderCode,
  getSenderRecordDetail,
  postCancelRedPoint,
  postExchangeGiftCard,
  postGiftCardActive,
  postSenderCodeCancel,
  requestReceiveGiftCard,
  requestSenderCodeDetail,
  sendRecordListInfo,
} from '#/api/giftCard';
import type { postCreateOrderMember } from '#/api/order';
import { pageOf } from '../paging';
import { cdnOf, type MemberCall, Refusal, type Routes, sessionOver } from '../routes';
import { words } from '../wording';
import {
  balanceRecords,
  linkDetail,
  menuOf,
  myCard,
  pictureOf,
  purchaseDetail,
  purchaseRecord,
  receivedDetail,
  receivedRecord,
  sentGift,
  takenCard,
} from '../world/giftCards/records';
import { yuan } from '../world/sums';

const member = '/api/service-member/vip';
const history = `${member}/prepaid-card-record`;
const cards = `${member}/prepaid-card`;

const noPurchase = words(
  '没有找到这笔购买',
  '找不到此筆購買',
  'This purchase can’t be found',
  'この購入は見つかりません',
);

function page<Item, Row>({ query }: MemberCall, all: Item[], rowOf: (item: Item) => Row) {
  const { records, ...place } = pageOf(all, query.page, query.size);
  return { ...place, records: records.map(rowOf) };
}

function shop(routes: Routes) {
  routes.get<typeof getGiftCards>('/api/service-portal/vip/member-mall/menu', menuOf);

  routes.post<typeof postCreateOrderMember>('/api/service-order/vip/order/submit', (call) => {
    const { products, total_fee: price } = call.body;
    const { no } = call.world.giftCardSales.order(call.customer, {
      skuId: products?.[0]?.sku_id,
      price,
    });
    return { no };
  });
}

function ownCards(routes: Routes) {
  routes.get<typeof getMyGiftCards>(`${history}/my-card`, (call) => {
    const { giftCards } = call.world;
    const { waiting, usable, usedUp } = giftCards.listsOf(call.customer);
    return {
      inActivePrepaidCardVoPrepaidCardPage: page(call, waiting, (card) => myCard(call, card)),
      usedPrepaidCardVos: usable.map((card) => myCard(call, card)),
      usedUpPrepaidCardVos: usedUp.map((card) => myCard(call, card)),
      inActiveTab: giftCards.hasNews(call.customer, 'INACTIVE-TAB'),
    };
  });

  routes.get<typeof getPurchaseHistory>(`${history}/card-purchased-list`, (call) =>
    page(call, call.world.giftCardSales.boughtBy(call.customer), (one) =>
      purchaseRecord(call, one),
    ),
  );

  routes.get<typeof getGiftCardOrderDetail>(`${history}/card_purchased-detail`, (call) => {
    const { cardNo, orderNo } = call.query;
    const purchase = call.world.giftCardSales
      .boughtBy(call.customer)
      .find(({ no, card }) => (orderNo ? no === orderNo : card.no === cardNo));
    if (!purchase) throw new Refusal(7000002, noPurchase);
    return purchaseDetail(call, purchase);
  });

  routes.get<typeof getGiftCardConsumeRecord>(`${history}/account-change-record`, (call) => {
    const { giftCards } = call.world;
    const card = giftCards.find(call.customer, call.query.accountNo);
    const { pages, records } = page(call, balanceRecords(call, card), (record) => record);
    return {
      pages,
      data: {
        cardNo: card.no,
        balance: yuan(giftCards.balanceOf(card)),
        validDate: call.localTime(card.endsAt).slice(0, 10),
        records,
      },
    };
  });

  routes.post<typeof postGiftCardActive>(`${cards}/active`, ({ world, customer, query }) => {
    world.giftCards.activate(customer, query.cardNo);
    return null;
  });

  routes.post<typeof postCancelRedPoint>(`${member}/event/trigger`, ({ world, customer, body }) => {
    world.giftCards.seeNews(customer, body.triggerType);
    return null;
  });

  // Printed ones

  routes.get<typeof getExchangeStatus>(
    `${cards}/exchange/state`,
    ({ world, customer }) => !world.exchangeCodes.isLocked(customer),
  );

  routes.post<typeof postExchangeGiftCard>(`${cards}/exchange`, (call) => {
    const { world, customer, body, say } = call;
    const { design, amount } = world.exchangeCodes.exchangeCard(
      customer,
      body.cardNo,
      body.password,
    );
    return {
      cardName: say(design.name),
      cardAmount: yuan(amount),
      imagePath: pictureOf(call, design),
    };
  });
}

/** Guests who logged in with the messenger but gave no phone number can't hold gift cards. */
function needsMember({ customer }: MemberCall) {
  if (customer.record.is_guest) throw new Refusal(1002, sessionOver);
}

function gifts(routes: Routes) {
  routes.post<typeof getSenderCode>(`${cards}/sender-code`, (call) => {
    const { cardNo, remark } = call.body;
    const { code } = call.world.giftCards.offer(
      call.customer,
      cardNo,
      String(remark ?? '').slice(0, 200),
    );
    return { tradeNo: code, linkImgUrl: `${cdnOf(call)}/img/common/gift_card_share.jpg` };
  });

  routes.post<typeof postSenderCodeCancel>(
    `${cards}/sender-code/cancel`,
    ({ world, customer, body }) => {
      world.giftCards.withdraw(customer, body.cardNo);
      return null;
    },
  );

  routes.get<typeof requestSenderCodeDetail>(`${cards}/sender-code/detail`, (call) => {
    needsMember(call);
    return linkDetail(call, call.world.giftCards.giftBy(call.query.code));
  });

  routes.post<typeof requestReceiveGiftCard>(`${cards}/receive`, (call) => {
    needsMember(call);
    return takenCard(call, call.world.giftCards.take(call.customer, call.query.code));
  });

  routes.get<typeof getReceivedListInfo>(`${cards}/receive-record/list`, (call) =>
    page(call, call.world.giftCards.received(call.customer), (gift) => receivedRecord(call, gift)),
  );
  routes.get<typeof getReceiveRecordDetail>(`${cards}/receive-record/detail`, (call) =>
    receivedDetail(call, call.world.giftCards.giftOf(call.customer, 'receiver', call.query.id)),
  );
  routes.get<typeof sendRecordListInfo>(`${cards}/sender-record/list`, (call) =>
    page(call, call.world.giftCards.sent(call.customer), (gift) => sentGift(call, gift)),
  );
  routes.get<typeof getSenderRecordDetail>(`${cards}/sender-record/detail`, (call) =>
    sentGift(call, call.world.giftCards.giftOf(call.customer, 'sender', call.query.id)),
  );
}

export default function giftCardRoutes(routes: Routes) {
  shop(routes);
  ownCards(routes);
  gifts(routes);

  /** Gives a customer a card as if they had bought it. */
  routes.control('/gift-cards', ({ world, body: { phone, picture, amount = 100, isActive } }) => {
    const customer = world.customers.named({ phone });
    const { card } = world.giftCardSales.give(customer, picture, amount * 100);
    if (isActive) world.giftCards.activate(customer, card?.no);
    return { cardNo: card?.no };
  });
  routes.control('/gift-cards/:no', ({ world, params: { no }, body: { state } }) => {
    const card = world.giftCards.everyones().find((one) => one.no === no);
    if (!card) throw new Error(`There is no gift card ${no}`);
    if (state === 'expired') card.endsAt = world.clock.now();
    const purchase = world.giftCardSales.everyones().find((one) => one.card === card);
    if (purchase && state !== 'expired') {
      world.giftCardSales.refund(purchase, state === 'refunded');
    }
  });
}
