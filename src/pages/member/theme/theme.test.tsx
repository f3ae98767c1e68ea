import { act, fireEvent, screen } from '@testing-library/react-native';
import * as feedback from '#/adapter/feedback';
import type { ThemeSkin } from '#/api/records/theme';
import { routes } from '#/config/routes';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import ThemeManagementPage from './theme_management/index';
import { isLocked, needsMembership, needsUpgrade } from './theme_preview/_preview/coverState';
import ThemePreviewPage from './theme_preview/index';

let opened: string[];
let asked: jest.SpyInstance;

beforeEach(() => {
  opened = noteOpened();
  asked = jest.spyOn(feedback, 'askModal').mockResolvedValue(true);
});
afterEach(() => {
  jest.restoreAllMocks();
});

const open = (themeNo: string) => showPage(new ThemePreviewPage({ themeNo, name: 'Covers' }));
const press = async (text: string | RegExp) => {
  fireEvent.press(screen.getByText(text));
  await act(settled);
};
/** Checks that the member card opens after the message about the new cover. */
const leaves = async () => {
  expect(opened).toEqual([]);
  await act(() => jest.advanceTimersByTimeAsync(1500));
  expect(opened).toEqual([`tab ${routes.my}`]);
};

test('a cover is paid with points once and then used', async () => {
  const customer = signIn();
  const { points, covers } = standIn().world;
  await open('T2');
  await press('Muscat');
  expect(screen.getByText('Cover: 100 points')).toBeOnTheScreen();
  await press('Redeem and use');
  expect(points.of(customer)).toBe(100);
  expect(covers.defaultOf(customer, { cdn: '' }).areaOneUrl).toMatch(/home-hero-1/);
  await leaves();

  await showPage(new ThemeManagementPage({}));
  expect(screen.getByText('In use')).toBeOnTheScreen();
});

test('a paid cover stays selected if the request to use it fails', async () => {
  const customer = signIn();
  const { points } = standIn().world;
  standIn().switches.answer({ path: '/api/service-member/vip/skin/use', status: 500, times: 1 });
  await open('T2');
  await press('Muscat');
  await press('Redeem and use');
  expect(screen.getByRole('radio', { name: /Muscat/ })).toBeChecked();
  await press('Use now');
  expect(points.of(customer)).toBe(100);
  await leaves();
});

test.each([
  ['is found in the account', 1, 'Cover changed'],
  ['can’t be looked up', 20, /didn't hear back/],
])('the exchange of a cover gets no response, and the cover %s', async (_, silent, told) => {
  const customer = signIn();
  await open('T2');
  await press('Muscat');
  loseAnswerOf('/skin/exchange');
  if (silent > 1)
    standIn().switches.answer({
      path: '/api/service-member/vip/skin/list/T2',
      none: true,
      times: 20,
    });
  await press('Redeem and use');
  expect(standIn().world.points.of(customer)).toBe(100);
  expect(screen.getByText(told)).toBeOnTheScreen();
});

test('a cover isn’t exchanged with too few points', async () => {
  const customer = signIn();
  const { points, covers } = standIn().world;
  points.add(customer, { source: 'other', points: -50 });
  await open('T2');
  await press('Osmanthus');
  await press('Redeem and use');
  expect(asked.mock.lastCall?.[0].content).toMatch(/enough points/);
  expect(points.of(customer)).toBe(150);
  expect(covers.defaultOf(customer, { cdn: '' })).toMatchObject({ hasDefaultSkin: 1 });
});

test('covers for paid members lead other customers to the membership', async () => {
  signIn();
  await open('T1');
  await press('Use now');
  expect(opened).toEqual([`to ${routes.openNebbix}`]);
});

const cover: ThemeSkin = {
  skinNo: '1',
  themeName: 'Sakura',
  active: 0,
  userHave: 1,
  skinType: 0,
  exchangeScore: 0,
  themeType: 0,
  themeDescribeType: 0,
  memberTypeLimit: 0,
  starLevelId: 0,
  classic: 0,
  areaOneUrl: '',
  areaTwoUrl: '',
};
const ofLevel4 = { themeDescribeType: 2, memberTypeLimit: 1, starLevelId: 4 } as const;

test.each<[Partial<ThemeSkin>, userLevel: number, 'open' | 'locked' | 'membership' | 'upgrade']>([
  [{}, 0, 'open'],
  [{ skinType: 1 }, 0, 'locked'],
  [{ skinType: 1, userHave: 0 }, 0, 'open'],
  [{ themeType: 1 }, 0, 'membership'],
  [{ themeType: 1 }, 1, 'open'],
  [{ themeDescribeType: 1, memberTypeLimit: 1 }, 0, 'membership'],
  [ofLevel4, 0, 'membership'],
  [ofLevel4, 2, 'upgrade'],
  [ofLevel4, 4, 'open'],
  [{ ...ofLevel4, userHave: 0 }, 2, 'open'],
])('the cover %j at level %i is: %s', (change, level, state) => {
  const one = { ...cover, ...change };
  const found = needsMembership(one, level)
    ? 'membership'
    : needsUpgrade(one, level)
      ? 'upgrade'
      : isLocked(one, level)
        ? 'locked'
        : 'open';
  expect(found).toBe(state);
});
