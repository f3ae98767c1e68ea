import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Platform } from 'react-native';
import { PayManager } from '#/adapter/payManager';
import { settings } from '#/config/settings';
import { feedbackState } from '#/framework/feedbackState';
import { on } from '#/framework/pageResults';
import { phone } from '#/platform/phone';
import { ticketFor } from '#/store/payment/gateway';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { rest } from '#/utils/asyncUtil';
import BankCardPage from '.';
import AllPayPage from './all_pay';
import FirstDataCardPage from './first_data';
import FirstDataPayPage from './first_data/pay';

const site = settings.cardReturnUrl;
const frame = () => screen.UNSAFE_getByType('WebView' as never);
const goTo = (url: string) =>
  act(() => fireEvent(frame(), 'navigationStateChange', { url, loading: false }));

test.each([
  [`${site}?RespCode=00&tn=1`, [1, 0]],
  [`${site}?RespCode=00#done`, [1, 0]],
  [`${site}?RespCode=01`, [2, 0]],
  [site, [2, 0]],
  // Addresses that resemble the site, or only mention it.
  [`${site}.evil.example?RespCode=00`, [0]],
  [`https://evil.example/?to=${site}?RespCode=00`, [0]],
])('the gateway in Macau returns to %s', async (address, ends) => {
  const told: number[] = [];
  const listener = on('ALL_PAY', (end) => told.push(end));
  const ticket = ticketFor({ payUrl: `${settings.allPayUrl}?tn=1` });
  const page = new AllPayPage({ ticket });
  await showPage(page);
  goTo(address);
  goTo(address);
  page.componentWillUnmount();
  expect(told).toEqual(ends);
  listener.remove();
});

test.each(['https://evil.example/', `${settings.allPayUrl}.evil.example`, 'data:text/html,x', ''])(
  '%s isn’t accepted as the address of a gateway',
  async (payUrl) => {
    await showPage(new AllPayPage({ ticket: ticketFor({ payUrl }) }), 'en-US');
    expect(screen.UNSAFE_queryByType('WebView' as never)).toBeNull();
  },
);

test('links and other customers can’t open a payment', async () => {
  const payUrl = `${settings.allPayUrl}?tn=of-a-thief`;
  const links = [{ payUrl }, { data: '{"oid":"of-a-thief"}' }, { ticket: 'guessed' }];
  const pages = links.flatMap((link) => [new AllPayPage(link), new FirstDataPayPage(link)]);
  const isRefused = async (page: AllPayPage | FirstDataPayPage) => {
    const drawn = await showPage(page, 'en-US');
    expect(screen.getByText(/^No payment is under way here/)).toBeOnTheScreen();
    expect(screen.UNSAFE_queryByType('WebView' as never)).toBeNull();
    drawn.unmount();
  };
  for (const page of pages) await isRefused(page);

  signIn({ phone: '13800000001' });
  const ticket = ticketFor({ payUrl, form: {} });
  const begun = new AllPayPage({ ticket });
  const drawn = await showPage(begun);
  expect(frame()).toBeTruthy();
  drawn.unmount();
  signIn({ phone: '13800000002' });
  await isRefused(begun);
  // After the payment page is closed, its address can't be opened again.
  signIn({ phone: '13800000001' });
  begun.componentWillUnmount();
  await isRefused(begun);
});

test('the form is only sent to the configured gateway, whatever its values are', async () => {
  const form = { oid: '</script><script>steal()', hash: "';steal()//" };
  const ticket = ticketFor({ form, payUrl: 'https://evil.example' });
  await showPage(new FirstDataPayPage({ ticket }));
  const [, script = '', ...others] = frame().props.source.html.split(/<\/?script>/);
  expect(others).toEqual(['']);

  const elements: Record<string, { value?: string }> = new Proxy(
    {},
    { get: (fields: Record<string, object>, name: string) => (fields[name] ??= {}) },
  );
  const sent = { action: '', elements, submit: jest.fn() };
  new Function('document', script)({ forms: [sent] });
  expect(sent.submit).toHaveBeenCalledTimes(1);
  expect(sent.action).toBe(settings.cardPageUrl);
  expect(sent.elements.oid?.value).toBe('</script><script>steal()');
});

test.each([false, true])(
  'a saved card is removed after a confirmation, and stays if that fails (response lost: %s)',
  async (isLost) => {
    feedbackState.clear();
    const customer = signIn();
    const { cards } = standIn().world;
    const card = cards.add(customer, 'gateway', 'SGD');
    runInAction(() => {
      stores.shoppingBagStore.shop = { currency: 4 };
    });
    const page = new FirstDataCardPage({});
    await showPage(page, 'zh-CN');
    const press = async (name: string) => {
      fireEvent.press(screen.getByRole('button', { name }));
      await act(settled);
    };
    const remove = async () => {
      await press('解绑');
      await press('确定');
      return [screen.queryAllByText(card.maskedAccountNumber).length, feedbackState.shown?.title];
    };
    await press('管理');
    const path = `/api/service-order/vip/creditcard/firstdata/card/${card.cardId}`;
    standIn().switches.answer({ path, code: 500 });
    expect(await remove()).toEqual([1, '操作失败']);
    act(() => feedbackState.clear());
    if (isLost) {
      cards.remove(customer, card.cardId);
      standIn().switches.answer({ path, none: true });
    }
    expect(await remove()).toEqual([0, undefined]);
    act(() => page.dispose());
  },
);

test.each([
  ['payStatus=false', '操作失败'],
  ['payStatus=true', undefined],
])('a new card from Singapore that comes back with %s', async (answer, says) => {
  feedbackState.clear();
  signIn();
  const cards = new FirstDataCardPage({});
  await showPage(cards, 'zh-CN');
  const gateway = new FirstDataPayPage({ ticket: ticketFor({ form: {} }) });
  await showPage(gateway, 'zh-CN');
  goTo(`${site}?${answer}`);
  gateway.componentWillUnmount();
  await act(settled);
  expect(feedbackState.shown?.title).toBe(says);
  act(() => cards.dispose());
});

test('a new card is requested once, after a delay', async () => {
  signIn();
  runInAction(() => {
    stores.shoppingBagStore.shop = { currency: 2 };
  });
  const pay = jest.spyOn(PayManager, 'cardPay').mockResolvedValue({ transactionState: 1 });
  const path = '/api/service-order/payment/creditcard/card/';
  const asked = () => standIn().switches.calls.filter((call) => call.path.startsWith(path)).length;
  const page = new BankCardPage({});
  await showPage(page, 'zh-CN');
  for (const name of ['添加银行卡', '添加']) {
    fireEvent.press(screen.getByRole('button', { name }));
    await act(settled);
  }
  expect(pay).toHaveBeenCalled();
  const before = asked();
  await act(() => jest.advanceTimersByTimeAsync(9900));
  expect(asked()).toBe(before);
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect([before, asked()]).toEqual([1, 2]);
  act(() => page.dispose());
});

test.each(['android', 'ios'] as const)(
  'on %s, an accepted card appears even if the app gets no result',
  async (system) => {
    jest.replaceProperty(Platform, 'OS', system);
    feedbackState.clear();
    signIn();
    runInAction(() => {
      stores.shoppingBagStore.shop = { currency: 2 };
    });
    jest.spyOn(PayManager, 'cardPay').mockImplementation(({ requestId }) => {
      standIn().world.payments.notice(requestId, 'paid');
      setTimeout(() => phone.emit('return', undefined));
      return new Promise(() => {});
    });
    const page = new BankCardPage({});
    await showPage(page, 'zh-CN');
    for (const name of ['添加银行卡', '添加']) {
      fireEvent.press(screen.getByRole('button', { name }));
      await act(() => jest.advanceTimersByTimeAsync(10_000));
    }
    expect(screen.getByText(/^\d\*+\d{4}$/)).toBeOnTheScreen();
    expect(feedbackState.shown).toBeUndefined();
    act(() => page.dispose());
  },
);

test('on an iPhone, a card is added although its number was looked up in another app', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  feedbackState.clear();
  signIn();
  runInAction(() => {
    stores.shoppingBagStore.shop = { currency: 2 };
  });
  jest.spyOn(PayManager, 'cardPay').mockImplementation(async ({ requestId }) => {
    setTimeout(() => phone.emit('return', undefined));
    await rest(30_000);
    standIn().world.payments.notice(requestId, 'paid');
    return { transactionState: 1 };
  });
  const says = jest.spyOn(feedbackState, 'showToast');
  const page = new BankCardPage({});
  await showPage(page, 'zh-CN');
  for (const name of ['添加银行卡', '添加']) {
    fireEvent.press(screen.getByRole('button', { name }));
    await act(settled);
  }
  await act(() => jest.advanceTimersByTimeAsync(45_000));
  expect(screen.getByText(/^\d\*+\d{4}$/)).toBeOnTheScreen();
  expect(says).not.toHaveBeenCalled();
  act(() => page.dispose());
  jest.restoreAllMocks();
});
