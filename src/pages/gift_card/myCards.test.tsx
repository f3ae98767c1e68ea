import { act, screen, within } from '@testing-library/react-native';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { type RouteParams, routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import GiftCardStorePage from '.';
import MyGiftCardPage from './my_gift_card';
import UsedUpGiftCardPage from './use_up_card/use_up_card';

let customer: Customer;
let page: AnyPage;
let opened: string[];

beforeEach(() => {
  feedbackState.clear();
  opened = noteOpened();
  customer = signIn();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const world = () => standIn().world;
/** Gives the customer a card and returns its number. */
function give(picture: string, isActive = false, owner = customer) {
  const no = world().giftCardSales.give(owner, picture).card?.no ?? '';
  if (isActive) world().giftCards.activate(owner, no);
  return no;
}
const open = async (
  params: RouteParams['/pages/gift_card/my_gift_card/index'] = {},
  language?: string,
) => {
  page = new MyGiftCardPage(params);
  await showPage(page, language);
};
const titles = () => screen.getAllByRole('tab').map((tab) => within(tab).getByText(/./));
const counts = () => titles().map(({ props }) => props.children.join(''));
const current = () => screen.getByRole('tab', { selected: true });
const activation = '/api/service-member/vip/prepaid-card/active';
const myCards = '/api/service-member/vip/prepaid-card-record/my-card';

async function activate() {
  await press('Use it myself');
  await press('Activate');
  return feedbackState.shown?.title;
}

test('a customer sees their active, inactive and used-up cards', async () => {
  const { clock } = world();
  clock.set(clock.now());
  const cake = give('cake', true);
  clock.set(clock.now() + 1000);
  const love = give('love', true);
  give('spring');
  // The card that expires first is used up first.
  world().giftCards.spend(customer, 11_500, { orderNo: '1', shopId: 1 });
  await open();
  expect(counts()).toEqual(['Active(1)', 'Inactive(1)']);
  expect(screen.getByText('￥85.00')).toBeOnTheScreen();
  await press(/￥85/);
  await press('Used-up cards (1)', 'link');
  const changes = routes.giftCardConsumeRecord;
  expect(opened).toEqual([`to ${changes}?cardNo=${love}`, `to ${routes.useUpList}`]);
  expect(world().giftCards.hasNews(customer, 'INACTIVE-TAB')).toBe(true);

  await press(/^Inactive/, 'tab');
  await press(/^Active/, 'tab');
  await press(/^Inactive/, 'tab');
  // Opening the tab clears the notification dot each time.
  const seen = standIn().switches.calls.filter(({ path }) => path.endsWith('/event/trigger'));
  expect(seen).toHaveLength(2);
  await press('Send');
  expect(opened.at(-1)).toBe(`to ${routes.sendGiftCard}?pageFrom=1`);
  expect(world().giftCards.hasNews(customer, 'INACTIVE-TAB')).toBe(false);

  screen.unmount();
  page.dispose();
  page = new UsedUpGiftCardPage({});
  await showPage(page);
  await press(/￥0/);
  expect(opened.at(-1)).toBe(`to ${changes}?cardNo=${cake}`);
});

test.each([
  [12, 'The card is in your account'],
  [13, 'The card is in your account. You can activate 1 more'],
  [14, 'The card is in your account. You have reached the limit of 15 active cards'],
  [15, 'You can have 15 active cards at most'],
])('activating a card beside %i active ones shows "%s"', async (others, words) => {
  for (let count = 0; count < others; count += 1) give('cake', true);
  give('love');
  await open({ acceptTab: '1' });
  expect(await activate()).toBe(words);
  const isFull = others === 15;
  expect(current()).toHaveTextContent(isFull ? 'Inactive(1)' : `Active(${others + 1})`);
});

test.each([
  ['worked', true, true, /^The card is in your account$/],
  ['failed', false, true, /^Couldn't activate/],
  ['may have been', true, false, /^We didn't hear back/],
])(
  'the response to an activation is lost, and the activation %s',
  async (_, isDone, isFound, words) => {
    const no = give('love');
    await open({ acceptTab: '1' });
    if (isDone) world().giftCards.activate(customer, no);
    standIn().switches.answer({ path: activation, none: true });
    if (!isFound) standIn().switches.answer({ path: myCards, none: true });
    expect(await activate()).toMatch(words);
  },
);

test('a gift that nobody has taken can be cancelled', async () => {
  const no = give('love');
  world().giftCards.offer(customer, no, '');
  await open({ acceptTab: '1' });
  expect(screen.getByText('Sending')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Use it myself' })).toBeNull();
  await press('Cancel gift');
  await press('Take it back');
  expect(screen.getByRole('button', { name: 'Use it myself' })).toBeOnTheScreen();
  expect(screen.queryByText('Sending')).toBeNull();
});

test('changes on other pages are announced here once', async () => {
  await open({ exchange: '1' });
  expect(feedbackState.shown?.title).toBe('The card has been added to your account');
  expect(screen.getByRole('button', { name: 'Buy a card' })).toBeOnTheScreen();
  const hear = async (toastType?: number) => {
    await act(async () => {
      feedbackState.clear();
      tellOfCards(toastType);
      await settled();
    });
    return feedbackState.shown?.title;
  };
  give('love');
  expect(await hear(6)).toBeUndefined();
  expect(counts()).toEqual(['Active(0)', 'Inactive(1)']);
  expect(current()).toHaveTextContent('Active(0)');
  expect(await hear(2)).toMatch(/^Your card is under "Inactive"/);
  expect(current()).toHaveTextContent('Inactive(1)');
  expect(world().giftCards.hasNews(customer, 'INACTIVE-TAB')).toBe(false);
});

test('the shop announces a change only once, even if the cards are opened again', async () => {
  page = new GiftCardStorePage({ tab: '1', exchange: '1' });
  await showPage(page);
  expect(feedbackState.shown?.title).toBe('The card has been added to your account');
  await press('Buy a card', 'tab');
  await act(async () => {
    feedbackState.clear();
    // After a card was given, the customer returns to their own cards.
    tellOfCards(6);
    await settled();
  });
  expect(screen.getByText('No gift cards yet')).toBeOnTheScreen();
  expect(feedbackState.shown).toBeUndefined();
});

test('only ten inactive cards are shown, with an explanation', async () => {
  for (let count = 0; count < 12; count += 1) give('cake');
  await open({ acceptTab: '1' });
  expect(current()).toHaveTextContent('Inactive(12)');
  expect(screen.getAllByRole('button', { name: 'Send' })).toHaveLength(10);
  // If the ten wait for friends, this is the only way to send the others.
  expect(screen.getByText(/^Here are 10 of your 12 cards.*"Purchases"$/)).toBeOnTheScreen();
});

test.each([
  ['nothing', null],
  ['a list', []],
])('a response with %s removes no card', async (_, data) => {
  give('cake', true);
  await open();
  standIn().switches.answer({ path: myCards, code: 0, data });
  await act(async () => {
    tellOfCards(5);
    await settled();
  });
  expect(counts()).toEqual(['Active(1)', 'Inactive(0)']);
  await press(/Reload/);
  const cards = [null, 5, { cardName: 'x' }, { cardNo: '7', cardImage: 5, remainingAmount: 3 }];
  standIn().switches.answer({ path: myCards, code: 0, data: { usedPrepaidCardVos: cards } });
  await act(async () => {
    tellOfCards(5);
    await settled();
  });
  expect(screen.getByText('￥3')).toBeOnTheScreen();
});

test('the next customer sees their own cards', async () => {
  give('cake', true);
  await open();
  await act(async () => {
    customer = signIn({ phone: '13800000002' });
    await settled();
  });
  expect(counts()).toEqual(['Active(0)', 'Inactive(0)']);
});
