import { SeckillOrderStatus, type SeckillPartInRequest } from '#/api/records/seckill';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { signIn, signOut } from '#/testing/customer';
import { loseAnswerOf, standIn } from '#/testing/setup';
import { callsTo } from '#/testing/steps';
import { takePlace } from './takePlace';

const partIn = '/api/service-seckill/vip/seckill/activity/part/in';
const orderList = '/api/service-seckill/vip/seckill/activity/order/queue';

const card = (change = {}): SeckillPartInRequest => ({
  activityNo: standIn().world.flashSales.start({}),
  productId: 'FC1',
  productType: 0,
  quantity: 1,
  skuId: 'FC1-100',
  totalFee: 50,
  ...change,
});

beforeEach(async () => {
  await LangStore.setLang('en-US');
  signIn();
});

/** Request for a card that is currently on sale. */
function cardOnSale() {
  const { articles } = standIn().world.flashSales.saleNamed(card().activityNo).plan;
  const [{ productId, skuId } = { productId: '', skuId: '' }] = articles;
  return card({ productId, skuId });
}
const timesAsked = () => standIn().switches.calls.filter(({ path }) => path === partIn).length;

test('a place in the queue is opened', async () => {
  const order = cardOnSale();
  const { searchParams, pathname } = new URL((await takePlace(order)).link ?? '', 'http://app');
  expect(pathname).toBe(routes.seckillLineUp);
  const { places } = standIn().world.flashSales.saleNamed(order.activityNo);
  expect(Object.fromEntries(searchParams)).toEqual({
    secKillToken: places[0]?.token,
    traceId: places[0]?.traceId,
    skuNo: order.skuId,
    activityNo: order.activityNo,
    productType: '0',
    lintUpWaitTime: '32',
  });
});

test.each([
  ['found among the customer’s orders', 0],
  ['the orders can’t be loaded either', 2],
])(
  'a request for a place is never repeated, even if its response is lost: %s',
  async (_, failures) => {
    const order = cardOnSale();
    loseAnswerOf(partIn);
    if (failures) standIn().switches.answer({ path: orderList, none: true, times: failures });
    const orders = `tabType=orders&tabIndex=0&activityNo=${order.activityNo}`;
    expect((await takePlace(order)).link).toBe(`${routes.seckillHome}?${orders}`);
    expect(timesAsked()).toBe(1);

    const next = cardOnSale();
    const { activityNo } = next;
    const another = {
      activityNo,
      traceId: 'T9',
      skuId: 'FC9-50',
      orderClientType: SeckillOrderStatus.LINE_UP,
    };
    standIn().switches.answer({ path: partIn, status: 502 });
    standIn().switches.answer({ path: orderList, data: { secKillOrderVoList: [another] } });
    expect(await takePlace(next)).toMatchObject({ code: 502, says: expect.any(String) });
    expect(timesAsked()).toBe(2);
  },
);

test('after an unreadable response, the orders show whether there is a place', async () => {
  const order = cardOnSale();
  const { activityNo, skuId } = order;
  const attempt = () => {
    standIn().switches.answer({ path: partIn, data: {} });
    return takePlace(order);
  };
  expect(await attempt()).toMatchObject({ says: expect.stringMatching(/a problem/) });
  const place = { activityNo, skuId, traceId: 'T1', orderClientType: SeckillOrderStatus.LINE_UP };
  standIn().switches.answer({ path: orderList, data: { secKillOrderVoList: [place] } });
  expect((await attempt()).link).toContain(`${routes.seckillHome}?tabType=orders`);
});

const noToken = { isPartIn: '0', traceId: 'R', skuId: 9 };

test.each<[what: string, answer: object, says: RegExp, isOutdated: boolean]>([
  ['without a token there is no place', { data: noToken }, /didn't work/, true],
  ['too many people', { data: { isPartIn: 1 } }, /very busy/, false],
  ['as many cards as they may have', { data: { isPartIn: '2' } }, /^Two cards/, false],
  ['all gone, in the server’s words', { data: { isPartIn: '5', msg: 'Gone' } }, /^Gone$/, true],
  ['another price', { code: 8004, msg: 'New price' }, /^New price$/, true],
  ['a busy server', { code: 500001, msg: 'E-17' }, /very busy/, false],
])('%s: the customer reads why and can try again', async (_, answer, says, isOutdated) => {
  standIn().switches.answer({ path: partIn, ...answer });
  const outcome = await takePlace(card());
  expect(outcome).toMatchObject({ says: expect.stringMatching(says), isOutdated });
  expect(outcome.link).toBeUndefined();
  expect(callsTo(orderList)).toEqual([]);
});

test('an item already won leads to its payment', async () => {
  standIn().switches.answer({ path: partIn, data: { isPartIn: 3 } });
  const order = card({ activityNo: 'A&B' });
  expect(await takePlace(order)).toMatchObject({
    says: "It's yours! Pay for it now",
    link: `${routes.seckillHome}?tabType=orders&tabIndex=2&payWait=true&activityNo=A%26B`,
  });
});

test('an expired session is left to the page', async () => {
  signOut();
  expect(await takePlace(card())).toEqual({ code: -1 });
});
