import { act, fireEvent, screen } from '@testing-library/react-native';
import type { PointsRecord } from '#/api/records/points';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { placeOrder } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import MyPointsPage from './index';
import { labelOf, pagesOf, placeOf, pointsOf } from './movement';

const record: PointsRecord = {
  id: '1',
  method: 1,
  scoreChange: 18,
  payment: 18,
  description: 'For your help',
  shopName: 'Coast Park',
  createAt: '2026-12-23 12:00:00',
  client: 1,
  orderNo: 'N1',
  sourceType: '',
};
const tea = `${routes.teaOrderDetail}?orderNo=N1`;

test.each<[Partial<PointsRecord>, string, string, number, string[]]>([
  [{}, 'Spent 18 yuan', 'Coast Park', 18, [tea]],
  [{ method: 2, scoreChange: -3 }, 'Promotion', 'Coast Park', -3, []],
  [{ method: 3 }, 'Points returned', 'Points mall', 18, [routes.myExchange]],
  [{ method: 4 }, 'For your help', '', 18, []],
  [{ method: 8 }, '', 'Coast Park', 18, []],
  [{ method: 2, sourceType: 'MemberCardRecord' }, 'Promotion', 'Coast Park', 18, []],
  // A purchase at a till has no order number.
  [{ orderNo: '' }, 'Spent 18 yuan', 'Coast Park', 18, []],
  [{ method: 10, payment: 0 }, 'Refunded 0 yuan', 'Coast Park', -18, [tea]],
  [{ method: 11 }, 'Gift redeemed', 'Points mall', -18, [routes.myExchange]],
  [{ method: 12 }, 'Refunded 18 yuan', 'Coast Park', -18, []],
  [{ method: 17 }, 'Card cover', 'Coast Park', -18, [routes.themeManagement]],
  [{ client: 6 }, 'Spent 18 yuan', 'Zolvea Store', 18, [`${routes.mallOrderDetail}?orderNo=N1`]],
  [
    { method: 12, sourceType: 'MemberCardRecord' },
    'Refunded 18 yuan',
    'Coast Park',
    -18,
    [routes.purchaseCardRecord],
  ],
  [
    { sourceType: 'MemberCardRecord' },
    'Spent 18 yuan',
    'Coast Park',
    18,
    [tea, routes.purchaseCardRecord],
  ],
])('%j reads "%s", "%s", %i points', async (change, label, place, points, pages) => {
  await LangStore.setLang('en-US');
  const texts = LangStore.getLang('en-US', 'member');
  const movement = { ...record, ...change };
  expect([labelOf(movement, texts), placeOf(movement, texts), pointsOf(movement)]).toEqual([
    label,
    place,
    points,
  ]);
  expect(pagesOf(movement)).toEqual(pages);
});

test('a partial refund takes back a part of the points', async () => {
  const customer = signIn();
  const { orders, points } = standIn().world;
  const { no } = await placeOrder();
  const order = orders.byName(no);
  if (!order) throw new Error('Nothing was ordered');
  order.channel = order.payment;
  orders.settle(order);
  orders.till.payBack(order, 1200);
  const call = { say: () => '', localTime: () => '' };
  expect(points.recordsOf(customer, call)).toMatchObject([
    { method: 10, payment: 12, scoreChange: 12, orderNo: no },
    { method: 1, payment: 32, scoreChange: 32 },
    { method: 4, payment: 0, scoreChange: 200 },
  ]);
  expect(points.of(customer)).toBe(220);
});

test('an order earns points, and loses them when it is cancelled', async () => {
  const opened = noteOpened();
  signIn();
  const { orders } = standIn().world;
  const { no } = await placeOrder();
  const order = orders.byName(no);
  if (!order) throw new Error('Nothing was ordered');
  order.channel = order.payment;
  orders.settle(order);
  const page = new MyPointsPage({});
  await showPage(page);
  expect(screen.getByText('232')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Spent 32 yuan'));
  expect(opened).toEqual([`to ${routes.teaOrderDetail}?orderNo=${no}`]);
  orders.cancel(order);
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.getByText('200')).toBeOnTheScreen();
  expect(screen.getByText('Refunded 32 yuan')).toBeOnTheScreen();

  // The next customer doesn't see the old list, even if their own fails to load.
  standIn().switches.answer({ path: '/api/service-member/vip/member', status: 500, times: 9 });
  signIn({ phone: '13800000002' });
  await act(settled);
  expect(screen.queryByText('Refunded 32 yuan')).toBeNull();
  page.dispose();
  jest.restoreAllMocks();
});
