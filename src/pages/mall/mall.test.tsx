import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import '#/app/session';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import PointsMallHomePage from '.';
import { chosenGift } from './_mall/chosenGift';
import PointsMallDetailPage from './mall_detail';

const service = '/api/service-member';
const madeFirst = { id: 502, name: 'Priority coupon' };
const mug = 509;

let page: AnyPage;
let opened: string[];

beforeEach(() => {
  standIn().world.clock.set(Date.parse('2026-12-23T12:00:00+08:00'));
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

function member(points = 200, phone = '13800000001') {
  const customer = signIn({ phone });
  standIn().world.points.add(customer, { source: 'activity', points: points - 200 });
  return customer;
}
const open = async (made: AnyPage) => {
  page = made;
  await showPage(page);
};
const openGift = (id: number) => open(new PointsMallDetailPage({ id: String(id), type: '0' }));
const press = async (name: string, taps = 1) => {
  const button = screen.getByRole('button', { name });
  await act(async () => {
    for (let tap = 0; tap < taps; tap += 1) fireEvent.press(button);
    await settled();
  });
};
const comeBack = () =>
  act(async () => {
    page.componentDidShow();
    await settled();
  });
const spent = (path: string) =>
  standIn().switches.calls.filter((call) => call.path.startsWith(`${service}/mall_product/${path}`))
    .length;

test('gifts that are too dear are seen as such, until the points are there', async () => {
  const customer = member();
  await open(new PointsMallHomePage({}));
  expect(screen.getByText('60 points short')).toBeOnTheScreen();
  standIn().world.points.add(customer, { source: 'mission', points: 100 });
  await comeBack();
  expect(screen.getByText('300', { exact: true })).toBeOnTheScreen();
  expect(screen.queryByText('60 points short')).not.toBeOnTheScreen();
});

test('each area has its own gifts, whichever answer comes first', async () => {
  member();
  const home = new PointsMallHomePage({});
  await open(home);
  await act(() => home.lists.vy.loadMore());
  expect(home.lists.vy.records).toHaveLength(13);
  await comeBack();
  expect(home.lists.vy.records).toHaveLength(13);

  const [, stars] = screen.getAllByRole('tab');
  standIn().switches.answer({ path: `${service}/mall_product/productLst`, delay: 20 });
  home.componentDidShow();
  fireEvent.press(stars ?? {});
  await act(() => new Promise((resolve) => setTimeout(resolve, 60)));
  expect(screen.getByText('Jasmine tea tin')).toBeOnTheScreen();
  expect(screen.queryByText('Boba stickers')).not.toBeOnTheScreen();
  expect(screen.getByText('Join Nebbix to redeem these')).toBeOnTheScreen();
});

type Prepare = (customer: ReturnType<typeof member>) => void;
test.each<[why: string, id: number, prepare: Prepare, reason: string, way: string, page: string]>([
  [
    'it is too dear',
    mug,
    () => {},
    '600 points short',
    'Earn points',
    'to /pages/member/mission_center/index',
  ],
  [
    'it is for others',
    551,
    () => {},
    'Nebbix members only',
    'Find out more',
    'to /pages/member/open_nebbix/index',
  ],
  ['it has run out', 513, () => {}, 'Back soon', 'See other gifts', ''],
  [
    'the points are on hold',
    madeFirst.id,
    (customer) => standIn().world.points.setFrozen(customer, true),
    'Your points are on hold',
    'Contact us',
    'to /pages/protocol/want_talk',
  ],
  [
    'it was had as often as it may',
    551,
    (customer) => {
      customer.record.star_level = 1;
      for (const _ of [1, 2]) {
        standIn().world.points.add(customer, { source: 'activity', points: 120 });
        standIn().world.gifts.lock(customer, 551, null);
        standIn().world.gifts.exchange(customer, { id: 551 });
      }
    },
    'You’ve reached the limit for this gift',
    "See what you've redeemed",
    'to /pages/mall/my_exchange/index',
  ],
])(
  'who can’t have a gift reads why, and what to do: %s',
  async (_, id, prepare, reason, way, to) => {
    prepare(member());
    await openGift(id);
    expect(screen.getByText(reason.replace('’', "'"))).toBeOnTheScreen();
    await press(way);
    expect(opened).toEqual(to ? [to] : []);
  },
);

test('a coupon is exchanged once, and leads to the drinks', async () => {
  const customer = member();
  await openGift(madeFirst.id);
  await press('Redeem now', 2);
  await press('Redeem', 2);
  expect(standIn().world.points.of(customer)).toBe(150);
  expect(spent('exchange/')).toBe(1);
  await press('Order now');
  expect(opened).toEqual(['tab /pages/index/index']);
});

test('who says no has lost nothing', async () => {
  const customer = member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  await press('Not now');
  expect(standIn().world.points.free(customer)).toBe(200);
});

test('points that were spent in another window meanwhile aren’t offered again', async () => {
  const customer = member(60);
  await openGift(madeFirst.id);
  standIn().world.points.add(customer, { source: 'cover', points: -40 });
  await press('Redeem now');
  expect(screen.getAllByText('30 points short')).not.toHaveLength(0);
  expect(spent('exchangeLock')).toBe(0);
});

test('nobody reads of a failure while the points may be spent', async () => {
  member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  const { switches } = standIn();
  switches.answer({ path: `${service}/mall_product/exchange/`, none: true });
  switches.answer({ path: `${service}/vip/mall/order/list`, none: true, times: 2 });
  await press('Redeem');
  expect(screen.getByText(/Please see “Redeemed” for how it ended/)).toBeOnTheScreen();
  await press('Close');
  await press('Redeem now');
  await press('Redeem');
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
});

test('the next customer hears nothing of the last one’s exchange', async () => {
  member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  const { switches } = standIn();
  const exchange = `${service}/mall_product/exchange/`;
  switches.answer({ path: exchange, delay: 200 });
  fireEvent.press(screen.getByRole('button', { name: 'Redeem' }));
  await waitFor(() =>
    expect(switches.calls.some(({ path }) => path.startsWith(exchange))).toBe(true),
  );
  await act(async () => {
    member(90, '13800000002');
    await new Promise((resolve) => setTimeout(resolve, 300));
  });
  expect(screen.getByText('90')).toBeOnTheScreen();
  expect(screen.queryByText(/in your coupons now/)).not.toBeOnTheScreen();
  expect(screen.queryByText(/Couldn't/)).not.toBeOnTheScreen();
});

test('a gift that is sent home goes on with what was chosen of it, and only for its customer', async () => {
  member(1000);
  await openGift(mug);
  await press('Choose options');
  await press('Redeem');
  expect(screen.getByText('Please choose all the options')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('radio', { name: 'Tea green' }));
  expect(screen.getByRole('radio', { name: '450 ml' })).toBeDisabled();
  fireEvent.press(screen.getByRole('radio', { name: '300 ml' }));
  await press('Redeem');
  expect(opened).toEqual(['to /pages/mall/mall_sure_exchange/index']);
  expect(chosenGift()).toMatchObject({
    id: mug,
    score: 800,
    skuId: 5093,
    chosseSkus: [
      { name: 'Colour', value: 'Tea green' },
      { name: 'Size', value: '300 ml' },
    ],
  });
  await act(async () => {
    member(200, '13800000002');
    await settled();
  });
  expect(GetRoutePassParamSingleton().chooseProduct).toBeNull();
});
