import { fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import ExchangeGiftCardPage from './exchange_gift_card';

let page: ExchangeGiftCardPage;

const open = async (from?: string) => {
  page = new ExchangeGiftCardPage({ from });
  await showPage(page);
};
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});
const type = (cardNo: string, password: string) => {
  fireEvent.changeText(screen.getByLabelText('Enter the card number'), cardNo);
  fireEvent.changeText(screen.getByLabelText('Enter the password'), password);
};
const tick = () => fireEvent.press(screen.getByRole('checkbox'));
const warning = () => screen.getByRole('alert');
const exchange = '/api/service-member/vip/prepaid-card/exchange';

test('a printed card is refused until its number and password are right', async () => {
  const customer = signIn();
  const redirected = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
  const told = jest.fn();
  const listening = AppEvents.getInstance().events.on('refreshMyGiftCards', told);
  await open('myIndex');
  type('ts26000001', 'tea 888');
  expect(screen.getByRole('button', { name: 'Add card' })).toBeDisabled();
  tick();
  for (const [cardNo, password, reason] of [
    ['ts26000001', 'tea 888', /^Remove the spaces/],
    ['ts26000001\u3000', 'tea888', /^Remove the spaces/],
    ['ts26000001', 'tea', /password is wrong$/],
    ['ts26000004', 'tea888', /has expired$/],
    ['ts26000003', 'tea888', /already been added$/],
  ] as const) {
    type(cardNo, password);
    await press('Add card');
    expect(warning()).toHaveTextContent(reason);
  }
  type('ts26000001', 'tea888');
  expect(screen.queryByRole('alert')).toBeNull();
  await press('Add card');
  expect(standIn().world.giftCards.moneyOf(customer)).toBe(10_000);
  await press('View card');
  expect(redirected.mock.calls).toEqual([[`${routes.myGiftCard}?exchange=1`]]);
  page.componentWillUnmount();
  listening.remove();
  // The list opens with the parameter `exchange`, so no event is needed.
  expect(told).not.toHaveBeenCalled();
});

test.each([
  ['carried out', true],
  ['not carried out', false],
])('the response is lost, and adding the card was %s', async (_, isDone) => {
  const customer = signIn();
  await open();
  tick();
  type('TS26000001', 'TEA888');
  if (isDone) standIn().world.exchangeCodes.exchangeCard(customer, 'TS26000001', 'TEA888');
  standIn().switches.answer({ path: exchange, method: 'POST', none: true });
  await press('Add card');
  if (isDone) expect(screen.getByText('Tessivo gift card 100 yuan')).toBeOnTheScreen();
  else expect(warning()).toHaveTextContent(/^We didn't hear back/);
});

test('a card is shown as added even if the server doesn’t name it', async () => {
  signIn();
  await open();
  tick();
  type('TS26000001', 'TEA888');
  standIn().switches.answer({ path: exchange, method: 'POST', data: {} });
  await press('Add card');
  expect(screen.getByRole('heading')).toHaveTextContent('The card has been added to your account');
  expect(screen.getByRole('button', { name: 'View card' })).toBeOnTheScreen();
});

test('a customer whom a busy server turns away can simply try again later', async () => {
  signIn();
  await open();
  tick();
  type('TS26000001', 'TEA888');
  standIn().switches.answer({ path: exchange, method: 'POST', code: 503001, msg: 'Busy' });
  await press('Add card');
  expect(warning()).toHaveTextContent(/try again later$/);
  expect(screen.queryByText(/in your account already/)).toBeNull();
});

test('too many wrong attempts lock the form, and the customer can check whether the time is over', async () => {
  signIn();
  await open();
  tick();
  for (let guess = 0; guess < 6; guess += 1) {
    type(`TS9999999${guess}`, 'TEA888');
    await press('Add card');
  }
  expect(warning()).toHaveTextContent(/^Too many wrong entries/);
  type('TS26000001', 'TEA888');
  expect(screen.getByRole('button', { name: 'Try again later' })).toBeDisabled();

  screen.unmount();
  page.dispose();
  await open();
  tick();
  type('TS26000001', 'TEA888');
  expect(screen.getByRole('button', { name: 'Add card' })).toBeDisabled();
  const { clock } = standIn().world;
  clock.set(clock.now() + 3_600_000);
  await press("You've tried too many times. Wait a while, then tap here");
  await press('Add card');
  expect(screen.getByText('Tessivo gift card 100 yuan')).toBeOnTheScreen();
});
