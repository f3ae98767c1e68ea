import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image, Platform } from 'react-native';
import { PageScroll } from '#/framework/PageScroll';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import LandingPage from './index';

const call = '/node/landing-page/detail';
let page: LandingPage;
let opened: string[];

beforeEach(() => {
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const open = async (id?: string) => {
  page = new LandingPage({ id });
  await showPage(page);
};

test('each area of the picture leads where the server says', async () => {
  await open('21');
  for (const area of screen.getAllByRole('link')) fireEvent.press(area);
  expect(opened).toEqual([
    'tab /pages/index/index',
    expect.stringMatching(/^to \/pages\/webview\/index\?url=http.*site$/),
    'to /pages/coupon/index',
  ]);
});

test('screen readers get the text of the picture and its links', async () => {
  await open('16');
  const text = screen.getByRole('img').props['aria-label'];
  expect(text).toMatch(/^Tea for your team\n(.+\n)+Order together and pay once$/);
  expect(screen.getByRole('link', { name: 'Go to the menu' })).toBeOnTheScreen();
});

test.each([
  ['blurred', 'Android 8 can’t draw it otherwise', 27, undefined],
  ['sharp', 'Android 9 can', 28, 'none'],
])('the tall picture is %s, because %s', async (_look, _reason, level, method) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(level);
  await open('21');
  expect(screen.UNSAFE_getByType(Image).props.resizeMethod).toBe(method);
});

const picture = 'http://localhost/a.png';
const area = {
  leftSize: 1,
  topSize: 1,
  width: 9,
  height: 9,
  linkModel: 1,
  linkUrl: '/pages/my/index',
};

test.each<[string, object, areas: number]>([
  ['switched off', { active: 0, backgroundImgUrl: picture }, -1],
  ['without a picture', { links: [area] }, -1],
  ['with a broken area', { backgroundImgUrl: picture, links: [null, { id: 1 }, area] }, 1],
  ['without a list', { pageName: 7, backgroundImgUrl: picture, links: 'none' }, 0],
])('a page %s shows its valid parts', async (_, data, areas) => {
  standIn().switches.answer({ path: call, data });
  await open('21');
  expect(screen.queryAllByRole('link')).toHaveLength(Math.max(0, areas));
  expect(!!screen.queryByText('PAGE NOT FOUND')).toBe(areas < 0);
});

test('a failed request can be repeated', async () => {
  standIn().switches.answer({ path: call, none: true });
  await open('21');
  fireEvent.press(screen.getByText('Reload'));
  await act(settled);
  expect(screen.getAllByRole('link')).toHaveLength(4);

  standIn().switches.answer({ path: call, none: true });
  await act(async () => {
    screen.UNSAFE_getByType(PageScroll).props.onRefresh();
    await settled();
  });
  expect(screen.getAllByRole('link')).toHaveLength(4);
});

test('an unknown campaign leads to the menu', async () => {
  await open('5');
  fireEvent.press(screen.getByText('Order now'));
  expect(opened).toEqual(['tab /pages/index/index']);
});
