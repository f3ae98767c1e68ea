import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { stores } from '#/store/registry';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import StaffCardPage from './staff_card';

const path = '/api/service-portal/vip/openapi/temperature/user-list';
let page: StaffCardPage;

afterEach(() => {
  page.dispose();
});

const enter = (id?: number) =>
  runInAction(() => {
    stores.shoppingBagStore.shop = id ? { id, name: 'Coast Park' } : {};
  });
async function open() {
  page = new StaffCardPage({});
  await showPage(page, 'en-US');
}
const asked = () =>
  standIn()
    .switches.calls.filter((call) => call.path === path)
    .map(({ query }) => query.shopId);

test('lists healthy staff, with the day of the measurement', async () => {
  const card = (userName: string, temperature?: number | string, updatedAt?: string) => ({
    ...{ userName, temperature, updatedAt, position: `${userName}’s job`, sex: 'male' },
  });
  const data = [
    card('Warm', 37.3, '2020-03-05 08:30:00'),
    card('Cool', '35.7', '08:30:00'),
    card('Hot', 37.4),
    card('Cold', '35.6'),
    card('Unknown'),
  ];
  standIn().switches.answer({ path, code: 0, data });
  enter(1);
  await open();
  expect(page.frame.title).toBe('Coast Park');
  expect(screen.getAllByText(/job/).map(({ props }) => props.children)).toEqual([
    'Warm’s job',
    'Cool’s job',
  ]);
  expect(screen.getByText('Mar 5')).toBeOnTheScreen();
});

test('waits a second for the shop; a list that failed to load can be reloaded', async () => {
  enter();
  standIn().switches.answer({ path, code: 500 });
  standIn().switches.answer({ path, code: 0, data: 'busy' });
  await open();
  await pass(999);
  expect(asked()).toEqual([]);
  enter(1);
  await pass(1);
  expect(page.frame.title).toBe('Coast Park');
  for (const _ of [1, 2]) {
    fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
    await act(settled);
  }
  expect(asked()).toEqual(['1', '1', '1']);
  expect(screen.getAllByText(/℃/).length).toBeGreaterThan(0);
});

test('a list that takes too long can be reloaded', async () => {
  enter(1);
  standIn().switches.answer({ path, delay: 50_000 });
  await open();
  await pass(7999);
  expect(screen.queryByRole('button', { name: 'Reload' })).toBeNull();
  await pass(1);
  fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
  await act(settled);
  expect(screen.getAllByText(/℃/).length).toBeGreaterThan(0);
});
