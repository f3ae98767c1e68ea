import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, cleanup, fireEvent, screen } from '@testing-library/react-native';
import type { AnyPage } from '#/framework/page';
import { endApp } from '#/testing/restart';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';

/** The modules of the app that runs now. Each start has its own. */
async function startApp() {
  await import('#/app/session');
  const { stores } = await import('#/store/registry');
  await stores.user.restored;
  const { showPage } = await import('#/testing/render');
  const { noteOpened } = await import('#/testing/opened');
  const { ShareApi } = await import('#/adapter/share');
  const { Navigator } = await import('#/adapter/navigate');
  const { feedbackState } = await import('#/framework/feedbackState');
  const { pages } = await import('./pages');
  const never = new Promise(() => {});
  return {
    ...(await import('#/testing/customer')),
    opened: noteOpened(),
    shared: jest.spyOn(ShareApi, 'shareToFriend').mockReturnValue(never),
    back: jest.spyOn(Navigator, 'back').mockImplementation(() => {}),
    told: () => feedbackState.shown?.title,
    async open(path: keyof typeof pages, params = {}) {
      await act(async () => {
        cleanup();
        await settled();
      });
      const PageClass = pages[path] as new (params: object) => AnyPage;
      await showPage(new PageClass(params));
    },
  };
}

let app: Awaited<ReturnType<typeof startApp>>;
let me: Customer;
let cardNo: string;
const gifts = () => standIn().world.giftCards;
const gift = () => gifts().sent(me)[0];

const seeCards = () => app.open('pages/gift_card/my_gift_card/index', { acceptTab: '1' });
const seeLetter = () => app.open('pages/gift_card/send_gift_card/index');

beforeEach(async () => {
  await AsyncStorage.clear();
  await endApp();
  app = await startApp();
  me = app.signIn();
  cardNo = standIn().world.giftCardSales.give(me, 'cake').card?.no ?? '';
  await seeCards();
  await press('Send');
  await seeLetter();
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['its code has arrived', 'Happy birthday'],
  ['its code was lost', 'Happy birthday'],
  ['nothing was written', ''],
])('a gift that the phone closed before it was sent can be sent later: %s', async (what, words) => {
  const isLost = what === 'its code was lost';
  fireEvent.changeText(screen.getByLabelText('Write a few words'), words);
  if (isLost) loseAnswerOf('/sender-code');
  await press("It's ready");
  const first = gift();
  expect(first?.remark).toContain(words);

  await endApp();
  app = await startApp();
  await seeCards();
  await press('Send it again');
  expect(app.opened).toEqual(['to /pages/gift_card/send_gift_card/index?pageFrom=1']);
  await seeLetter();
  // A friend may have the link already, so closing the envelope doesn't cancel the gift.
  expect(screen.queryByRole('button', { name: 'Cancel gift' })).toBeNull();
  if (isLost) await press("It's ready");
  await press('Send to a friend');
  expect(gift()?.code === first?.code).toBe(!isLost);
  expect(app.shared.mock.calls[0]?.[0]).toMatchObject({
    content: first?.remark,
    path: expect.stringContaining(gift()?.code ?? '?'),
  });
});

test('a gift that a friend has taken meanwhile isn’t sent again', async () => {
  await press("It's ready");
  const { id, code } = gift() ?? {};
  await app.open('pages/gift_card/transform_card_detail/index', { id: String(id) });
  gifts().take(standIn().world.customers.add({ phone: '13900000002' }), code);
  await press('Send it again');
  await seeLetter();
  await press('Send to a friend');
  expect(app.told()).toBe('Your friend has it');
  expect([app.shared.mock.calls, app.back.mock.calls]).toEqual([[], [[]]]);
});

test('a card that another window has just sent can’t be sent a second time', async () => {
  const { RoutePassParams } = await import('#/adapter/routePassParams');
  await press("It's ready");
  const first = gift();
  RoutePassParams.getInstance().giftCardDetail = { cardNo, cardName: 'Make a wish' };
  await seeLetter();
  await press("It's ready");
  expect(app.told()).toBe("This card can't be given away right now");
  expect(gift()).toBe(first);
  await seeCards();
  await press('Send it again');
  await seeLetter();
  expect(screen.getByRole('button', { name: 'Send to a friend' })).toBeOnTheScreen();
});

test('only what may still be open can be sent again, and only by the customer who wrote it', async () => {
  const isOffered = () => screen.queryByRole('button', { name: 'Send it again' }) !== null;
  fireEvent.changeText(screen.getByLabelText('Write a few words'), 'For your eyes only');
  await press("It's ready");
  await seeCards();
  expect(isOffered()).toBe(true);
  await press('Cancel gift');
  await press('Take it back');
  expect(isOffered()).toBe(false);

  // Another phone has sent it.
  gifts().offer(me, cardNo, '');
  await seeCards();
  expect(screen.getByText('Sending')).toBeOnTheScreen();
  expect(isOffered()).toBe(false);
  gifts().withdraw(me, cardNo);

  await seeCards();
  await press('Send');
  await seeLetter();
  fireEvent.changeText(screen.getByLabelText('Write a few words'), 'For your eyes only');
  await press("It's ready");
  const stored = async () =>
    JSON.stringify(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
  expect(await stored()).toContain('For your eyes only');
  await act(async () => {
    app.signIn({ phone: '13900000002' });
    await settled();
  });
  expect(await stored()).not.toContain('For your eyes only');
});
