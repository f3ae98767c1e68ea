import { act, fireEvent, screen } from '@testing-library/react-native';
import '../../app/session';
import { Navigator } from '../../adapter/navigate';
import { routes } from '../../config/routes';
import { phone } from '../../platform/phone';
import { stores } from '../../store/registry';
import { signIn, signOut } from '../../testing/customer';
import { showPage } from '../../testing/render';
import { settled, standIn } from '../../testing/setup';
import MyPage from './index';

const opened = jest.spyOn(Navigator, 'to').mockImplementation(() => {});

const press = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
};
const login = () => screen.queryByRole('heading', { name: 'Welcome to Zolvea' });

beforeEach(() => {
  opened.mockClear();
  phone.reset();
  stores.user.loginCloseAction();
  signOut();
});

test('a guest is asked to log in, whatever they tap', async () => {
  await showPage(new MyPage({}));
  for (const name of ['Log in', 'Contact us', 'Messages', 'Settings']) {
    expect(login()).toBeNull();
    await press(name);
    expect(login()).toBeTruthy();
    await press('Close');
  }
  expect(opened).not.toHaveBeenCalled();
});

test('a member sees the name that the server knows, and gets to their profile', async () => {
  const { record } = signIn();
  record.name = 'Mei';
  await showPage(new MyPage({}));
  await press('Mei');
  expect(opened).toHaveBeenLastCalledWith(routes.personProfile);
  await press('Messages');
  expect(opened).toHaveBeenLastCalledWith(routes.messageCenter);
});

test('whose session is over is a guest again', async () => {
  signIn();
  standIn().switches.answer({ path: '/api/service-member/vip/user/wx/info', code: 1002 });
  await showPage(new MyPage({}));
  await press('Settings');
  expect(login()).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Log in' })).toBeTruthy();
});

test('each region has its rows', async () => {
  signIn();
  for (const [simCountry, rows] of [
    ['cn', ['Contact us', 'Messages', 'Settings']],
    ['hk', ['Settings']],
    ['jp', ['Settings']],
  ] as const) {
    phone.set({ simCountry });
    const drawn = await showPage(new MyPage({}));
    const shown = ['Contact us', 'Messages', 'Settings'].filter((name) =>
      screen.queryByRole('button', { name }),
    );
    expect([simCountry, shown]).toEqual([simCountry, rows]);
    drawn.unmount();
  }
});

test('a header comes up as the page is scrolled', async () => {
  await showPage(new MyPage({}));
  for (const [y, opacity] of [
    [125, 1],
    [50, 0.4],
    [2, 0.016],
    [1, undefined],
  ]) {
    const nativeEvent = { contentOffset: { y } };
    fireEvent(screen.getByText('Log in'), 'scroll', { nativeEvent });
    const header = screen.queryByRole('heading', { name: 'Me' });
    if (opacity) expect(header?.parent?.parent).toHaveStyle({ opacity });
    else expect(header).toBeNull();
  }
});
