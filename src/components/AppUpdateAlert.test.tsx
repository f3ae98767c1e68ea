import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppConfig } from '#/config/appConfig';
import { settings } from '#/config/settings';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import * as links from '#/platform/links';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { AppUpdateAlert } from './AppUpdateAlert';

const build = {
  versionCode: '22.2.0',
  forceUpdate: false,
  title: 'Spring menu',
  description: 'New teas\nFaster start',
  md5: 'x',
  url: 'https://a/app.apk',
};
const scripts = {
  versionCode: '22.1.10',
  size: 1_572_864,
  md5: 'x',
  url: 'https://a/scripts.zip',
  restartAfterUpdate: false,
};

const finished = jest.fn();
const open = () => show(<AppUpdateAlert checkAppVersionFinish={finished} />);
/** Alerts have a title or a button, toasts have neither. */
const buttons = () => screen.queryAllByRole('button').length;

beforeEach(() => {
  finished.mockClear();
  setCurrentFrame(new PageFrame('pages/home/home'));
  jest.replaceProperty(AppConfig, 'versionCode', '22.1.3');
});

test('a new build is offered before new scripts, and can wait', async () => {
  standIn().world.appVersion = { version: build, hotUpdate: scripts };
  await open();
  for (const text of ['Spring menu', 'New teas', 'Faster start']) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  const asked = standIn().switches.calls.find(({ path }) => path.endsWith('/app/version'));
  expect(asked).toMatchObject({
    query: { os: 'android', version: AppConfig.version },
    headers: { 'x-region': 'CN' },
  });
  expect(finished).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Later' }));
  expect(buttons()).toBe(0);
  expect(finished).toHaveBeenCalledTimes(1);
});

test('a required build can’t be closed', async () => {
  standIn().world.appVersion = { version: { ...build, forceUpdate: true } };
  await open();
  expect(screen.queryByRole('button', { name: 'Later' })).toBeNull();
  expect(buttons()).toBe(1);
});

test('a build that can’t install anything gets its next one from the store', async () => {
  jest.replaceProperty(settings, 'isStandIn', false);
  const opened = jest
    .spyOn(links, 'openOutside')
    .mockRejectedValueOnce(new Error('No store'))
    .mockResolvedValue(undefined);
  standIn().world.appVersion = { version: { ...build, forceUpdate: true }, hotUpdate: scripts };
  await open();
  fireEvent.press(screen.getByRole('button', { name: 'Update now' }));
  await act(settled);
  expect(opened.mock.calls).toEqual([['market://details?id=com.zolvea.marnivex'], [build.url]]);
  // A required update stays open.
  expect(buttons()).toBe(1);

  screen.unmount();
  standIn().world.appVersion = { hotUpdate: scripts };
  await open();
  expect(buttons()).toBe(0);
  jest.restoreAllMocks();
});

test('downloading new scripts shows the progress', async () => {
  standIn().world.appVersion = { version: { ...build, versionCode: '22.1.3' }, hotUpdate: scripts };
  await open();
  expect(screen.getByText(/ 1\.50 MB$/)).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'OK' }));
  expect(screen.getByText('0%')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(600));
  expect(screen.getByText('30%')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1400));
  expect(screen.queryByText(/%$/)).toBeNull();
  expect(screen.getByText('Updated')).toBeOnTheScreen();
});

test('without an update or a response, nothing is shown', async () => {
  standIn().world.appVersion = { version: { ...build, versionCode: '22.1.3' } };
  await open();
  expect([buttons(), finished.mock.calls.length]).toEqual([0, 1]);

  standIn().switches.answer({ path: '/api/service-common', none: true });
  await open();
  await act(settled);
  expect([buttons(), finished.mock.calls.length]).toEqual([0, 2]);
});
