import { act, fireEvent, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { BannerVo } from '#/api/records/home';
import { routes } from '#/config/routes';
import { type PhoneEvents, phone } from '#/platform/phone';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { openBanner } from './openBanner';

let opened: string[] = [];
beforeEach(() => {
  opened = noteOpened();
});
afterEach(() => jest.restoreAllMocks());

const open = (banner: Partial<BannerVo>) =>
  openBanner({ id: 7, imageUrl: '', linkType: -1, ...banner });

const own = { linkType: 3, selfApp: true };
const cases: [banner: Partial<BannerVo>, opens: string | undefined][] = [
  [
    { linkType: 2, linkUrl: 'https://a.example/?b=1&c=#d' },
    `to ${routes.webview}?url=https%3A%2F%2Fa.example%2F%3Fb%3D1%26c%3D%23d`,
  ],
  // Encoded, because a link with "&" used to lose its end.
  [
    { linkType: 2, linkUrl: ' https%3A%2F%2Fa.example%2F%3Fb%3D1%26c%3D2' },
    `to ${routes.webview}?url=https%3A%2F%2Fa.example%2F%3Fb%3D1%26c%3D2`,
  ],
  // As pasted: with a blank, and without the beginning.
  [{ linkType: 2, linkUrl: ' //a.example\n' }, `to ${routes.webview}?url=https%3A%2F%2Fa.example`],
  [{ linkType: 2, linkUrl: 'javascript:alert(1)' }, undefined],
  [{ linkType: 2 }, undefined],
  [{ ...own, linkUrl: 'pages/my/index/?from=banner' }, `tab ${routes.my}?from=banner`],
  [{ ...own, linkUrl: '/pages/coupon/index?id=1?2' }, `to ${routes.coupon}?id=1?2`],
  [{ ...own, linkType: 8, linkUrl: 'pages/wallet/index/' }, `to ${routes.wallet}`],
  [{ linkType: 3, linkUrl: '/pages/my/index' }, undefined],
  [{ linkType: 4, productId: 12 }, `reset ${routes.menu}?productId=12`],
  [{ linkType: 4 }, undefined],
  [{ linkType: 6, activityId: 16 }, `to ${routes.landingPage}?id=16`],
  [{ linkType: 9, productId: 12 }, `to ${routes.shopList}?bannerId=7`],
  [{ linkType: 9, productId: 12, productInMenu: true }, `reset ${routes.menu}?productId=12`],
  [{ linkType: 5, linkUrl: '/pages/my/index' }, undefined],
  [{}, undefined],
];

test.each(cases)('%j leads to %s', (banner, opens) => {
  open(banner);
  expect(opened).toEqual(opens ? [opens] : []);
});

test('the menu knows which drink to show', () => {
  open({ linkType: 4, productId: 31 });
  expect(GetRoutePassParamSingleton().shareProductId).toBe(31);
});

test('links to other apps open there, after the customer has agreed if needed', async () => {
  const told: PhoneEvents['outside'][] = [];
  const listening = phone.on('outside', (event) => void told.push(event));
  phone.set({ apps: ['com.example.here'] });
  await show(<View />);

  const program = { linkType: 3, appId: 'gh_1', linkUrl: 'pages/a' };
  await act(async () => open(program));
  expect(screen.getByText("Couldn't open WeChat")).toBeOnTheScreen();
  expect(told).toEqual([]);
  phone.set({ apps: ['com.example.here', 'wechat'] });
  open(program);
  expect(told.splice(0)).toMatchObject([{ what: 'Mini-program', details: { path: 'pages/a' } }]);

  const answers = [
    ['com.example.here', 'Allow', 'Opened app'],
    ['com.example.away', 'Allow', 'Opened app store'],
    ['com.example.here', "Don't allow", undefined],
  ] as const;
  for (const [android, answer, what] of answers) {
    await act(async () => open({ linkType: 8, osMap: { android } }));
    expect(screen.getByText(`Open ${android}?`)).toBeOnTheScreen();
    fireEvent.press(screen.getByRole('button', { name: answer }));
    await act(settled);
    expect(told.splice(0)).toEqual(what ? [{ what, details: android }] : []);
  }
  listening.remove();
});
