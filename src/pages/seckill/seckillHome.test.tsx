import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { logInAgain, signIn, signInAs, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import type { Customer } from '../../../server/world/customers';
import type { WantedSale } from '../../../server/world/flashSales/flashSales';
import SeckillHomePage from '.';
import { askForCard } from './_seckill/sale';

const activity = '/api/service-seckill/vip/seckill/activity';
const hour = 3_600_000;

let customer: Customer;
let page: SeckillHomePage;
let opened: string[];

beforeEach(() => {
  customer = signIn();
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(`redirect ${to}`));
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

async function open(sale: WantedSale = {}) {
  const activityNo = standIn().world.flashSales.start(sale);
  page = new SeckillHomePage({ activityNo });
  await showPage(page);
  return standIn().world.flashSales.saleNamed(activityNo);
}
/** Advances in steps, so that responses can arrive in between. */
async function later(ms: number) {
  for (let left = ms; left > 0; left -= 1000) {
    await act(async () => {
      jest.advanceTimersByTime(Math.min(left, 1000));
      await settled();
    });
  }
}
const press = async (name: string | RegExp, taps = 1) => {
  const [button = {}] = screen.getAllByRole('button', { name });
  await act(async () => {
    for (let tap = 0; tap < taps; tap += 1) fireEvent.press(button);
    await settled();
  });
};
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const asked = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === `${activity}/${path}`).length;

test('a sale starts and ends on time by itself, even if the phone’s clock is wrong', async () => {
  standIn().world.clock.set(Date.now() - hour);
  await open({ startsIn: 65, lasts: 60 });
  expect(screen.getByRole('timer', { name: '00:01:05' })).toBeOnTheScreen();
  await press(/A good cup/);
  expect(shown("The sale hasn't begun yet")).toBe(true);
  expect(shown('Get it')).toBe(false);

  // The server is busy when the sale starts.
  standIn().switches.answer({ path: `${activity}/products/list`, code: 500001, times: 2 });
  await later(64_900);
  expect(shown('Get it')).toBe(false);
  await later(200);
  expect(shown('Get it')).toBe(true);
  expect(screen.getByRole('timer', { name: '00:00:59' })).toBeOnTheScreen();

  await later(58_000);
  expect(shown('Get it')).toBe(true);
  await later(3000);
  expect(shown('Get it')).toBe(false);
  expect(shown(/^The sale is over/)).toBe(true);
});

test.each([
  ['soonest', 0, 1],
  ['latest', 0.999, 30],
])(
  'phones refresh a sale within half a minute after its start: the %s',
  async (_, random, delay) => {
    jest.spyOn(Math, 'random').mockReturnValue(random);
    await open({ startsIn: 10 });
    await later(10_000 + (delay - 1) * 1000);
    expect(shown('Get it')).toBe(true);
    expect(asked('products/list')).toBe(1);
    await later(1000);
    expect(asked('products/list')).toBe(2);
  },
);

test('a sale below another page isn’t refreshed', async () => {
  await open({ startsIn: 10 });
  await later(11_000);
  act(() => setCurrentFrame(new PageFrame()));
  await later(30_000);
  expect(asked('products/list')).toBe(1);
});

test('a sale that shows its products only at the start is refreshed right away', async () => {
  const hidden = { activityWaitTime: 10, activityRemainderTime: 100, active: false };
  standIn().switches.answer({ path: `${activity}/products/list`, data: hidden });
  await open();
  await later(11_000);
  expect(shown('Get it')).toBe(true);
});

test.each([undefined, 0, ''])(
  'a sale starts on time even if the server doesn’t say when it ends: %j',
  async (activityRemainderTime) => {
    jest.spyOn(Math, 'random').mockReturnValue(0.999);
    const secKillProductDtoList = [{ productId: 'C', name: 'A good cup', saleFee: 50 }];
    const data = { activityWaitTime: 10, activityRemainderTime, secKillProductDtoList };
    standIn().switches.answer({ path: `${activity}/products/list`, data });
    await open();
    await later(11_000);
    expect([shown('Get it'), shown(/^The sale is over/)]).toEqual([true, false]);
    expect(asked('products/list')).toBe(1);
  },
);

test('the countdown never goes up, even if the server rounds its seconds', async () => {
  await open({ lasts: 100 });
  await later(400);
  await press('Refresh');
  expect(screen.getByRole('timer', { name: '00:01:39' })).toBeOnTheScreen();
});

test('a sale is requested on opening, on returning and after a double tap, but not periodically', async () => {
  await open();
  const tap = async (name: string, taps = 1) => {
    for (let tapped = 0; tapped < taps; tapped += 1)
      fireEvent.press(screen.getByRole('tab', { name }));
    await act(settled);
    return asked('products/list');
  };
  await later(30_000);
  expect(asked('products/list')).toBe(1);
  expect(await tap('Sale')).toBe(1);
  expect(await tap('Sale', 3)).toBe(2);
  await tap('My orders');
  expect(await tap('Sale')).toBe(3);
  page.componentDidShow();
  await act(settled);
  expect(asked('products/list')).toBe(4);
});

interface EmptySale {
  moment: string;
  sale?: WantedSale;
  data?: object;
  says: RegExp;
  tap?: string;
}

test.each<EmptySale>([
  { moment: 'everything is gone', sale: { pieces: 0 }, says: /^Everything is gone/ },
  {
    moment: 'it is over',
    sale: { startsIn: -60, lasts: 30 },
    says: /come earlier/i,
    tap: 'The sale is over',
  },
  {
    moment: 'the shop has ended it',
    data: {
      active: false,
      activityRemainderTime: '600',
      secKillProductDtoList: [{ productId: 'C', name: 'A good cup', saleFee: '9.90' }, null, 5],
    },
    says: /ended early/,
    tap: 'The sale is over',
  },
])('$moment: the page says so and sells nothing', async ({ sale, data, says, tap }) => {
  if (data) standIn().switches.answer({ path: `${activity}/products/list`, data });
  await open(sale);
  expect(shown(says)).toBe(true);
  expect(shown('Get it')).toBe(false);
  await press(/A good cup/);
  if (tap) expect(shown(tap)).toBe(true);
  expect(asked('product/detail')).toBe(0);
});

test('two taps on the button take one place in the queue for the chosen value', async () => {
  const { places } = await open();
  await press(/A good cup/);
  fireEvent.press(screen.getByRole('radio', { name: '￥200' }));
  await press('Get it for ￥100', 2);
  expect(places.map(({ article }) => article.worth)).toEqual([20_000]);
  expect(opened).toHaveLength(1);
  expect(opened[0]).toContain(`to ${routes.seckillLineUp}?secKillToken=${places[0]?.token}`);
});

test('who leaves before the answer hears where the result will be', async () => {
  await open();
  await press(/A good cup/);
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Get it for ￥50' }));
    setCurrentFrame(new PageFrame());
    await settled();
  });
  expect([opened, shown(/^See “My orders”/)]).toEqual([[], true]);
});

test('the sheet shows that a value is sold out and keeps it selected', async () => {
  const { plan } = await open();
  await press(/A good cup/);
  for (const article of plan.articles) if (article.worth === 10_000) article.pieces = 0;
  await press('Get it for ￥50');
  expect(screen.getByRole('alert')).toHaveTextContent(/^All gone. Come earlier/);
  expect(screen.getByRole('button', { name: 'All gone' })).toBeDisabled();
  fireEvent.press(screen.getByRole('radio', { name: '￥200' }));
  // Each attempt is followed by a pause.
  expect(screen.getByRole('button', { name: 'Please wait (1s)' })).toBeDisabled();
  await later(1000);
  expect(screen.getByRole('button', { name: 'Get it for ￥100' })).toBeEnabled();
  expect(opened).toEqual([]);
});

test('the sheet shows the name of the card itself, because the list of a sale only names goods', async () => {
  await open();
  const skuNoInfoList = [{ skuNo: 'A', skuId: 1, saleFee: 5 }];
  const shopItemDetailDTO = { name: 'For a friend', skuNoInfoList };
  standIn().switches.answer({ path: `${activity}/product/detail`, data: { shopItemDetailDTO } });
  await press(/A good cup/);
  expect(shown('For a friend')).toBe(true);
});

test('a guest has to log in and then sees the sale', async () => {
  signOut();
  await open();
  expect(shown('Welcome to Zolvea')).toBe(true);
  expect(asked('products/list')).toBe(0);
  await act(async () => {
    signInAs(customer);
    await settled();
  });
  expect(shown('Welcome to Zolvea')).toBe(false);
  expect(shown('Get it')).toBe(true);
});

test('a customer whose session ended logs in and sees the card that they tapped', async () => {
  await open();
  standIn().switches.answer({ path: `${activity}/product/detail`, code: 1002 });
  await press(/A good cup/);
  expect(shown('Welcome to Zolvea')).toBe(true);
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  expect(screen.getByRole('button', { name: 'Get it for ￥50' })).toBeEnabled();
});

test('the next customer sees neither the orders nor the open card of the last one', async () => {
  await open();
  await press(/A good cup/);
  await press('Get it for ￥50');
  await press('Refresh');
  expect(shown('1')).toBe(true);
  await press(/A good cup/);
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(shown('1')).toBe(false);
  expect(screen.queryByRole('radio')).toBeNull();
  expect(shown('Get it')).toBe(true);
});

test('a customer who has already won is taken to the payment first', async () => {
  const { plan } = await open();
  standIn().switches.answer({ path: `${activity}/part/in`, data: { isPartIn: '3' } });
  await press(/A good cup/);
  await press('Get it for ￥50', 2);
  expect(shown("It's yours! Pay for it now")).toBe(true);
  expect(opened).toEqual([]);
  await later(2000);
  const orders = `tabType=orders&tabIndex=2&payWait=true&activityNo=${plan.no}`;
  expect(opened).toEqual([`redirect ${routes.seckillHome}?${orders}`]);
});

test('goods open in the department store with the terms of the sale', async () => {
  await open({ kind: 'goods' });
  const [tin = {}] = screen.getAllByRole('link', { name: /tin/i });
  await act(async () => {
    fireEvent.press(tin);
    await settled();
  });
  expect(opened).toEqual([`to ${routes.mallFusionProductDetail}?itemNo=3011&isSeckill=true`]);
});

test('the available values of a card come first, and it has the id in the request', async () => {
  const sku = (skuNo: string, saleOut: unknown) => ({ skuNo, skuId: 1, saleFee: '5', saleOut });
  const skuNoInfoList = [sku('A', 1), sku('B', false), {}, sku('C', true), sku('D', 0)];
  const shopItemDetailDTO = { skuNoInfoList };
  standIn().switches.answer({ path: `${activity}/product/detail`, data: { shopItemDetailDTO } });
  const { data } = await askForCard('P');
  expect(data?.productId).toBe('P');
  expect(data?.skuNoInfoList.map(({ skuNo }) => skuNo)).toEqual(['B', 'D', 'C', 'A']);
});

test.each<[what: string, path: string, data: object]>([
  ['a sale without content', 'products/list', {}],
  ['a sale with unreadable products', 'products/list', { active: 1, secKillProductDtoList: [{}] }],
  [
    'a card whose values have no price',
    'product/detail',
    { shopItemDetailDTO: { productId: 'P', skuNoInfoList: [{ skuId: 1 }] } },
  ],
])('%s is neither over nor sold out: it can be loaded again', async (_, path, data) => {
  standIn().switches.answer({ path: `${activity}/${path}`, data });
  await open();
  if (path === 'product/detail') await press(/A good cup/);
  expect(shown(/^All gone|^The sale is over/)).toBe(false);
  await press('Reload');
  expect(shown(/^Get it/)).toBe(true);
});
