import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import type { ShopRecord } from '#/api/records/shop';
import { routes } from '#/config/routes';
import { parseQuery, splitAddress } from '#/framework/address';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import AboutPage from './index';

const path = '/api/service-member/openapi/user/app/agreement';
const opened = jest.spyOn(Navigator, 'to').mockImplementation(() => {});

const open = async (region_code?: string, upgrade = false, isHK?: string) => {
  await act(() => stores.shoppingBagStore.setShop({ id: 1, region_code } as ShopRecord));
  signIn({ phone: '13800000001', upgrade });
  const data = [2, 7, 99].map((type) => ({ type, path: `https://a.b/${type}.pdf?v=1&w=2` }));
  standIn().switches.answer({ path, code: 0, data });
  await showPage(new AboutPage({ isHK }));
};
const press = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
  const { path: page, query } = splitAddress(String(opened.mock.lastCall?.[0]));
  return { page: `/${page}`, ...parseQuery(query) };
};

test.each([
  ['hk', 'HK'],
  ['SG', 'SG'],
  ['JP', 'CN'],
  ['MO', 'CN'],
  [undefined, 'CN'],
])('a shop in %s shows the agreements of %s', async (region, asked) => {
  await open(region);
  const calls = standIn().switches.calls.map((call) => call.path);
  expect(calls.filter((call) => call.startsWith(path))).toEqual([`${path}/${asked}`]);
});

test.each([
  [true, 7],
  [false, 2],
])('a membership (upgraded: %s) has the terms of type %i', async (upgrade, type) => {
  await open('CN', upgrade);
  expect(screen.getAllByRole('button')).toHaveLength(4);
  expect(await press('Nebbix membership terms')).toEqual({
    page: routes.serviceProtocol,
    path: `https://a.b/${type}.pdf?v=1&w=2`,
    title: 'Nebbix membership terms',
  });
});

test('the link to the questions keeps the Hong Kong flag', async () => {
  await open('HK', false, 'true');
  expect(await press('FAQ')).toEqual({
    page: '/pages/question/index',
    name: 'common',
    isHK: 'true',
  });
});

test('agreements that failed to load are requested again when the page is next shown', async () => {
  signIn();
  standIn().switches.answer({ path, none: true, times: 2 });
  const page = new AboutPage({});
  await showPage(page);
  const showAgain = () =>
    act(async () => {
      page.componentDidShow();
      await settled();
    });
  await showAgain();
  expect(screen.getAllByRole('button')).toHaveLength(3);
  screen.getByRole('button', { name: 'Reload' });
  await showAgain();
  screen.getByRole('button', { name: 'Privacy policy' });
});
