import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Navigator } from '#/adapter/navigate';
import { LangStore } from '#/lang/langStore';
import { PaymentId, type PaymentMethodItem } from '#/store/payment/methods';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { PaymentWay } from './PaymentWay';
import { SelectPayment } from './SelectPayment';

const card = (cardId: number, digits: string) => ({
  cardId: String(cardId),
  maskedAccountNumber: `****${digits}`,
  cardType: 'visa',
  tokenId: digits,
});

const hongKong = { city_code: '1852' };
const row = () => screen.getByRole('button', { name: /^Payment method/ });
const method = (name: string) => screen.getByRole('radio', { name });
const isOpen = () => screen.queryByRole('radio', { name: 'WeChat Pay' }) !== null;

async function showPicker(props: ComponentProps<typeof PaymentWay>) {
  const told: string[] = [];
  const tell = ({ name }: PaymentMethodItem) => void told.push(name);
  const given = observable.box(props, { deep: false });
  await show(<Observer>{() => <PaymentWay {...given.get()} onCurrentPayment={tell} />}</Observer>);
  const change = (changed: typeof props) =>
    act(() => runInAction(() => given.set({ ...props, ...changed })));
  return { told, change };
}

test('the choice survives a new card but not a new language', async () => {
  const { told, change } = await showPicker({ shop: hongKong, creditCard: [card(1, '1111')] });
  fireEvent.press(row());
  fireEvent.press(method('****1111'));
  expect(told).toEqual(['WeChat Pay', '****1111']);

  change({ creditCard: [card(2, '2222'), card(1, '1111')] });
  fireEvent.press(row());
  expect(method('****1111')).toBeChecked();
  expect(method('****2222')).not.toBeChecked();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(told.splice(0)).toEqual(['WeChat Pay', '****1111', '****1111']);
  expect(isOpen()).toBe(false);

  await act(() => LangStore.setLang('zh-HK'));
  expect(told).toEqual(['微信支付']);
});

test('if the chosen method disappears, the first one is chosen', async () => {
  const { told, change } = await showPicker({ shop: hongKong, creditCard: [card(1, '1111')] });
  told.length = 0;
  for (const changed of [{ shop: { city_code: '1853' } }, { creditCard: [] }]) {
    change({});
    fireEvent.press(row());
    fireEvent.press(method('****1111'));
    change(changed);
    expect(told.splice(0)).toEqual(['****1111', 'WeChat Pay']);
  }
});

test('a change of region is reported once', async () => {
  const { told, change } = await showPicker({ shop: hongKong });
  told.length = 0;
  change({ shop: { country_code: '392' } });
  expect(told).toEqual(['WeChat Pay']);
});

test('adding a card opens its page and chooses nothing', async () => {
  const to = jest.spyOn(Navigator, 'to').mockImplementation(() => {});
  const { told } = await showPicker({ shop: hongKong });
  fireEvent.press(row());
  fireEvent.press(screen.getByRole('button', { name: 'Add a card' }));
  expect(to.mock.calls).toEqual([['/pages/card/index?currency=HKD']]);
  expect(told).toEqual(['WeChat Pay']);
  expect(isOpen()).toBe(false);
});

test('where a tap pays, the sheet names the amount and marks no method as chosen', async () => {
  const onSelect = jest.fn();
  await showPicker({ isAlipayPayment: true, price: '￥199', onSelect });
  fireEvent.press(row());
  expect(screen.getByRole('heading', { name: /￥199/ })).toBeOnTheScreen();
  expect(screen.queryAllByRole('radio')).toEqual([]);
  fireEvent.press(screen.getByRole('button', { name: 'Alipay' }));
  expect(onSelect).toHaveBeenCalledWith(expect.objectContaining({ id: PaymentId.ALIPAY }));
});

test('the conditions for opening the sheet', async () => {
  const { change } = await showPicker({});
  fireEvent.press(row());
  expect(isOpen()).toBe(false);
  change({ ableSingleWay: true, onBeforeSetPayment: () => false });
  fireEvent.press(row());
  expect(isOpen()).toBe(false);
  change({ ableSingleWay: true });
  fireEvent.press(row());
  expect(isOpen()).toBe(true);

  await pressBack();
  change({ ableSingleWay: true });
  expect(isOpen()).toBe(false);
  fireEvent.press(row());
  expect(isOpen()).toBe(true);
});

test('a method under maintenance says so and takes no taps', async () => {
  const weChat = { id: PaymentId.WECHAT, name: 'WeChat Pay', icon: { uri: '' } };
  const alipay = { id: PaymentId.ALIPAY, name: 'Alipay', icon: { uri: '' } };
  await show(
    <SelectPayment
      visible
      modeOfPaymentList={[weChat, { ...alipay, status: 'maintain' }]}
      currentPayment={weChat}
    />,
  );
  expect(screen.getByText('Unavailable right now')).toBeOnTheScreen();
  expect(method('Alipay')).toBeDisabled();
  expect(method('WeChat Pay')).toBeEnabled();
});
