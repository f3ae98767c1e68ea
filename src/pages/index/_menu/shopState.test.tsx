import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import { getClosetStore } from '#/api/shop';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { ShopState } from '#/rules/shop/shopState';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { drink } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { ShopStatusModal } from './dialogs/ShopStatusModal';
import { isFeverish, ShopFeverTip } from './head/ShopFeverTip';
import { ShopStateTip } from './head/ShopStateTip';

const { shoppingBagStore: store } = stores;
const { OutOfService, SupportAppointment, InService } = ShopState;
const combos = { id: 901 } as ComboCategory;

const Menu = observer(() => {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <>
      <ShopStatusModal
        shop={store.shop}
        orderState={store.takeoutAddress ? 1 : 0}
        comboData={combos}
      />
      <ShopStateTip />
      {isOpen && isFeverish(store) ? (
        <ShopFeverTip isParty={false} onClose={() => setIsOpen(false)} />
      ) : null}
    </>
  );
});

async function enter(shopId: number, state: ShopState, change: CurrentShop = {}) {
  standIn().world.shops.setState(shopId, state);
  const { data } = await getClosetStore({ location: '', shopId });
  act(() =>
    runInAction(() => {
      store.shop = { ...data, ...change } as CurrentShop;
    }),
  );
}
const deliver = (isWanted: boolean) =>
  act(() =>
    runInAction(() => {
      store.takeoutAddress = isWanted ? ({ id: 1 } as DeliveryAddress) : null;
    }),
  );
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const question = () => screen.queryByRole('heading')?.props.children;

let opened: string[];
beforeEach(() => {
  opened = noteOpened();
  deliver(false);
});
afterEach(() => jest.restoreAllMocks());

test('a closed shop says so once, and again when something has changed', async () => {
  const chosen = jest.fn();
  AppEvents.getInstance().events.on(eventNames.maiZengAnchor, chosen);
  const alike = { openAt: '09:00', closeAt: '21:00' };
  const hours: CurrentShop = { all_business_time_list: [{ openDay: 1, closeDay: 5, ...alike }] };

  await enter(7, OutOfService, hours);
  await show(<Menu />);
  expect(question()).toBe('The shop is closed');
  expect(screen.getByText('Mon–Fri 09:00-21:00')).toBeOnTheScreen();
  press('Stay here');
  await enter(7, OutOfService, hours);
  expect(question()).toBeUndefined();

  await enter(3, OutOfService);
  expect(question()).toBe('The shop is closed');
  press('Change shop');
  await enter(7, OutOfService);
  deliver(true);
  press('Change shop');
  expect(opened).toEqual([`to ${routes.chooseShop}`, `to ${routes.chooseTakeawayStore}`]);

  await enter(7, SupportAppointment);
  expect(question()).toBe('The shop is closed, but you can pre-order a set');
  press('Pre-order');
  expect([question(), chosen.mock.calls]).toEqual([undefined, [[901]]]);

  await enter(7, OutOfService);
  await enter(7, InService);
  expect(question()).toBeUndefined();
});

test.each<[keyof typeof ShopState, 'pickup' | 'delivery', ...string[]]>([
  ['OutOfService', 'delivery', 'The shop is closed', 'Stay here', 'Change shop'],
  ['Busy', 'pickup', 'The shop is very busy', 'Stay here', 'Change shop'],
  ['Busy', 'delivery', 'The shop is very busy', 'Got it'],
  ['BusySupportPreMade', 'pickup', 'Fresh drinks are paused', 'Change shop', 'Keep ordering'],
  [
    'SupportAppointment',
    'delivery',
    'The shop is closed, but you can pre-order a set',
    'Change shop',
    'Pre-order',
  ],
  ['OnlyTakeaway', 'pickup', 'Delivery only at the moment', 'Stay here', 'Get delivery'],
  ['OnlyTakeaway', 'delivery'],
  ['InService', 'pickup'],
])('%s, %s: the question is %s', async (state, way, ...words) => {
  await enter(1, ShopState[state]);
  deliver(way === 'delivery');
  await show(<ShopStatusModal shop={store.shop} orderState={way === 'delivery' ? 1 : 0} />);
  const answers = screen.queryAllByRole('button').map((button) => within(button).queryByText(/./));
  const buttons = answers.flatMap((text) => text?.props.children ?? []);
  expect([question(), ...buttons].filter(Boolean)).toEqual(words);
});

test('drinks that a busy shop can’t make leave the bag with a message, and without a question', async () => {
  await enter(1, ShopState.BusySupportPreMade);
  act(() => store.bagOf().change([drink()]));
  await show(<ShopStatusModal shop={store.shop} />);
  act(() => store.bagOf().change([]));
  expect(question()).toBeUndefined();
});

const paused = 'Fresh drinks are paused';
const busy = 'The shop is busy and not taking orders';

test.each<[keyof typeof ShopState, 'pickup' | 'delivery' | 'VY', ...string[]]>([
  ['InService', 'pickup'],
  ['Busy', 'pickup', busy, 'Try again later or choose another shop nearby'],
  ['Busy', 'delivery', busy, 'Try again later or choose another shop'],
  ['Busy', 'VY', busy, 'Try again later or choose another shop'],
  ['BusySupportPreMade', 'pickup', paused, 'Order ready-made items or change shop'],
  ['BusySupportPreMade', 'VY', paused, 'ready-made items available'],
  ['OutOfService', 'pickup', 'The shop is closed', 'Opening hours: Mon 10:00-22:00'],
  ['TakeawayBusy', 'pickup'],
  ['TakeawayBusy', 'delivery', 'Delivery is busy and paused for now'],
  ['OnlyTakeaway', 'pickup', 'Delivery only at the moment'],
  ['OnlyTakeaway', 'delivery'],
])('%s, %s: the strip says %s', async (state, way, ...lines) => {
  await enter(1, ShopState[state], {
    shop_type: way === 'VY' ? 'VY' : '',
    all_business_time_list: [{ openDay: 1, closeDay: 1, openAt: '10:00', closeAt: '22:00' }],
    making_cups_count: 1,
  });
  deliver(way === 'delivery');
  await show(<ShopStateTip />);
  expect(screen.queryAllByText(/./).map(({ props }) => props.children)).toEqual(lines);
});

test('more than eighty cups ahead are worth a warning, until it is closed', async () => {
  const warning = () => screen.queryByText(/ ahead of you$/)?.props.children;
  await enter(1, InService, { making_cups_count: 80 });
  await show(<Menu />);
  expect(warning()).toBeUndefined();
  await enter(1, InService, { making_cups_count: undefined });
  expect(warning()).toBeUndefined();
  await enter(1, InService, { making_cups_count: 81, making_order_count: 30 });
  expect(warning()).toBe('30 orders/81 cups ahead of you');
  press('Change shop');
  await act(settled);
  expect(opened).toEqual([`to ${routes.chooseShop}`]);
  await enter(3, InService, { making_cups_count: 200 });
  expect(warning()).toBeUndefined();
});
