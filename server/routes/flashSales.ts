import { ORDER_TYPE, SeckillOrderStatus } from '#/api/records/seckill';
import type {
  checkoutProductJoinSeckill,
  checkPaymentNo,
  checkScekillAddress,
  getSeckillLineUpCheck,
  getSeckillOrderDetail,
  getSeckillOrderList,
  getSeckillOrderNumber,
  getSeckillProductDetail,
  getSeckillProductList,
  lineUpOrderPolling,
  postCancelLineup,
  postCancelSeckillOrder,
} from '#/api/seckill';
import type { Routes } from '../routes';
import { words } from '../wording';
import {
  activityOf,
  cardOnSale,
  goodsOnSale,
  orderDetail,
  orderEntry,
  secondsInQueue,
} from '../world/flashSales/records';
import { stateOf } from '../world/flashSales/sale';

const service = '/api/service-seckill/vip/seckill';
const activity = `${service}/activity`;

const soldOut = words(
  '已抢光，下次早点来吧',
  '已搶光，下次早點來吧',
  'All gone. Come earlier next time',
  '完売しました。次回をお楽しみに',
);
const unserved = words(
  '该地区暂不支持配送，请更换地址',
  '該地區暫不支援配送，請更換地址',
  'We can’t deliver there. Please choose another address',
  'この地域にはお届けできません。別の住所をお選びください',
);

/** Taiwan, Hong Kong and Macau, by the codes of the map service, get no parcels. */
const getsParcels = (adcode = '') => !/^(71|81|82)/.test(adcode);

export default function flashSaleRoutes(routes: Routes) {
  // What is on sale

  routes.post<typeof getSeckillProductList>(`${activity}/products/list`, (call) =>
    activityOf(call, call.world.flashSales.saleNamed(call.body.activityNo)),
  );
  routes.get<typeof checkoutProductJoinSeckill>(`${service}/product/check`, ({ world, query }) => ({
    activityNo: world.flashSales.saleOf(query.productId ?? '')?.plan.no ?? '',
  }));
  routes.get<typeof getSeckillProductDetail>(`${activity}/product/detail`, (call) => {
    const { productId = '', productType } = call.query;
    const sale = call.world.flashSales.lastOf(productId);
    return productType === '0'
      ? { shopItemDetailDTO: cardOnSale(call, sale, productId) }
      : { mallItemDetailDTO: goodsOnSale(call, sale, productId) };
  });
  routes.get<typeof checkScekillAddress>(`${service}/address/delivery/check`, (call) => {
    const { adcode, itemNo, activityNo } = call.query;
    const { flashSales } = call.world;
    const fee = flashSales.shippingOf(flashSales.saleNamed(activityNo), itemNo);
    return getsParcels(adcode)
      ? { success: 1, deliveryFee: fee / 100 }
      : { success: 0, message: call.say(unserved) };
  });

  // The queue

  routes.post<typeof getSeckillLineUpCheck>(`${activity}/part/in`, (call) => {
    const { world, customer, body, say, language } = call;
    const place = world.flashSales.takePart(customer, body, language);
    if (typeof place === 'string') {
      return { isPartIn: place, msg: place === '5' ? say(soldOut) : '' };
    }
    return {
      isPartIn: '0',
      secKillToken: place.token,
      traceId: place.traceId,
      skuId: place.article.skuId,
      productType: body.productType,
      activityNo: body.activityNo,
      lintUpWaitTime: secondsInQueue(call, place),
      msg: '',
    };
  });
  routes.post<typeof lineUpOrderPolling>(`${activity}/order/check`, ({ world, customer, body }) => {
    const place = world.flashSales.placeInQueue(customer, body.traceId, body.secKillToken);
    const state = stateOf(place);
    return {
      isCheck: { waiting: 0, over: 1, won: 2, paid: 3 }[state],
      seckillOrderNo: place.no,
    };
  });
  routes.post<typeof postCancelLineup>(`${activity}/queue/cancal`, ({ world, customer, body }) => {
    world.flashSales.leaveQueue(customer, body.traceId);
    return null;
  });

  // Orders

  routes.post<typeof getSeckillOrderList>(`${activity}/order/queue`, (call) => {
    const entries = call.world.flashSales
      .placesOf(call.customer)
      .map((found) => orderEntry(call, found));
    const { LINE_UP, WAIT_PAY, SUCCESS } = SeckillOrderStatus;
    const of = (status: number) =>
      entries.filter(({ orderClientType }) => orderClientType === status);
    const lists = {
      [ORDER_TYPE.ALL]: entries,
      [ORDER_TYPE.LINE_UP]: of(LINE_UP),
      [ORDER_TYPE.WAIT_PAY]: of(WAIT_PAY),
      [ORDER_TYPE.SUCCESS]: of(SUCCESS),
    };
    return {
      allCount: entries.length,
      waitQueueCount: of(LINE_UP).length,
      waitPayCount: of(WAIT_PAY).length,
      paySuccessCount: of(SUCCESS).length,
      secKillOrderVoList: lists[Number(call.body.orderType) as keyof typeof lists] ?? entries,
    };
  });
  routes.post<typeof getSeckillOrderNumber>(`${activity}/orders/count`, ({ world, customer }) => {
    const states = world.flashSales.placesOf(customer).map(({ place }) => stateOf(place));
    return {
      count: states.filter((state) => state === 'waiting' || state === 'won').length,
      isActive: states.length ? 1 : 0,
    };
  });
  routes.get<typeof getSeckillOrderDetail>(`${activity}/order/detail`, (call) =>
    orderDetail(call, call.world.flashSales.orderOf(call.customer, call.query.seckillOrderNo)),
  );
  routes.post<typeof checkPaymentNo>(`${activity}/preorder/check`, ({ world, customer, body }) =>
    world.flashSales.prepay(customer, String(body.seckillOrderNo)),
  );
  routes.post<typeof postCancelSeckillOrder>(
    `${activity}/order/cancal`,
    ({ world, customer, body }) => {
      world.flashSales.cancel(customer, body.orderNo);
      return null;
    },
  );

  routes.control('/flash-sales', ({ world, body }) => ({
    activityNo: world.flashSales.start(body),
  }));
}
