import { act, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { PageFrame } from '#/framework/frame';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import LongImagePage from './member/long_image_page/index';
import TransferPage from './transfer/index';
import WebViewPage from './webview/index';

test('the web view shows web addresses only, however they come', () => {
  const cases: [params: object, address: string][] = [
    [{ url: 'https://a/?b=1', url_param: 'x' }, 'https://a/?b=1?page=x'],
    [{ url: 'aHR0cHM6Ly9hLz/ojLY=', base64: 'true' }, 'https://a/?茶'],
    [{ url: btoa('https://a/?q=+'), base64: 'true' }, 'https://a/?q=+'],
    [{}, settings.webSite],
  ];
  for (const [params, address] of cases) expect(new WebViewPage(params).address).toBe(address);
});

test.each(['javascript:alert(1)', 'file:///data', 'intent://x'])(
  '%s is not loaded',
  async (url) => {
    await showPage(new WebViewPage({ url }));
    expect(screen.getByText(/./)).toBeOnTheScreen();
  },
);

const elsewhere = 'https://elsewhere.example/a.png';

test.each([
  [`${AppConfig.hosts.cdn}/img/a.png`, true, { title: 'You have won', isLost: false }],
  [elsewhere, true, { title: '', isLost: true }],
  [elsewhere, false, { title: 'You have won', isLost: false }],
])(
  'a link from outside shows the chain’s own pictures only: %s, %s',
  async (contentPic, isForeign, expected) => {
    const frame = new PageFrame('', '', isForeign);
    const page = new LongImagePage({ contentPic, title: 'You have won' }, frame);
    await showPage(page);
    const isLost = !!screen.queryByText(/not found/i);
    expect({ title: page.frame.title, isLost }).toEqual(expected);
  },
);

const wallet = `${AppConfig.hosts.api}/wallet`;
const title = '钱包';

test.each([
  [wallet, true, title],
  [`${settings.webSite}?page=wallet`, true, title],
  [elsewhere, false, title],
  [elsewhere, true, 'elsewhere.example'],
  [`https://${new URL(wallet).host}@elsewhere.example:81/`, true, 'elsewhere.example:81'],
  [`https://${'pay.zolvea.'.repeat(3)}elsewhere.example`, true, '…olvea.elsewhere.example'],
  ['javascript:alert(1)', true, ''],
])('%s (opened from outside: %s) gets the title "%s"', async (url, isForeign, expected) => {
  const page = new WebViewPage({ url, title }, new PageFrame('', '', isForeign));
  expect(page.frame.title).toBe(expected);
});

test('a web view opened from outside shows the host of each page that its links lead to', async () => {
  const page = new WebViewPage({ url: wallet, title }, new PageFrame('', '', true));
  await showPage(page);
  const { onNavigationStateChange: go } = screen.UNSAFE_getByType('WebView' as never).props;
  const titles = [
    [elsewhere, true],
    [elsewhere, false],
    // While another host is loading, no title is shown, as it may never finish.
    [wallet, true],
    [wallet, false],
  ].map(([url, loading]) => {
    act(() => go({ url, loading }));
    return page.frame.title;
  });
  expect(titles).toEqual(['', 'elsewhere.example', '', title]);
});

test.each([{}, { room_id: '7' }, { pluginUrl: '/pages/nowhere' }])(
  'a link to a plug-in opens the menu: %j',
  async (params) => {
    const opened = noteOpened();
    await showPage(new TransferPage({ isPlugin: '1', ...params }));
    expect(opened).toEqual([`tab ${routes.menu}`]);
    jest.restoreAllMocks();
  },
);

test('an update can be put off, but not a required one', async () => {
  const back = jest.spyOn(Navigator, 'back').mockReturnValue(undefined as never);
  for (const putOff of [() => press('Later'), pressBack]) {
    const drawn = await showPage(new TransferPage({ type: '1', data: '2' }));
    expect(screen.getAllByRole('button')).toHaveLength(2);
    await putOff();
    drawn.unmount();
  }
  expect(back).toHaveBeenCalledTimes(2);

  await showPage(new TransferPage({ type: '1', data: '3' }));
  expect(screen.getAllByRole('button')).toHaveLength(1);
  expect(standIn().world.logs).toEqual([]);
});
