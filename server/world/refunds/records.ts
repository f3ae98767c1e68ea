/*
 * Turns a refund into the records that the app reads, in one form for drinks and another for
 * department store goods. Both take the items from the order's own records but the sum from
 * `refunds.worth`, so the prices of the items needn't add up to the refund, for example after a
 * coupon. Texts, times and picture addresses depend on the asker, who is passed in as `teller`.
 */
import type { OrderStatus } from '#/api/records/order';
import type { MallRefundDetail, RefundCauseRecord, RefundItem } from '#/api/records/refund';
import type { Sent } from '../../routes';
import { words } from '../../wording';
import { amount, goodRecord, mallState, teaRecord } from '../orders/records';
import type { Asker } from '../orders/tea';
import type { Refund } from './refund';

/**
 * REFUNDING and any other state left out here are reported as REFUNDING by `causeRecord`. Among
 * those listed, only REFUND_FAIL changes its name.
 */
const causes: Partial<Record<Refund['state'], RefundCauseRecord['status']>> = {
  WAIT_EXAMINE: 'WAIT_EXAMINE',
  REFUNDED: 'REFUNDED',
  REFUSED: 'REFUSED',
  REFUND_FAIL: 'FAIL',
  CANCEL: 'CANCEL',
};

/**
 * Paths on this server need the asker's origin in front to become full addresses; addresses that
 * are already full stay as they are.
 */
const pictureUrls = ({ pictures }: Refund, { origin }: Asker) =>
  pictures.map((path) => (path.startsWith('/') ? origin + path : path));

/** A refund for drinks. */
export function causeRecord(refund: Refund, teller: Asker): RefundCauseRecord {
  const { order, state, reason, words: text, refusal, since } = refund;
  const { items = [], set_items: sets = [], box_fee, delivery_fee } = teaRecord(order, teller);
  const drinks = items.map(
    (item, index): RefundItem => ({
      id: index,
      name: item.name ?? '',
      path: item.images?.[0]?.url ?? '',
      price: item.price ?? 0,
      quantity: item.quantity,
      materials: [
        ...(item.specifications ?? []).map(({ value }) => value),
        ...(item.materials ?? []).map(({ name }) => name),
      ].join(' · '),
    }),
  );
  // Ids go on where the drinks end, because both end up in one list: after two drinks with ids 0
  // and 1, the first meal gets 2.
  const meals = sets.map(
    ({ set_name, set_url, total_price, quantity, items: parts }, index): RefundItem => ({
      id: drinks.length + index,
      name: set_name ?? '',
      path: set_url ?? '',
      price: total_price ?? 0,
      quantity,
      materials: parts.map(({ name }) => name).join(' · '),
    }),
  );
  return {
    status: causes[state] ?? 'REFUNDING',
    payment: amount(teller.world.refunds.worth(refund), order),
    boxFee: Number(box_fee),
    deliveryFee: Number(delivery_fee),
    refundOrderItemList: [...drinks, ...meals],
    reasonTags: reason,
    reason: text,
    refundImages: pictureUrls(refund, teller).map((imageUrl) => ({ imageUrl })),
    refusedReason: refusal,
    updatedAt: teller.localTime(since),
  };
}

/** Progress of a department store order, as numbered on the refund's page. */
const stages: Partial<Record<OrderStatus, number>> = {
  BUYER_PAY: 20,
  STORE_SURE_GOODS: 30,
  GOODS_DELIVERY: 40,
  ACCEPTANCE: 50,
  TRADE_CLOSED: 60,
};

const returns = {
  consignee: words('百货售后', '百貨售後', 'Store returns', 'グッズ返品窓口'),
  phone: '075500000003',
  address: words(
    '广东省深圳市宝安区福海街道望海路8号3号仓',
    '廣東省深圳市寶安區福海街道望海路8號3號倉',
    'Warehouse 3, 8 Wanghai Road, Fuhai, Bao’an, Shenzhen, Guangdong',
    '広東省深圳市宝安区福海街道望海路8号 第3倉庫',
  ),
};

/** A refund for department store goods. */
export function mallRefundRecord(refund: Refund, teller: Asker): Sent<MallRefundDetail> {
  const { say, world } = teller;
  const { order, line, no, state, isReturn } = refund;
  // Undefined for a refund without a line, which then gets an empty list of goods and the status
  // TRADE_CLOSED.
  const good = line && goodRecord(order, line, teller);
  // Returns show the address for the goods in every state but these two, so it's there from
  // AGREE_REFUND_REQUEST on. Requests without a return never show it.
  const isSentBack = isReturn && state !== 'WAIT_EXAMINE' && state !== 'REFUSED';
  // The sum is worded for region CN whatever the order, while `causeRecord` passes the order
  // itself. A stage of the order that has no number is sent as 0.
  return {
    refundOrderNo: no,
    status: good?.status ?? 'TRADE_CLOSED',
    refund_status: state,
    refundType: isReturn ? 1 : 2,
    refundFee: amount(world.refunds.worth(refund), { region: 'CN' }),
    refundReason: refund.reason,
    refundGist: refund.words,
    refundReasonImgPaths: pictureUrls(refund, teller),
    confirmTime: teller.localTime(refund.askedAt),
    refundOrderRequestItemDTOS: good
      ? [
          {
            orderItemId: good.id,
            itemNo: good.itemNo,
            thumbnail: good.thumbnail,
            itemName: good.itemName,
            itemAttribute: good.itemAttribute,
            salePrice: good.payFee,
            itemCount: good.itemCount,
            refundBtnShow: good.refundBtnShow,
          },
        ]
      : [],
    ...(isSentBack && {
      consignee: say(returns.consignee),
      consigneePhone: returns.phone,
      refundAddress: say(returns.address),
    }),
    orderStatus: stages[mallState(order, world.clock.now())] ?? 0,
    outTransactionId: order.no,
    closeRemainTime: world.refunds.timeLeft(refund),
    rejectReason: refund.refusal,
  };
}
