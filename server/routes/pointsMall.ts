/*
 * Lets customers exchange points for gifts. The app lists gifts, opens one, checks whether it can
 * be had, locks it for a while and then exchanges it; finished exchanges can be listed and opened.
 * Stock, locks and records live in `world.gifts`, balances in `world.points`. Control routes
 * change gifts, exchanges and points directly.
 */
import type {
  getMallOrder,
  getMallProductDetail,
  getOrderDetail,
  getProductExchangeInfo,
  postExchangeLock,
  postMallExchange,
} from '#/api/pointsMall';
import { pageOf } from '../paging';
import { type Answers, type Call, cdnOf, Refusal, type Routes } from '../routes';
import { words } from '../wording';

const service = '/api/service-member';
const mall = `${service}/mall_product`;

const unknown = words(
  '没有找到这条兑换记录',
  '找不到這條兌換記錄',
  'There is no such exchange',
  'この交換履歴が見つかりません',
);

/**
 * Narrows a call to what is needed to present a gift: wording, local time and the address of the
 * pictures.
 */
const readerOf = (call: Call) => ({
  say: call.say,
  localTime: call.localTime,
  cdn: cdnOf(call),
});

const paged = (pages: number) => ({ pagination: { total_pages: pages } });

export default function pointsMallRoutes(routes: Routes) {
  // The number of pages is outside `data`, so the whole response is built here.
  routes.get<Answers<Response>>(`${mall}/productLst`, (call) => {
    const all = call.world.gifts.list(
      call.customer,
      call.query.member_type === '1',
      readerOf(call),
    );
    const { records, pages } = pageOf(all, call.query.page);
    return Response.json({ code: 0, msg: 'success', data: records, meta: paged(pages) });
  });

  routes.get<typeof getMallProductDetail>(`${mall}/productDetail/:id`, (call) =>
    call.world.gifts.detail(call.customer, call.params.id, readerOf(call)),
  );

  routes.get<typeof getProductExchangeInfo>(
    `${service}/vip/mall/product/show/msg/:id`,
    ({ world, customer, params }) => {
      // A gift that can't be exchanged has to be reported by an exception, since the answer is
      // `null` either way.
      world.gifts.check(customer, params.id);
      return null;
    },
  );

  // The lock ends at `until`, which is sent in the caller's local time.
  routes.post<typeof postExchangeLock>(
    `${mall}/exchangeLock`,
    ({ world, customer, body, localTime }) => ({
      expire_at: localTime(world.gifts.lock(customer, body.id, body.sku_id).until),
    }),
  );

  // Works from the body; the id in the path isn't read.
  routes.post<typeof postMallExchange>(`${mall}/exchange/:id`, ({ world, customer, body }) => {
    world.gifts.exchange(customer, body);
    return null;
  });

  routes.get<typeof getMallOrder>(`${service}/vip/mall/order/list`, (call) => {
    const all = call.world.gifts.recordsOf(call.customer, readerOf(call));
    const { records, pages } = pageOf(all, call.query.page);
    // Here the number of pages is part of the returned value, so no response has to be built by
    // hand.
    return { data: records, meta: paged(pages) };
  });

  routes.post<typeof getOrderDetail>(`${service}/vip/mall/order/detail`, (call) => {
    const order = call.world.gifts.orderOf(call.customer, call.body.order_id, readerOf(call));
    if (!order) throw new Refusal(1165, unknown);
    return order;
  });

  routes.control('/gifts/:id', ({ world, params, body }) => {
    world.gifts.change(Number(params.id), body);
  });
  routes.control('/exchanges', ({ world, body: { phone } }) => {
    const customer = world.customers.named({ phone });
    // Only the id of the new exchange is sent back.
    return { id: world.gifts.sendHome(customer).id };
  });
  routes.control('/exchanges/:no', ({ world, params, body }) => {
    world.gifts.bringTo(params.no ?? '', body.state);
  });
  routes.control('/points', ({ world, body: { phone, points, isFrozen } }) => {
    const customer = world.customers.named({ phone });
    // Runs on every call, so leaving out `isFrozen` unfreezes the points, even if the call was
    // only meant to set a balance.
    world.points.setFrozen(customer, !!isFrozen);
    if (points !== undefined) {
      // `points` is the wanted balance, but points can only be added here, so the difference is
      // booked. With 120 points, asking for 500 adds 380, and asking for 100 adds -20.
      world.points.add(customer, {
        source: 'activity',
        points: Number(points) - world.points.of(customer),
      });
    }
  });
}
