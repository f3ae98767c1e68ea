import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { ShareApi } from '#/adapter/share';
import type { RouteParams } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn, signInAs, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import { mostActive, printedCard, takenWithin } from '../../../server/world/giftCards/cards';
import AcceptGiftCardPage from './accept_gift_card';
import AcceptGiftSuccessPage from './accept_gift_succ';
import SendGiftCardPage from './send_gift_card';

const paths = '/api/service-member/vip/prepaid-card';

let friend: Customer;
let me: Customer;
let page: AnyPage;
let opened: string[];
let back: jest.SpyInstance;
let redirect: jest.SpyInstance;

beforeEach(() => {
  feedbackState.clear();
  opened = noteOpened();
  back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
  friend = standIn().world.customers.add({ phone: '13900000002', name: 'Mei' });
  me = signIn({ phone: '13800000001', name: 'An' });
});
afterEach(() => {
  page.dispose();
  // Each server numbers its cards and customers in the same way.
  act(signOut);
  jest.restoreAllMocks();
});

const cards = () => standIn().world.giftCards;
const passes = (ms: number) =>
  act(async () => {
    await settled();
    jest.advanceTimersByTime(ms);
    await settled();
  });
const open = async (next: AnyPage) => {
  page = next;
  await showPage(page);
  // Waits until the card has come out of its envelope.
  await passes(2000);
};
const told = () => feedbackState.shown?.title;

describe('the sender of a card', () => {
  const changes: unknown[] = [];
  let no: string;
  let listening: { remove: () => void };

  beforeEach(() => {
    changes.length = 0;
    no = standIn().world.giftCardSales.give(me, 'cake').card?.no ?? '';
    const { events } = AppEvents.getInstance();
    listening = events.on('refreshMyGiftCards', (change) => changes.push(change));
  });
  afterEach(() => listening.remove());

  const give = async (
    params: RouteParams['/pages/gift_card/send_gift_card/index'] = {},
    card = {},
  ) => {
    RoutePassParams.getInstance().giftCardDetail = {
      cardNo: no,
      cardName: 'Make a wish',
      cardAmount: '100',
      ...card,
    };
    await open(new SendGiftCardPage(params));
  };
  const letter = () => screen.getByLabelText('Write a few words');
  const write = (words: string) => fireEvent.changeText(letter(), words);
  const gift = () => cards().sent(me)[0];

  test('writes a message on one line, changes it, and sends the link once', async () => {
    const shared = jest.spyOn(ShareApi, 'shareToFriend').mockReturnValue(new Promise(() => {}));
    await give({ pageFrom: '1' });
    write('x'.repeat(51));
    expect(letter()).toHaveProp('value', '');
    write('Happy\nbirthday');
    await press("It's ready");
    expect(gift()?.remark).toBe('Happy birthday');
    expect(screen.queryByLabelText('Write a few words')).toBeNull();

    await press('Cancel gift');
    expect(gift()).toBeUndefined();
    write('Happy birthday, Mum');
    await press("It's ready");
    fireEvent.press(screen.getByRole('button', { name: 'Send to a friend' }));
    await press('Send to a friend');
    expect(shared).toHaveBeenCalledTimes(1);
    const { code = '', remark } = gift() ?? {};
    expect(remark).toBe('Happy birthday, Mum');
    const { path, ...rest } = shared.mock.calls[0]?.[0] ?? {};
    expect(path).toBe(`/pages/gift_card/accept_gift_card/index?codeKey=${code}`);
    expect(JSON.stringify(rest)).not.toContain(code);
    await passes(500);
    expect(back.mock.calls).toEqual([[1]]);
    page.componentWillUnmount();
    expect(changes).toEqual([{ toastType: 6 }]);
  });

  test.each([
    ['bought just now', {}, { isForm: 'purchaseSucc' as const }, 'back 2', /24 hours/],
    ['given again', { pageName: 'hostAgain' }, {}, '/pages/gift_card/my_gift_card/index', /^$/],
  ])(
    'returns to their cards after sending a card that was %s',
    async (_, params, card, way, words) => {
      stores.user.setIsShowGiftCardPurchase(false);
      await give(params, card);
      await press("It's ready");
      await press('Send to a friend');
      await passes(500);
      const ways = [
        ...back.mock.calls.map(([delta]) => `back ${delta}`),
        ...redirect.mock.calls.flat(),
      ];
      expect(ways).toEqual([way]);
      expect(told() ?? '').toMatch(words);
    },
  );

  test('makes one gift, though the button is tapped again before the gift is drawn', async () => {
    await give();
    const ready = screen.getByRole('button', { name: "It's ready" });
    for (let tap = 0; tap < 2; tap += 1) {
      fireEvent.press(ready);
      await act(settled);
    }
    expect(asked('sender-code')).toBe(1);
  });

  const refused = { code: 7004002, msg: 'Not now' };
  const busy = { code: 503001, msg: 'Busy' };
  const asked = (call: string) =>
    standIn().switches.calls.filter(({ path }) => path === `${paths}/${call}`).length;

  test.each<[what: string, fault: (path: string) => void, words: RegExp]>([
    ['a call is lost', (path) => standIn().switches.answer({ path, none: true }), /./],
    ['an answer is lost', loseAnswerOf, /./],
    ['the server says no', (path) => standIn().switches.answer({ path, ...refused }), /^Not now$/],
    ['the server turns it away', (path) => standIn().switches.answer({ path, ...busy }), /^Busy$/],
  ])(
    'sees the right state of the gift if %s, and each tap sends one request',
    async (what, fault, words) => {
      await give({}, { description: 'From the card' });
      fault(`${paths}/sender-code`);
      await press("It's ready");
      expect(told()).toMatch(words);
      expect(letter()).toBeOnTheScreen();
      expect(asked('sender-code')).toBe(1);
      await press("It's ready");
      expect(asked('sender-code')).toBe(2);
      expect(gift()?.remark).toBe('From the card');
      expect(screen.getByRole('button', { name: 'Send to a friend' })).toBeOnTheScreen();

      fault(`${paths}/sender-code/cancel`);
      await press('Cancel gift');
      // After a lost response the old link may be invalid, so it can't be sent.
      const isSealed = screen.queryByRole('button', { name: 'Send to a friend' }) !== null;
      expect(isSealed).toBe(what.startsWith('the server'));
      if (what === 'an answer is lost') return expect(gift()).toBeUndefined();
      expect(told()).toMatch(words);
      expect(gift()).toBeDefined();
      if (!isSealed) await press("It's ready");
      expect(screen.getByRole('button', { name: 'Send to a friend' })).toBeOnTheScreen();
      // When the customer leaves, the gift stays open and the card lists are refreshed.
      page.componentWillUnmount();
      expect(changes).toEqual([{ toastType: 4 }]);
    },
  );

  test('sends the link that was already created', async () => {
    const shared = jest.spyOn(ShareApi, 'shareToFriend').mockReturnValue(new Promise(() => {}));
    await give({}, { description: 'From the card' });
    await press("It's ready");
    // The server may refuse to give the same card again.
    standIn().switches.answer({ path: `${paths}/sender-code`, code: 7004002, msg: 'Not now' });
    await press('Send to a friend');
    const [link] = shared.mock.calls[0] ?? [];
    expect(link?.path).toContain(gift()?.code);
    expect(link?.content).toBe('From the card');
  });

  test('can still send it after a call that has come before the messenger opened', async () => {
    const shared = jest.spyOn(ShareApi, 'shareToFriend').mockReturnValue(new Promise(() => {}));
    await give();
    await press("It's ready");
    const { currentState } = AppState;
    Object.assign(AppState, { currentState: 'background' });
    await press('Send to a friend');
    await passes(500);
    Object.assign(AppState, { currentState });
    expect([shared.mock.calls, back.mock.calls]).toEqual([[], []]);
    await press('Send to a friend');
    expect(shared).toHaveBeenCalledTimes(1);
  });

  test('can open a gift that another phone has cancelled, or send it anew', async () => {
    const shared = jest.spyOn(ShareApi, 'shareToFriend').mockReturnValue(new Promise(() => {}));
    await give();
    write('Happy birthday');
    await press("It's ready");
    cards().withdraw(me, no);
    await press('Cancel gift');
    expect(told()).toBeUndefined();

    await press("It's ready");
    cards().withdraw(me, no);
    await press('Send to a friend');
    expect(shared.mock.calls[0]?.[0]?.path).toContain(gift()?.code);
    expect(gift()?.remark).toBe('Happy birthday');
  });

  test.each([
    ['the same customer', true],
    ['somebody else', false],
  ])('has to log in after the session ended, as %s', async (_, isSame) => {
    await give();
    write('Happy birthday');
    standIn().switches.answer({ path: `${paths}/sender-code`, code: 1002, msg: 'Session over' });
    await press("It's ready");
    expect(screen.getByRole('heading', { name: 'Welcome to Zolvea' })).toBeOnTheScreen();
    await act(async () => {
      signInAs(isSame ? me : friend);
      stores.user.loginHandleCallBack();
      await settled();
    });
    expect(gift()?.remark).toBe(isSame ? 'Happy birthday' : undefined);
    expect(told()).toBeUndefined();
  });

  test('is replaced by the next customer, who can’t give the card', async () => {
    await give();
    write('For your eyes only');
    await press("It's ready");
    await act(async () => {
      signInAs(friend);
      await settled();
    });
    expect(screen.getByText(/^We couldn't find the card/)).toBeOnTheScreen();
    expect(screen.queryByText('For your eyes only')).toBeNull();
  });
});

describe('a customer who opens the link', () => {
  const offer = (sender = friend, remark = 'Happy birthday') => {
    const { card } = standIn().world.giftCardSales.give(sender, 'cake');
    return cards().offer(sender, card?.no, remark);
  };
  const follow = (codeKey: string) => open(new AcceptGiftCardPage({ codeKey }));
  const isMine = () => screen.queryByRole('button', { name: 'See my cards' }) !== null;

  test('takes the card and finds it in their account', async () => {
    // The emoji takes two of the 50 characters.
    const { code, card } = offer(friend, `${'x'.repeat(49)}🎂`);
    await follow(code);
    expect(screen.getByText('Mei sent you\na ￥100 Tessivo gift card')).toBeOnTheScreen();
    expect(screen.getByText('x'.repeat(49))).toBeOnTheScreen();
    // All lists of the customer's cards are refreshed.
    const renew = jest.fn();
    const listening = AppEvents.getInstance().events.on('refreshMyGiftCards', renew);
    await press('Accept the card');
    listening.remove();
    expect([card.holder, renew.mock.calls.length]).toEqual([me, 1]);
    expect(screen.getByRole('heading', { name: "You've got a ￥100 gift card" })).toBeOnTheScreen();
    expect(screen.getByText("It's in your account 138****0001")).toBeOnTheScreen();
    await press('Have a drink now');
    await press('See my cards');
    const mine = 'to /pages/gift_card/my_gift_card/index?acceptTab=0';
    expect(opened).toEqual(['tab /pages/index/index', mine]);
  });

  test('sees what they have taken although the server doesn’t repeat it', async () => {
    await follow(offer().code);
    standIn().switches.answer({ path: `${paths}/receive`, data: { active: true } });
    await press('Accept the card');
    expect(screen.getByRole('heading', { name: "You've got a ￥100 gift card" })).toBeOnTheScreen();
    const taken = RoutePassParams.getInstance().acceptSuccData;
    expect(taken).toMatchObject({
      cardName: 'Make a wish',
      cardPic: expect.stringMatching(/cake/),
    });
  });

  test('is told abroad where the card can be used, without a link to the menu', async () => {
    phone.set({ simCountry: 'jp' });
    const { code } = offer();
    await follow(code);
    await press('Accept the card');
    expect(screen.getByText(/Use it in our shops in mainland China$/)).toBeOnTheScreen();
    await press('Got it');
    expect([isMine(), opened]).toEqual([true, []]);
    phone.reset();
  });

  test.each([
    ['taken by another', "You're a little late: the card is gone"],
    ['taken back', 'Your friend has cancelled this gift'],
    ['left too long', 'expired'],
    ['received without a response', 'mine'],
    ['not received, without a response', 'silence'],
  ])('tries to take a card that is %s', async (what, end) => {
    const { code, card } = offer();
    await follow(code);
    const other = standIn().world.customers.add({ phone: '13900000003' });
    if (what === 'taken by another') cards().take(other, code);
    if (what === 'taken back') cards().withdraw(friend, card.no);
    if (end === 'mine') cards().take(me, code);
    if (end === 'mine' || end === 'silence') {
      standIn().switches.answer({ path: `${paths}/receive`, none: true });
    }
    const { clock } = standIn().world;
    if (end === 'expired') clock.set(clock.now() + takenWithin);
    await press('Accept the card');
    expect(isMine()).toBe(end === 'mine');
    expect(card.holder === me).toBe(end === 'mine');
    if (end === 'expired') expect(screen.getByText("You're a little late")).toBeOnTheScreen();
    if (end === 'silence') expect(told()).toMatch(/./);
    if (!what.startsWith('taken')) return;
    expect(screen.queryByRole('button', { name: 'Accept the card' })).toBeNull();
    expect(screen.getByText(end)).toBeOnTheScreen();
    fireEvent.press(screen.getByRole('link', { name: 'Send one too' }));
    expect(opened).toEqual([expect.stringContaining('gift_card')]);
  });

  test('is told when the gift no longer exists', async () => {
    const { code } = offer();
    await follow(code);
    standIn().switches.answer({ path: `${paths}/receive`, code: 404001, msg: 'No such gift' });
    standIn().switches.answer({ path: `${paths}/sender-code/detail`, code: 404001 });
    await press('Accept the card');
    expect(told()).toBe('No such gift');
    expect(screen.getByRole('button', { name: 'Order now' })).toBeOnTheScreen();
    expect(screen.queryByText(/^No connection/)).toBeNull();
  });

  test('finds the new card among the inactive ones if 15 cards are active', async () => {
    const { code } = offer();
    await follow(code);
    for (let count = 0; count < mostActive; count += 1) {
      cards().add(me, printedCard, 5000, { isActive: true });
    }
    cards().take(me, code);
    standIn().switches.answer({ path: `${paths}/receive`, none: true });
    await press('Accept the card');
    expect(screen.getByText(/^Your card is under "Inactive"/)).toBeOnTheScreen();
    await press('See my cards');
    expect(opened).toEqual(['to /pages/gift_card/my_gift_card/index?acceptTab=1']);
  });

  test.each([
    ['waits', 'Waiting for your friend', null],
    ['was taken', 'Accepted by Mei', 'That felt good. Send another'],
    ['was taken back', 'Gift cancelled', 'Send it again'],
    ['was left too long', 'Nobody accepted it in time', 'Send it again'],
  ])('who sent the gift sees that it %s', async (what, words, way) => {
    const { code, card } = offer(me);
    const { clock } = standIn().world;
    if (what === 'was taken') cards().take(friend, code);
    if (what === 'was taken back') cards().withdraw(me, card.no);
    if (what === 'was left too long') clock.set(clock.now() + takenWithin);
    await follow(code);
    expect(screen.getByText(words)).toBeOnTheScreen();
    expect(screen.queryByRole('button', { name: 'Accept the card' })).toBeNull();
    const ways = screen.queryAllByRole('button', { name: /Send/ });
    expect(ways).toHaveLength(way ? 1 : 0);
    if (way !== 'Send it again') return;
    await press(way);
    expect(opened).toEqual([
      'to /pages/gift_card/send_gift_card/index?pageFrom=1&pageName=hostAgain',
    ]);
    const { giftCardDetail } = RoutePassParams.getInstance();
    expect(giftCardDetail).toMatchObject({ cardNo: card.no, description: 'Happy birthday' });
  });

  test('has to log in, and is told if the gift doesn’t exist', async () => {
    const { code } = offer();
    signOut();
    await follow(code);
    expect(screen.queryByText('Mei sent you\na ￥100 Tessivo gift card')).toBeNull();
    await act(async () => {
      signInAs(me);
      await settled();
    });
    expect(screen.getByText('Mei sent you\na ￥100 Tessivo gift card')).toBeOnTheScreen();
    screen.unmount();
    page.dispose();
    await follow('nothing');
    await press('Order now');
    expect(opened).toEqual(['tab /pages/index/index']);
  });

  test('can view the received card or send one', async () => {
    const card = {
      cardName: 'Make a wish',
      cardAmount: '100',
      cardPic: '/cake.png',
      active: false,
    };
    RoutePassParams.getInstance().acceptSuccData = card;
    stores.user.setIsShowGiftCardPurchase(true);
    await open(new AcceptGiftSuccessPage({}));
    expect(screen.getByText('Make a wish 100 yuan')).toBeOnTheScreen();
    await press('View card');
    await press('Send one too');
    expect(redirect.mock.calls.flat()).toEqual([
      '/pages/gift_card/index?tab=1&acceptSuccess=1&acceptTab=1',
      '/pages/gift_card/index',
    ]);
    // The next customer doesn't see the card.
    act(() => void signInAs(friend));
    expect(screen.queryByText('Make a wish 100 yuan')).toBeNull();
    expect(RoutePassParams.getInstance().acceptSuccData).toBeNull();
  });
});
