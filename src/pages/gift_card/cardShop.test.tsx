import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import type { AnyPage } from '#/framework/page';
import { stores } from '#/store/registry';
import { signIn, signInAs, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import { articleOf, type Denomination } from '../../../server/world/giftCards/catalogue';
import GiftCardStorePage from '.';
import GiftCardPurchasePage from './purchase_detail/purchase_detail';
import GiftCardThemeDetailPage from './theme_detail';

const order = '/api/service-order/vip/order/submit';
const prepay = '/api/service-order/vip/combination/prepay';
const bought = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
const menu = '/api/service-portal/vip/member-mall/menu';

let customer: Customer;
let pages: AnyPage[] = [];
let opened: string[];

beforeEach(async () => {
  await AsyncStorage.clear();
  feedbackState.clear();
  opened = noteOpened();
  signOut();
  customer = signIn();
});
afterEach(() => {
  for (const page of pages) page.dispose();
  pages = [];
  jest.restoreAllMocks();
});

const world = () => standIn().world;
const switches = () => standIn().switches;
async function show<T extends AnyPage>(page: T): Promise<T> {
  pages.push(page);
  await showPage(page);
  return page;
}
/** Opens the purchase page without data from the previous page, as after a reload. */
const offer = (id: number) => show(new GiftCardPurchasePage({ id: String(id) }));
const cards = () => world().giftCards.of(customer);
const asked = (wanted: string) => switches().calls.filter(({ path }) => path === wanted).length;
const orders = () => asked(order);
const [cake, strawberry, fireworks, moon, chestnut] = [711, 712, 731, 733, 735];

test('the shop lists cards by theme, and its links work after a reload', async () => {
  await show(new GiftCardStorePage({}));
  // The last theme has only two cards, so it needs no "More" link.
  expect(screen.getAllByRole('heading')).toHaveLength(4);
  expect(screen.getAllByRole('link', { name: 'More' })).toHaveLength(3);
  await press('Half price, daily', 'link');
  fireEvent.press(screen.getAllByRole('link', { name: 'More' })[2] ?? {});
  fireEvent.press(screen.getByRole('link', { name: 'Happy New Year' }));
  const theme = { themeId: '73', themeName: 'Seasons and holidays', shopId: '1' };
  expect(opened).toEqual([
    'to /pages/seckill/index?activityNo=NOON',
    `to ${routes.giftCardThemeDetail}?${new URLSearchParams(theme)}`.replaceAll('+', '%20'),
    `to ${routes.giftCardPerchaseDetail}?id=${fireworks}`,
  ]);
  screen.unmount();

  await show(new GiftCardThemeDetailPage(theme));
  const first = screen.getAllByRole('link').map((card) => card.props['aria-label']);
  screen.unmount();
  await show(new GiftCardThemeDetailPage(theme));
  expect(screen.getAllByRole('link').map((card) => card.props['aria-label'])).toEqual(first);
  await press('Chestnut season', 'link');
  expect(opened.at(-1)).toBe(`to ${routes.giftCardPerchaseDetail}?id=${chestnut}`);
});

test('the shop works without advertisements and can reload its cards', async () => {
  switches().answer({ path: '/api/service-portal/vip/openapi/v2/ads', none: true });
  switches().answer({ path: menu, data: { category_list: [{ id: 'x' }] } });
  await show(new GiftCardStorePage({}));
  await press('Reload');
  expect(screen.getByRole('link', { name: 'Make a wish' })).toBeOnTheScreen();
});

test('advertisements change with their hash code, and an ended session closes the shop', async () => {
  const page = await show(new GiftCardStorePage({}));
  const ad = (id: number, content: string) => ({ id, content, image_url: '/ad.png', type: '2' });
  const comeBack = async (hash_code: string, ads: object[]) => {
    switches().answer({
      path: '/api/service-portal/vip/openapi/v2/ads',
      data: { hash_code, shop_advertise: ads },
    });
    await act(() => {
      page.componentDidShow();
      return settled();
    });
  };
  await comeBack('a', [ad(1, 'Autumn')]);
  expect(screen.queryByRole('link', { name: 'Half price, daily' })).toBeNull();
  await comeBack('a', [ad(2, 'Winter')]);
  expect(screen.getAllByRole('link', { name: 'Autumn' })).not.toHaveLength(0);
  const unnumbered = (content: string) => ({ ...ad(0, content), id: undefined });
  await comeBack('c', [unnumbered('Spring'), unnumbered('Summer')]);
  for (const name of ['Spring', 'Summer']) {
    expect(screen.getByLabelText(name, { includeHiddenElements: true })).toBeOnTheScreen();
  }

  switches().answer({ path: menu, code: 401011 });
  await comeBack('b', []);
  expect(screen.queryByRole('link', { name: 'Autumn' })).toBeNull();
  expect(opened).toEqual([`tab ${routes.my}`]);
});

test('a customer who gives a card or keeps it for later returns to their own cards', async () => {
  await show(new GiftCardStorePage({}));
  const current = () => screen.getAllByRole('tab', { selected: true })[0];
  act(() => tellOfCards(5));
  expect(current()).toHaveTextContent('Buy a card');
  act(() => tellOfCards(2));
  expect(current()).toHaveTextContent('My cards');
  screen.unmount();
  await show(new GiftCardStorePage({ tab: '1' }));
  expect(current()).toHaveTextContent('My cards');
});

test.each<[what: string, id: number, chosen: string, button: string, canBuy: boolean]>([
  ['the first value', cake, '￥50', 'Buy for ￥50', true],
  ['the first value that is left', moon, '￥100', 'Buy for ￥100', true],
  ['a card that is sold out', chestnut, '￥50', 'Sold out', false],
  ['no permission to buy cards', cake, '￥50', 'Not available', false],
])('the initial choice with %s', async (what, id, chosen, button, canBuy) => {
  if (what.startsWith('no permission')) customer.features = [];
  await offer(id);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(chosen);
  expect(screen.getByRole('button', { name: button, disabled: !canBuy })).toBeOnTheScreen();
});

test('a card that isn’t sold any more links to other cards', async () => {
  await offer(999);
  expect(screen.getByRole('button', { name: 'See other cards' })).toBeOnTheScreen();
});

test('the purchase page links to both documents that the customer agrees to', async () => {
  await offer(cake);
  const [use, charter] = ['Tessivo gift card terms', 'Prepaid card terms'];
  const sentence = `By buying a card, you agree to the ${use} and the ${charter}`;
  expect(screen.getByText(sentence)).toBeOnTheScreen();
  await press(use, 'link');
  await press(charter, 'link');
  const titles = opened.map((page) => new URLSearchParams(page.split('?')[1]).get('title'));
  expect(titles).toEqual([use, charter]);
});

test('a cancelled payment can be repeated, and two taps buy one card', async () => {
  await offer(strawberry);
  await press(/￥110/, 'radio');
  expect(screen.getByText(/￥10 on us/)).toBeOnTheScreen();
  await press('Buy for ￥100');
  await press('取消');
  expect(feedbackState.shown?.title).toBe('Purchase cancelled');
  await pass(900);
  await press('Buy for ￥100');
  expect([orders(), cards(), opened]).toEqual([1, [], []]);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/^￥110/);

  await pass(100);
  fireEvent.press(screen.getByRole('button', { name: 'Buy for ￥100' }));
  await press('Buy for ￥100');
  await press('确认支付');
  await pass(1000);
  expect(cards()).toMatchObject([{ amount: 11_000 }]);
  const [{ no } = { no: '' }] = world().giftCardSales.boughtBy(customer);
  expect(opened).toEqual([`to ${routes.giftCardDetail}?orderNo=${no}&from=cardMenu&isTradeSucc=1`]);
  // A later login must not repeat the purchase, but another tap does.
  await act(async () => stores.user.loginHandleCallBack());
  await pass(1000);
  expect(orders()).toBe(1);
  await press('Buy for ￥100');
  await press('确认支付');
  await pass(100);
  expect(cards()).toHaveLength(2);
});

test.each(['the payment fails', 'the messenger isn’t installed'])(
  'if %s, the customer learns where to look for the card',
  async (what) => {
    await offer(cake);
    const isMissing = what !== 'the payment fails';
    if (isMissing) jest.spyOn(WeChatSdk, 'isWXAppInstalled').mockResolvedValue(false);
    await press('Buy for ￥50');
    if (!isMissing) await press('支付失败');
    expect(feedbackState.shown?.title).toMatch(/If you've paid, check your purchases/);
  },
);

test('a lost order isn’t requested again until the next tap, which creates a new one', async () => {
  await offer(cake);
  loseAnswerOf(order);
  await press('Buy for ￥50');
  expect([orders(), cards()]).toEqual([1, []]);
  await press('Got it');
  await pass(1000);
  await press('Buy for ￥50');
  await press('确认支付');
  await pass(100);
  expect([orders(), cards().length]).toEqual([2, 1]);
});

test.each([
  ['when they order', order],
  ['when they pay', prepay],
])('a customer whose session ends %s logs in and continues the purchase', async (_, path) => {
  await offer(strawberry);
  await press(/￥110/, 'radio');
  switches().answer({ path, code: 1002 });
  await press('Buy for ￥100');
  await pass(1000);
  expect(screen.getByRole('heading', { name: 'Welcome to Zolvea' })).toBeOnTheScreen();
  await act(async () => {
    signInAs(customer);
    stores.user.loginHandleCallBack();
    await settled();
  });
  await press('确认支付');
  await pass(100);
  expect(cards()).toMatchObject([{ amount: 11_000 }]);
});

test('a purchase doesn’t continue if another customer logs in', async () => {
  await offer(strawberry);
  switches().answer({ path: order, code: 1002 });
  await press('Buy for ￥50');
  await pass(1000);
  await act(async () => {
    signIn({ phone: '13800000002' });
    stores.user.loginHandleCallBack();
    await settled();
  });
  await pass(1000);
  expect(orders()).toBe(1);
});

test('after a payment the card’s page opens without waiting for a slow server', async () => {
  await offer(cake);
  await press('Buy for ￥50');
  switches().answer({ path: bought, code: 7000002, times: 99 });
  await press('确认支付');
  expect(opened.at(-1)).toContain(routes.giftCardDetail);
  expect(asked(bought)).toBe(0);
});

test('the same card in two windows is one order, and another value creates another order', async () => {
  await offer(strawberry);
  await press('Buy for ￥50');
  await offer(strawberry);
  await press('Buy for ￥50');
  await press('确认支付');
  await press('确认支付');
  await pass(1000);
  expect([orders(), cards().length]).toEqual([1, 1]);

  await press('Buy for ￥50');
  await press('取消');
  await pass(1000);
  await press(/￥110/, 'radio');
  await press('Buy for ￥100');
  expect(orders()).toBe(3);
  expect(asked('/api/service-order/vip/mart/order/orderCancel')).toBe(0);
});

test('after a price change the card is ordered at the new price', async () => {
  await offer(cake);
  await press('Buy for ￥50');
  await press('取消');
  jest.replaceProperty(articleOf(cake * 10 + 1)?.denomination as Denomination, 'price', 6000);
  await offer(cake);
  await press('Buy for ￥60');
  await press('确认支付');
  await pass(100);
  const bought = world().giftCardSales.boughtBy(customer);
  expect([orders(), cards().length, bought.length]).toEqual([2, 1, 1]);
});

test('an expired order is replaced by a new one', async () => {
  await offer(cake);
  await press('Buy for ￥50');
  await press('取消');
  jest.setSystemTime(Date.now() + 16 * 60_000);
  world().catchUp();
  await pass(1000);
  await press('Buy for ￥50');
  await press('确认支付');
  await pass(100);
  expect([orders(), cards().length]).toEqual([2, 1]);
});

test.each([true, false])(
  'a payment without a response is checked before the next order (same card: %s)',
  async (isSame) => {
    await offer(strawberry);
    await press('Buy for ￥50');
    switches().answer({ path: bought, none: true, times: 20 });
    await press('已付款，但应用收不到结果');
    await pass(11_000);
    expect(feedbackState.shown?.title).toMatch(/If you've paid, check your purchases/);

    await pass(1000);
    switches().reset();
    if (!isSame) await press(/￥110/, 'radio');
    await press(/^Buy for/);
    await pass(100);
    expect([orders(), cards().length]).toEqual([0, 1]);
    if (isSame) expect(opened.at(-1)).toContain(routes.giftCardDetail);
    else expect(feedbackState.shown?.title).toMatch(/bought earlier/);

    // The message appears once; the next tap buys another card.
    await pass(1000);
    await press(/^Buy for/);
    await press('确认支付');
    await pass(100);
    expect([orders(), cards().length]).toEqual([1, 2]);
  },
);

test.each([true, false])(
  'no card is ordered while the outcome of the last payment is unknown (same card: %s)',
  async (isSame) => {
    await offer(strawberry);
    await press('Buy for ￥50');
    switches().answer({ path: bought, code: 500000, times: 99 });
    await press('已付款，但应用收不到结果');
    await pass(12_000);
    act(() => feedbackState.clear());
    if (!isSame) await press(/￥110/, 'radio');
    await press(/^Buy for/);
    expect([orders(), asked(prepay), cards().length]).toEqual([1, 1, 1]);
    expect(feedbackState.shown?.title).toMatch(/If you've paid, check your purchases/);
  },
);

test('a cancelled card whose number the server answers with an error bars others for half an hour', async () => {
  await offer(strawberry);
  await press('Buy for ￥50');
  switches().answer({ path: bought, code: 500, times: 99 });
  await press('取消');
  await pass(60_000);
  await press(/￥110/, 'radio');
  await press('Buy for ￥100');
  await pass(1000);
  expect(orders()).toBe(1);
  expect(feedbackState.shown?.title).toMatch(/If you've paid, check your purchases/);

  jest.setSystemTime(Date.now() + 30 * 60_000);
  await press('Buy for ￥100');
  await press('确认支付');
  await pass(100);
  expect(cards()).toMatchObject([{ amount: 11_000 }]);
});

test('a card whose payment the server doesn’t begin again is ordered anew', async () => {
  await offer(strawberry);
  await press('Buy for ￥50');
  await press('取消');
  switches().answer({ path: prepay, code: 500, times: 2 });
  // Until then, money may still arrive for the first order.
  for (const wait of [1000, 30_000]) {
    await pass(wait);
    await press('Buy for ￥50');
    await press('Got it');
    expect(orders()).toBe(1);
  }
  await pass(1000);
  await press('Buy for ￥50');
  await press('确认支付');
  await pass(100);
  expect([orders(), cards().length]).toEqual([2, 1]);
});

test('a card that was paid half an hour ago isn’t bought again though the server can’t say so at first', async () => {
  await offer(strawberry);
  await press('Buy for ￥50');
  switches().answer({ path: bought, none: true, times: 99 });
  await press('已付款，但应用收不到结果');
  await pass(12_000);
  switches().reset();
  jest.setSystemTime(Date.now() + 31 * 60_000);
  switches().answer({ path: bought, code: 500 });
  switches().answer({ path: prepay, code: 1161, msg: 'Already paid' });
  for (const _ of [1, 2]) {
    await press('Buy for ￥50');
    await pass(4000);
  }
  expect([orders(), cards().length]).toEqual([0, 1]);
});

test.each([{ code: 7000002 }, { data: null }])(
  'a second purchase of the same card is refused while the first one is being processed: %o',
  async (answer) => {
    await offer(cake);
    await press('Buy for ￥50');
    switches().answer({ path: bought, times: 99, ...answer });
    await press('已付款，但应用收不到结果');
    await pass(12_000);
    switches().answer({ path: prepay, code: 1161, msg: 'It’s paid' });
    await press('Buy for ￥50');
    await pass(1000);
    await press('Pay now');
    await pass(1000);
    expect([orders(), cards().length]).toEqual([1, 1]);
    expect(screen.getByText('It’s paid')).toBeOnTheScreen();
  },
);

test('a refusal shows the server’s message, and a finished payment doesn’t navigate after the customer has left', async () => {
  await offer(cake);
  const refusal = { code: 2003, msg: 'Error 2003', message: 'The price has changed' };
  switches().answer({ path: order, text: JSON.stringify(refusal) });
  await press('Buy for ￥50');
  expect(screen.getByText('The price has changed')).toBeOnTheScreen();
  await press('Got it');
  await pass(1000);

  await press('Buy for ￥50');
  act(() => setCurrentFrame(new PageFrame()));
  await press('确认支付');
  await pass(100);
  expect([cards().length, opened]).toEqual([1, []]);
});

test('the last card is sold once, and is then shown as sold out', async () => {
  await offer(moon);
  const piece = articleOf(7332)?.denomination as Denomination;
  jest.replaceProperty(piece, 'stock', 1);
  world().giftCardSales.order(world().customers.add({ phone: '13800000009' }), {
    skuId: piece.id,
    price: 100,
  });
  await press('Buy for ￥100');
  expect(screen.getByText(/^This card is sold out/)).toBeOnTheScreen();
  await press('Got it');
  expect(screen.getByRole('button', { name: 'Sold out', disabled: true })).toBeOnTheScreen();
});

test('one customer’s payment doesn’t affect the next customer', async () => {
  await offer(cake);
  await press('Buy for ￥50');
  switches().answer({ path: bought, none: true, times: 20 });
  await press('已付款，但应用收不到结果');
  await pass(12_000);
  switches().reset();

  const next = await act(async () => signIn({ phone: '13800000002' }));
  await act(settled);
  await press('Buy for ￥50');
  await press('确认支付');
  await pass(1000);
  const sold = world().giftCardSales.everyones();
  expect(sold.map((one) => one.customer)).toEqual([customer, next]);
  expect(opened.at(-1)).toContain(`orderNo=${sold[1]?.no}`);
});

test('a customer without an account has to log in before buying', async () => {
  signIn({ uid: 1 });
  await offer(cake);
  await press('Buy for ￥50');
  expect(orders()).toBe(0);
  expect(screen.getByRole('button', { name: /Log in/ })).toBeOnTheScreen();
});
