import { act, fireEvent, screen } from '@testing-library/react-native';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';
import PointsMallLogisticsPage from '../mall_logistics';
import PointsMallExchangesPage from './index';

const madeFirst = 502;
const sleeve = { id: 508, oat: 5081 };

let customer: Customer;
let page: AnyPage;

beforeEach(() => {
  customer = signIn();
  standIn().world.points.add(customer, { source: 'activity', points: 3000 });
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

function redeem(id: number, sku_id: number | null = null) {
  const { addresses, gifts } = standIn().world;
  const address = addresses.of(customer)[0] ?? addresses.add(customer, aroundTheCorner(customer));
  gifts.lock(customer, id, sku_id);
  gifts.exchange(customer, { id, sku_id, address_id: address.id });
}

async function open(next: AnyPage) {
  page = next;
  await showPage(page);
}
const comeBack = () =>
  act(async () => {
    page.componentDidShow();
    await settled();
  });

test('a list with several pages keeps its length after a refresh', async () => {
  for (let count = 0; count < 25; count += 1) redeem(madeFirst);
  const list = new PointsMallExchangesPage({});
  await open(list);
  await act(() => list.list.loadMore());
  const before = list.list.records.length;
  expect(before).toBeGreaterThan(10);
  await comeBack();
  expect(list.list.records).toHaveLength(before);
  await act(() => list.list.loadMore());
  expect(new Set(list.list.records.map(({ id }) => id)).size).toBe(25);
  expect(list.list.isComplete).toBe(true);
});

test('a physical gift links to its parcel, a coupon to the coupons', async () => {
  const opened = noteOpened();
  redeem(sleeve.id, sleeve.oat);
  redeem(madeFirst);
  await open(new PointsMallExchangesPage({}));
  expect(screen.getByText('Colour: Oat')).toBeOnTheScreen();
  expect(screen.getByText('To be sent')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('link', { name: 'my coupons' }));
  fireEvent.press(screen.getByRole('button', { name: 'Track parcel' }));
  expect(opened).toEqual(['to /pages/coupon/index', 'to /pages/mall/mall_logistics/index?id=8001']);
});

test('a parcel shows its status until it arrives', async () => {
  redeem(sleeve.id, sleeve.oat);
  const { gifts } = standIn().world;
  const no = String(gifts.underWay()[0]?.no);
  await open(new PointsMallLogisticsPage({ id: '8001' }));
  expect(screen.getByText('To be sent')).toBeOnTheScreen();
  expect(screen.getByText('Order placed')).toBeOnTheScreen();
  for (const [state, event] of [
    ['Sent', 'The courier has your parcel'],
    ['Completed', 'The parcel has arrived'],
  ] as const) {
    gifts.bringTo(no, 'next');
    await comeBack();
    expect(screen.getByText(state)).toBeOnTheScreen();
    expect(screen.getByText(event)).toBeOnTheScreen();
  }
  expect(gifts.underWay()).toEqual([]);
});

test('a cancelled gift is shown as such, and a message tells that the points were returned', async () => {
  redeem(sleeve.id, sleeve.oat);
  const { gifts, messages, points } = standIn().world;
  gifts.bringTo(String(gifts.underWay()[0]?.no), 'cancelled');
  expect(points.of(customer)).toBe(3200);
  expect(messages.of(customer)[0]?.content['en-US']).toMatch(/Cup sleeve.*350 points are back/);
  await open(new PointsMallExchangesPage({}));
  expect(screen.getByText('Cancelled')).toBeOnTheScreen();
});

test('customers can’t see each other’s parcels', async () => {
  redeem(sleeve.id, sleeve.oat);
  signIn({ phone: '13800000002' });
  await open(new PointsMallLogisticsPage({ id: '8001' }));
  expect(screen.getByText('There is no such exchange')).toBeOnTheScreen();
});

test('the list and the parcel survive incomplete records', async () => {
  const { switches } = standIn();
  const holed = { id: 1, name: 'Cup sleeve', score: 350, mall_type: 2, specifications: [null] };
  const path = '/api/service-member/vip/mall/order';
  switches.answer({ path: `${path}/list`, data: { data: [holed, null], meta: null } });
  await open(new PointsMallExchangesPage({}));
  expect(screen.getByText('Cup sleeve')).toBeOnTheScreen();
  const order = { no: 'G1', name: 'Cup sleeve', express: null };
  switches.answer({ path: `${path}/detail`, data: { order, traces: [null] } });
  await open(new PointsMallLogisticsPage({ id: '1' }));
  expect(screen.getByText('Order G1')).toBeOnTheScreen();
  const traces = [{ remark: 'On its way' }];
  switches.answer({ path: `${path}/detail`, data: { order: null, traces } });
  await open(new PointsMallLogisticsPage({ id: '1' }));
  expect(screen.getByText('On its way')).toBeOnTheScreen();
  switches.answer({ path: `${path}/list`, none: true });
  await open(new PointsMallExchangesPage({}));
  expect(screen.getByRole('button', { name: 'Reload' })).toBeOnTheScreen();
});
