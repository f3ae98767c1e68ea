import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame } from '#/framework/frame';
import type { AnyPage } from '#/framework/page';
import OpenInvoiceSuccessPage from '#/pages/invoice/open_invoice_success';
import { analyticsSdk } from '#/platform/analyticsSdk';
import { signIn, signInAs } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import type { Customer } from '../../../../../server/world/customers';
import GiftRecordPage from '../../accept_record';
import GiftCardConsumeRecordPage from '../../card_consume_record';
import GiftCardDetailPage from '../../card_detail';
import GiftCardPaymentDetailPage from '../../card_payment_detail';
import GiftCardPurchaseHistoryPage from '../../purchase_history';
import ReceivedGiftCardDetailPage from '../../received_card_detail';
import SentGiftCardDetailPage from '../../transform_card_detail';

let me: Customer;
let friend: Customer;

beforeEach(() => {
  friend = standIn().world.customers.add({ phone: '13900000009', name: 'Mei' });
  me = signIn();
});
let close = () => {};
afterEach(() => {
  close();
  jest.restoreAllMocks();
});

const cards = () => standIn().world.giftCards;
function buy(customer: Customer, picture = 'cake', amount = 10_000) {
  const purchase = standIn().world.giftCardSales.give(customer, picture, amount);
  return { purchase, cardNo: purchase.card?.no ?? '', orderNo: purchase.no };
}
const offer = (from: Customer, words = 'Cheers') => cards().offer(from, buy(from).cardNo, words);
function give(from: Customer, to: Customer) {
  const gift = offer(from);
  cards().take(to, gift.code);
  return gift;
}

async function open(next: AnyPage) {
  close();
  const { unmount } = await showPage(next);
  close = () => {
    unmount();
    next.dispose();
  };
}

test('a card that was just bought can be sent at once or later', async () => {
  const opened = noteOpened();
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  const { cardNo, orderNo } = buy(me);
  const params = { orderNo, isTradeSucc: '1' };
  const detail = new GiftCardDetailPage({ ...params, from: 'cardMenu' });
  await open(detail);
  expect(screen.getByText(/^￥100 · Valid until 20/)).toBeOnTheScreen();
  await press('Send to a friend');
  expect(opened).toEqual(['to /pages/gift_card/send_gift_card/index?pageFrom=1']);
  const { giftCardDetail } = RoutePassParams.getInstance();
  expect(giftCardDetail).toMatchObject({ cardNo, isForm: 'purchaseSucc' });
  const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
  await press('Send later');
  // The purchase page is closed, so that the back button doesn't return to it.
  expect([back.mock.calls, redirect.mock.calls]).toEqual([
    [[1]],
    [['/pages/gift_card/index?tab=1']],
  ]);
  const change = new Promise((resolve) => {
    AppEvents.getInstance().events.on('refreshMyGiftCards', resolve);
  });
  detail.componentWillUnmount();
  await settled();
  expect(await change).toEqual({ toastType: 2 });
  await open(new GiftCardDetailPage(params));
  await press('Send later');
  expect(back).toHaveBeenCalledWith(2);
});

test('a link from outside the app can’t claim that a card is on its way', async () => {
  await open(new GiftCardDetailPage({ orderNo: '1' }, new PageFrame('', '', true)));
  expect(screen.queryByText(/on its way/)).toBeNull();
});

test.each([
  ['the server knows nothing of it', { code: 7000002, msg: 'Not found' }],
  ['the server has nothing to say', { data: null }],
])(
  'a paid card that doesn’t exist yet shows a waiting page instead of an error: %s',
  async (_, answer) => {
    const { orderNo } = buy(me);
    const path = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
    standIn().switches.answer({ path, times: 5, ...answer });
    await open(new GiftCardDetailPage({ orderNo, isTradeSucc: '1' }));
    const passes = async (ms: number) => {
      await act(() => jest.advanceTimersByTimeAsync(ms));
      await act(settled);
    };
    expect(screen.getByText('A gift card is on its way…')).toBeOnTheScreen();
    expect(screen.queryAllByRole('button')).toEqual([]);
    for (let look = 0; look < 4; look += 1) await passes(2000);
    expect(screen.getByText('A gift card is on its way…')).toBeOnTheScreen();
    expect(screen.getByRole('button', { name: 'See my cards' })).toBeOnTheScreen();
    await passes(2000);
    expect(screen.getByText('Thank you')).toBeOnTheScreen();
    expect(screen.queryByText(/on its way/)).toBeNull();
  },
);

test('a customer who waits for a paid card in vain is told, and can reload', async () => {
  const { orderNo } = buy(me);
  const path = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
  standIn().switches.answer({ path, times: 99, code: 7000002, msg: 'Not found' });
  await open(new GiftCardDetailPage({ orderNo, isTradeSucc: '1' }));
  for (let look = 0; look < 8; look += 1) {
    await act(() => jest.advanceTimersByTimeAsync(2000));
    await act(settled);
  }
  expect(screen.queryByText(/on its way/)).toBeNull();
  expect(screen.getByText(/^Couldn't load the card/)).toBeOnTheScreen();
  standIn().switches.reset();
  await press('Reload');
  expect(screen.getByText('Thank you')).toBeOnTheScreen();
});

test('a new card whose number comes a moment later can then be sent', async () => {
  const { orderNo } = buy(me);
  const path = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
  standIn().switches.answer({ path, times: 2, data: { cardName: 'Make a wish', state: 1 } });
  await open(new GiftCardDetailPage({ orderNo, isTradeSucc: '1' }));
  const gives = () => screen.queryAllByRole('button', { name: 'Send to a friend' }).length;
  expect([screen.queryAllByText('Make a wish').length, gives()]).toEqual([1, 0]);
  for (const _ of [1, 2]) await pass(2000);
  expect(gives()).toBe(1);
});

test.each([{ data: null }, { code: 7000002 }])(
  'a card that the server doesn’t know shows an error: %o',
  async (answer) => {
    const path = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
    standIn().switches.answer({ path, ...answer });
    await open(new GiftCardDetailPage({ cardNo: '66' }));
    expect(screen.getByText(/^Couldn't load the card/)).toBeOnTheScreen();
  },
);

test('a card in the list of purchases is shown though the server leaves out its number and state', async () => {
  const path = '/api/service-member/vip/prepaid-card-record/card_purchased-detail';
  standIn().switches.answer({ path, data: { cardName: 'Make a wish', cardAmount: '50' } });
  await open(new GiftCardDetailPage({ cardNo: '66' }));
  expect(screen.getByText('Make a wish')).toBeOnTheScreen();
});

test('a completed purchase shows its price and can be invoiced, but not if it was free or refunded', async () => {
  const { purchase, cardNo } = buy(me);
  const entries = () => screen.queryAllByRole('button', { name: /invoice|Contact/ });
  await open(new GiftCardDetailPage({ cardNo }));
  expect(entries()).toHaveLength(1);
  expect(screen.queryByText('Paid')).toBeNull();
  purchase.price = 10_000;
  await open(new GiftCardDetailPage({ cardNo }));
  expect(screen.getByText('Completed')).toBeOnTheScreen();
  expect(entries()).toHaveLength(2);
  expect(screen.getByText('100 yuan')).toBeOnTheScreen();
  const opened = noteOpened();
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  await press('Get invoice');
  expect(opened).toEqual(['to /pages/invoice/invoice_open/index']);
  // The invoice pages close together and return to the card.
  await open(new OpenInvoiceSuccessPage({}));
  await press('Done');
  expect(back.mock.calls).toEqual([[1]]);
  standIn().world.giftCardSales.refund(purchase, true);
  await open(new GiftCardDetailPage({ cardNo }));
  expect(screen.getByText('Refunded')).toBeOnTheScreen();
  expect(entries()).toEqual([]);
});

test('a gift can be cancelled unless the friend has already taken it', async () => {
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  const [taken, waiting] = [offer(me), offer(me)];
  const detail = (id: number) => open(new SentGiftCardDetailPage({ id: String(id) }));
  const takeBack = async () => {
    await press('Cancel gift');
    await press('Take it back');
  };
  await detail(taken.id);
  cards().take(friend, taken.code);
  await takeBack();
  expect(screen.getByText('Your friend has already taken this card')).toBeOnTheScreen();
  expect(screen.getByText('Mei')).toBeOnTheScreen();
  expect(screen.queryByText('Cancel gift')).toBeNull();
  expect(back).not.toHaveBeenCalled();

  await detail(waiting.id);
  // The server may no longer find a cancelled gift.
  const path = '/api/service-member/vip/prepaid-card/sender-record/detail';
  standIn().switches.answer({ path, code: 7000002, msg: 'Not found' });
  await takeBack();
  expect(cards().giftState(waiting)).toBe('withdrawn');
  expect(back).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1500));
  expect(back).toHaveBeenCalled();
  expect(screen.getByText(/^The card is back in My cards/)).toBeOnTheScreen();
  expect(screen.queryByText(/^Not found|^No connection/)).toBeNull();
});

test('a cancelled gift is returned even if the response was lost', async () => {
  const { id } = offer(me);
  await open(new SentGiftCardDetailPage({ id: String(id) }));
  await press('Cancel gift');
  loseAnswerOf('/sender-code/cancel');
  await press('Take it back');
  expect(screen.getByText(/^The card is back in My cards/)).toBeOnTheScreen();
  expect(screen.queryByText(/^No connection/)).toBeNull();

  // After a lost response, a card that the friend has taken isn't reported as returned.
  act(() => feedbackState.clear());
  const taken = offer(me);
  await open(new SentGiftCardDetailPage({ id: String(taken.id) }));
  cards().take(friend, taken.code);
  await press('Cancel gift');
  loseAnswerOf('/sender-code/cancel');
  await press('Take it back');
  expect(screen.queryByText(/^The card is back in My cards/)).toBeNull();
});

test('the purchase history updates the state of a gift and reports its cancellation', async () => {
  const track = jest.spyOn(analyticsSdk, 'track');
  const reported = () => track.mock.calls.filter(([name]) => name === 'vopp_card_present_cancel');
  const gift = offer(me);
  await open(new GiftCardPurchaseHistoryPage({}));
  expect(screen.getByText('Sending')).toBeOnTheScreen();
  cards().take(friend, gift.code);
  await press('Cancel gift');
  await press('Take it back');
  expect(screen.getByText('Sent')).toBeOnTheScreen();
  expect(screen.queryByText('Cancel gift')).toBeNull();
  expect(reported()).toEqual([]);

  offer(me);
  await open(new GiftCardPurchaseHistoryPage({}));
  await press('Cancel gift');
  await press('Take it back');
  expect(screen.getByText('Inactive')).toBeOnTheScreen();
  expect(reported()).toHaveLength(1);
});

test('a received card that was given away is listed as sent', async () => {
  const opened = noteOpened();
  const gift = give(friend, me);
  give(friend, me);
  // Gifts can arrive inactive.
  gift.card.activatedAt = undefined;
  const { code } = cards().offer(me, gift.card.no, 'And on it goes');
  await open(new GiftRecordPage({}));
  expect(screen.getAllByText('Mei')).toHaveLength(1);
  fireEvent.press(screen.getByRole('tab', { name: 'Sent' }));
  await act(settled);
  expect(screen.getByText('Sending')).toBeOnTheScreen();
  cards().take(friend, code);
  // The customer returns to the page of the received gift.
  await open(new ReceivedGiftCardDetailPage({ id: String(gift.id) }));
  expect(screen.getByText('Sent')).toBeOnTheScreen();
  expect(opened).toEqual([]);
});

test('a received card shows its message, and can be given away while it is inactive', async () => {
  const gift = give(friend, me);
  const detail = () => open(new ReceivedGiftCardDetailPage({ id: String(gift.id) }));
  await detail();
  expect(screen.getByText('￥100.00')).toBeOnTheScreen();
  expect(screen.queryByText('Send to a friend')).toBeNull();
  await press('View message');
  expect(screen.getByText('Cheers')).toBeOnTheScreen();
  gift.card.activatedAt = undefined;
  await detail();
  expect(screen.getByText('Send to a friend')).toBeOnTheScreen();
  gift.card.isVoid = true;
  await detail();
  expect(screen.getByText(/can't be used any more/)).toBeOnTheScreen();
  expect(screen.queryByText('View message')).toBeNull();
  // Only the receiver can see the page.
  act(() => void signInAs(friend));
  await detail();
  expect(screen.getByText(/can't be found/)).toBeOnTheScreen();
});

test('the balance history loads more pages and is hidden from the next customer', async () => {
  const { cardNo } = buy(me, 'cake', 100_000);
  cards().activate(me, cardNo);
  for (let count = 0; count < 12; count += 1) {
    cards().spend(me, 1850, { orderNo: `D${count}`, shopId: 1 });
  }
  const balance = new GiftCardConsumeRecordPage({ cardNo });
  await open(balance);
  await act(() => balance.list.loadMore());
  expect(balance.list.records).toHaveLength(13);
  expect(screen.getByText('778.00')).toBeOnTheScreen();
  await act(async () => {
    signInAs(friend);
    await settled();
  });
  expect(screen.queryByText('778.00')).toBeNull();
});

test('without a card number nothing is requested', async () => {
  await open(new GiftCardConsumeRecordPage({}));
  expect(screen.getByText('0.00')).toBeOnTheScreen();
  expect(screen.getByText('Nothing here yet')).toBeOnTheScreen();
  expect(standIn().switches.calls.filter(({ path }) => path.includes('/account-change'))).toEqual(
    [],
  );
});

test('unknown balance changes are left out', async () => {
  const record = { amountSign: '-', amount: '12.50', tradeTime: '2027-01-02 10:00:00' };
  const records = ['T00004', 'T00099', 'T00001'].map((transCode) => ({ ...record, transCode }));
  const path = '/api/service-member/vip/prepaid-card-record/account-change-record';
  standIn().switches.answer({ path, data: { pages: 1, data: { balance: '3.20', records } } });
  await open(new GiftCardConsumeRecordPage({ cardNo: '1' }));
  expect(screen.getByText('3.20')).toBeOnTheScreen();
  expect(screen.getAllByText('-12.50')).toHaveLength(2);
});

const records = '/api/service-member/vip/prepaid-card-record';
const gifts = '/api/service-member/vip/prepaid-card';

test.each<[what: string, page: () => AnyPage, path: string, data: unknown, words: string]>([
  [
    'an order paid only from the wallet',
    () => new GiftCardPaymentDetailPage({ tradeNo: 'D1' }),
    '/api/service-order/vip/order/trade/details',
    { detail: { giftCards: null, wallet: { amount: 12.5 } } },
    '12.50 yuan',
  ],
  [
    'a card without a picture',
    () => new GiftCardDetailPage({ cardNo: '66' }),
    `${records}/card_purchased-detail`,
    { cardNo: 66, cardName: 'Make a wish', state: '5' },
    'Refunded',
  ],
  [
    'a purchase without the card’s number',
    () => new GiftCardDetailPage({ cardNo: '66' }),
    `${records}/card_purchased-detail`,
    { cardName: 'Make a wish', state: 1 },
    '66',
  ],
  [
    'a received card without a number',
    () => new ReceivedGiftCardDetailPage({ id: '7' }),
    `${gifts}/receive-record/detail`,
    { cardName: 'Make a wish', state: 1 },
    'Active',
  ],
  [
    'a sent card without a number',
    () => new SentGiftCardDetailPage({ id: '7' }),
    `${gifts}/sender-record/detail`,
    { cardName: 'Make a wish', cardAmount: '100' },
    'Make a wish 100 yuan',
  ],
  [
    'no purchases',
    () => new GiftCardPurchaseHistoryPage({}),
    `${records}/card-purchased-list`,
    { records: null },
    'Nothing here yet',
  ],
  [
    'a gift whose state is a string',
    () => new GiftRecordPage({}),
    `${gifts}/receive-record/list`,
    { records: [{ id: '7', state: '1', cardName: 'Make a wish' }] },
    'Active',
  ],
])('an incomplete response shows %s', async (_, page, path, data, words) => {
  standIn().switches.answer({ path, data });
  await open(page());
  expect(screen.getByText(words)).toBeOnTheScreen();
});
