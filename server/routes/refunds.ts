/*
 * Handles refunds for two kinds of order: drinks, with one refund for the whole order, and goods,
 * with a refund for each chosen line. Handlers first find the order or refund, check the
 * customer's input and throw a Refusal with a code and wording, then leave the change to
 * world.refunds. Goods refunds can afterwards be changed, withdrawn or given a parcel number, and
 * are found by their own number. A control route moves a refund to a chosen state.
 */
import { orderRefund } from '#/api/records/order';
import type { MallRefundRequest, TeaRefundRequest } from '#/api/records/refund';
import type {
  getMallRefundDetail,
  getOrderRefundCause,
  getRefundTag,
  mallLogisticsWrite,
  postMallCancelRefund,
  postMallChangeRefund,
  postMallOrderRefund,
  postOrderRefund,
} from '#/api/refund';
import { logisticsCompany } from '#/texts/couriers';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { goodRecord } from '../world/orders/records';
import { causeRecord, mallRefundRecord } from '../world/refunds/records';

const order = '/api/service-order/vip/order';
const mart = '/api/service-order/vip/mart/order';

const incomplete = words(
  '请选择退款原因并填写具体情况',
  '請選擇退款原因並填寫詳情',
  'Choose a reason and tell us what happened',
  '理由を選び、詳しい状況をご入力ください',
);
const noGoods = words(
  '没有可退款的商品',
  '沒有可退款的商品',
  'There is nothing to refund',
  '返金できる商品がありません',
);
const noRefund = words(
  '该订单没有退款申请',
  '此訂單沒有退款申請',
  'No refund was requested for this order',
  'このご注文に返金の申請はありません',
);
const noCourier = words(
  '请选择快递公司',
  '請選擇速遞公司',
  'Please choose the courier',
  '配送会社をお選びください',
);

const labels = {
  drinks: [
    words('饮品制作有误', '飲品製作有誤', 'My drink was made wrong', 'ドリンクの作り間違い'),
    words('口味不合适', '口味不合適', 'I didn’t like the taste', '味が合わなかった'),
    words('等待时间太长', '等候時間太長', 'I waited too long', '待ち時間が長すぎた'),
    words('点错了，不想要了', '選錯了，不想要了', 'I ordered by mistake', '注文を間違えた'),
  ],
  delivered: [
    words('饮品洒漏', '飲品溢漏', 'It was spilled', '中身がこぼれていた'),
    words('送错或漏送', '送錯或漏送', 'Something is wrong or missing', '商品の間違いや不足'),
    words('送达太晚', '送達太遲', 'It came too late', '配達が遅かった'),
    words('一直没有送到', '一直沒有送到', 'It never arrived', '商品が届かない'),
  ],
};

const most = 30;
/**
 * Missing text becomes an empty string, not "null" or "undefined". A text of 45 characters keeps
 * its first 30.
 */
const textOf = (value: unknown) => String(value ?? '').slice(0, most);

function drinks(routes: Routes) {
  routes.get<typeof getRefundTag>('/api/service-portal/vip/refund-label/list', ({ query, say }) =>
    (query.orderType === '2' ? labels.delivered : labels.drinks).map((label) => ({
      labelName: say(label),
    })),
  );
  // The order is looked up before the input is checked, so a problem with the order is reported
  // first. Nothing is asked of world.refunds until both checks have passed.
  routes.post<typeof postOrderRefund>(`${order}/refund`, ({ world, customer, body }) => {
    const { order_id, reason_tag, reason, image_id = [] } = body as TeaRefundRequest;
    const found = world.orders.identified(customer, order_id);
    if (!reason_tag?.[0] || !reason) throw new Refusal(1205, incomplete);
    if (!found.tea) throw new Refusal(1206, noGoods);
    // Only the first tag is kept, even if several are sent. The picture ids are turned into paths
    // with the customer at hand.
    world.refunds.ask(found, {
      reason: String(reason_tag[0]),
      words: textOf(reason),
      pictures: world.uploads.pathsOf(customer, image_id),
    });
    return null;
  });
  routes.get<typeof getOrderRefundCause>(`${order}/refundDetail`, (call) => {
    // Drink refunds are looked up through their order, as the query carries an order number and no
    // refund number.
    const refund = call.world.refunds.of(call.world.orders.find(call.customer, call.query.orderNo));
    if (!refund) throw new Refusal(1207, noRefund);
    return causeRecord(refund, call);
  });
}

/**
 * Shared by asking for and changing a goods refund, so both need a reason and a description.
 * Pictures are kept as the text sent, without the lookup in uploads that drinks use.
 */
const applicationOf = ({ refundReason, refundGist, imgRefundReason = [] }: MallRefundRequest) => {
  if (!refundReason || !refundGist) throw new Refusal(1205, incomplete);
  return {
    reason: String(refundReason),
    words: textOf(refundGist),
    pictures: imgRefundReason.map(String),
  };
};

/**
 * The number may come in the query or in the body. The query wins, and the body is read only if
 * the query has none.
 */
const refundOf = ({ world, customer, query, body }: MemberCall) =>
  world.refunds.find({ customer }, query.refundOrderNo ?? body.refundOrderNo);

function goods(routes: Routes) {
  /** Asks for one refund per item. The app shows the first of them. */
  routes.post<typeof postMallOrderRefund>(`${mart}/orderRefund`, (call) => {
    const { world, customer } = call;
    const request = call.body as MallRefundRequest;
    const found = world.orders.find(customer, request.orderNo);
    // Throws on incomplete input before any refund is made, so a refused request leaves the order
    // as it was.
    const application = applicationOf(request);
    // Ids may arrive as text, so they are made numbers to match those of the records. A missing
    // list becomes an empty one, which picks no line and ends in noGoods.
    const ids = request.requestItemDTOS?.map(({ orderItemId }) => Number(orderItemId)) ?? [];
    const lines = (found.mall?.lines ?? []).filter((line) =>
      ids.includes(goodRecord(found, line, call).id),
    );
    // Only the number 1 counts as a return here and in refundUpdate; the text "1" doesn't.
    const isReturn = request.refundType === 1;
    // All lines are asked for before the first is picked. With no lines, nothing is asked and
    // first is undefined.
    const [first] = lines.map((line) => world.refunds.ask(found, application, { line, isReturn }));
    if (!first) throw new Refusal(1206, noGoods);
    return { refundOrderNo: first.no };
  });
  routes.post<typeof postMallChangeRefund>(`${mart}/refundUpdate`, (call) => {
    const refund = refundOf(call);
    const request = call.body as MallRefundRequest;
    // The new application replaces reason, words and pictures together, so the request must carry
    // the reason and description again.
    call.world.refunds.change(refund, applicationOf(request), request.refundType === 1);
    return { refundOrderNo: refund.no };
  });
  routes.get<typeof getMallRefundDetail>(`${mart}/refundDetail`, (call) =>
    mallRefundRecord(refundOf(call), call),
  );
  routes.get<typeof postMallCancelRefund>(`${mart}/refundClose`, (call) => {
    call.world.refunds.withdraw(refundOf(call));
    return null;
  });
  routes.post<typeof mallLogisticsWrite>(`${mart}/refundFillLogistics`, (call) => {
    const { shippingCompany, shippingNo } = call.body;
    // Own keys only, so an inherited name such as "toString" doesn't pass as a courier. This runs
    // before the refund is looked up; a missing parcel number is passed on as an empty string.
    if (!Object.hasOwn(logisticsCompany, shippingCompany)) throw new Refusal(1208, noCourier);
    call.world.refunds.ship(refundOf(call), shippingCompany, String(shippingNo ?? ''));
    return null;
  });
}

export default function refundRoutes(routes: Routes) {
  drinks(routes);
  goods(routes);

  /** Moves a refund to a state, by its number or that of its order. `reason` explains a refusal. */
  routes.control('/refunds/:no', ({ world, params, body: { state, reason } }) => {
    const refund = world.refunds.byName(params.no ?? '');
    if (!refund) throw new Error(`There is no refund ${params.no}`);
    // The keys of orderRefund are the permitted states. Checking here keeps an unknown state from
    // reaching bringTo.
    if (!Object.hasOwn(orderRefund, state)) throw new Error(`A refund is never ${state}`);
    world.refunds.bringTo(refund, state, { reason });
  });
}
