import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { openApp } from '#/testing/wholeApp';

jest.mock('expo-image-picker', () => ({
  launchImageLibraryAsync: jest.fn(),
  launchCameraAsync: jest.fn(),
}));

const { hosts } = AppConfig;
const { user } = stores;
const choose = (wheel: string, value: string) =>
  fireEvent.press(
    within(screen.getByLabelText(wheel)).getByText(value, { includeHiddenElements: true }),
  );
const top = () => {
  const { path, query } = currentPages().at(-1) ?? {};
  return `/${path}${query ? `?${query}` : ''}`;
};
const toast = () => feedbackState.shown?.title;
const saved = () =>
  standIn()
    .switches.calls.filter(({ path }) => path.endsWith('/vip/user/update'))
    .map(({ body }) => JSON.parse(String(body)));

async function open(known: Parameters<typeof signIn>[0], path: string = routes.personProfile) {
  const customer = signIn({ phone: '13800000001', ...known });
  await act(() => reLaunch(routes.my));
  await act(() => navigateTo(path));
  await act(settled);
  return customer;
}

beforeEach(async () => {
  phone.reset();
  phone.set({ simCountry: 'sg' });
  await openApp();
  await act(() => LangStore.setLang('en-US'));
  feedbackState.clear();
});

test('all changes are saved together, and the birthday can be set only once', async () => {
  const { record } = await open({ name: 'Mei' });
  expect(screen.getAllByText('Birthday')).toHaveLength(2);
  await press('Save');
  expect([toast(), saved()]).toEqual(['Choose your birthday', []]);

  const nickname = screen.getByLabelText('Nickname');
  fireEvent(nickname, 'focus');
  expect(screen.getByText('3/11')).toBeOnTheScreen();
  fireEvent.changeText(nickname, 'Mei Lin');
  expect(screen.getByText('7/11')).toBeOnTheScreen();
  fireEvent(nickname, 'blur');
  expect(screen.queryByText('7/11')).toBeNull();

  await press('Female', 'radio');
  await press(/^Birthday/);
  choose('YYYY', '1990');
  choose('MM', '03');
  choose('DD', '05');
  await press('Confirm');
  await press('Save');

  const expected = { name: 'Mei Lin', sex: 'female', birthday: '1990-03-05' };
  expect(record).toMatchObject(expected);
  expect(user.userInfo).toMatchObject(expected);
  expect(top()).toBe(routes.my);

  await act(() => navigateTo(routes.personProfile));
  await act(settled);
  expect(screen.getByRole('button', { name: /1990-03-05/ })).toBeDisabled();
});

test.each([
  ['male', 'Male'],
  ['female', 'Female'],
  ['unknow', 'none'],
  ['', 'none'],
] as const)('a stored sex of "%s" marks %s', async (sex, marked) => {
  await open({ sex, birthday: '1990-03-05' });
  for (const name of ['Male', 'Female']) {
    expect(screen.getByRole('radio', { name, checked: name === marked })).toBeOnTheScreen();
  }
});

test('only what was changed is saved, as another phone may have changed the rest', async () => {
  const { record } = await open({ name: 'Mei', sex: 'male', birthday: '1990-03-05' });
  await press('Save');
  expect([top(), saved()]).toEqual([routes.my, []]);

  await act(() => navigateTo(routes.personProfile));
  await act(settled);
  Object.assign(record, { name: 'Mei Lin', avatar_url: 'https://a/new.png' });
  await press('Female', 'radio');
  await press('Save');
  const expected = { name: 'Mei Lin', sex: 'female', avatar_url: 'https://a/new.png' };
  expect([record, user.userInfo]).toMatchObject([expected, expected]);

  await act(() => navigateTo(routes.personProfile));
  await act(settled);
  const path = '/api/service-member/vip/user/update';
  standIn().switches.answer({ path, data: null });
  await press('Male', 'radio');
  await press('Save');
  expect(top()).toBe(routes.my);
});

test('an old nickname over the limit is shortened unless it is edited', async () => {
  const name = 'Mei from the tea garden';
  await open({ name, birthday: '1990-03-05' });
  const input = screen.getByLabelText('Nickname');
  expect(input).toHaveDisplayValue('Mei from th...');
  fireEvent(input, 'focus');
  expect(input).toHaveDisplayValue(name);
  fireEvent.changeText(input, name.slice(0, -1));
  standIn().switches.answer({ path: '/api/service-member/vip/user/update', code: 1, data: {} });
  await press('Save');
  expect(top()).toBe(routes.personProfile);

  fireEvent.changeText(input, 'Mei & Lin 👩‍🍳');
  await press('Save');
  expect(saved()).toEqual([{ nickname: 'Mei from th' }, { nickname: 'Mei & Lin ' }]);
});

describe('a new avatar', () => {
  const upload = '/api/service-member/vip/user/app/update/profile-picture';
  const uri = `${hosts.cdn}/img/common/closex.png`;
  const picked = { canceled: false, assets: [{ uri }] } as ImagePicker.ImagePickerResult;

  const change = async () => {
    await press('Profile photo');
    await press('Choose a photo');
  };

  test('is uploaded and shown at once', async () => {
    jest.mocked(ImagePicker.launchImageLibraryAsync).mockResolvedValue(picked);
    const customer = await open({});
    await change();
    // The upload takes some real time.
    await waitFor(() => expect(toast()).toBe('Done'));
    expect(user.userInfo.avatar_url).toBe(customer.record.avatar_url);
    const [stored, sent] = await Promise.all(
      [customer.record.avatar_url, uri].map(async (address) =>
        Buffer.from(await (await fetch(address)).arrayBuffer()),
      ),
    );
    expect(stored?.equals(sent as Buffer)).toBe(true);
  });

  test('shows a message if the server refuses it, but not if there is no response', async () => {
    jest.mocked(ImagePicker.launchImageLibraryAsync).mockResolvedValue(picked);
    await open({ avatar_url: 'a/b.png', QINIU_URL: hosts.cdn });
    standIn().switches.answer({ path: upload, none: true });
    await change();
    expect(toast()).toBeUndefined();
    standIn().switches.answer({ path: upload, code: 0, data: '' });
    await change();
    await waitFor(() => expect(toast()).toBe("That didn't work"));
    expect(user.userInfo.avatar_url).toBe('a/b.png');
  });
});

test.each([
  [{ phone: '13800000001' }, /^Phone/, /13800000001$/, 'Change', 'type=phone&mode=change'],
  [{ phone: '', email: 'a@b.c' }, /^Phone/, /^Current number:$/, 'Confirm', 'type=phone&mode=bind'],
  [{ email: 'a@b.c' }, /^Email/, /a@b\.c$/, 'Change', 'type=email&mode=change'],
  [{ email: '' }, /^Email/, /log in with your email$/, 'Confirm', 'type=email&mode=bind'],
])('with %j, %s asks before it opens the form', async (known, row, content, confirm, query) => {
  await open(known);
  await press(row);
  expect(screen.getAllByText(content).length).toBeGreaterThan(0);
  await press(confirm);
  expect(top()).toBe(`${routes.loginPhone}?${query}`);
});

test('WeChat is linked at once, and unlinked after a confirmation', async () => {
  phone.set({ weChatAccount: 'mei' });
  const customer = await open({});
  await press(/^WeChat/);
  await press('拒绝');
  expect([customer.weChat, toast()]).toEqual([undefined, undefined]);

  await press(/^WeChat/);
  await press('允许');
  expect([customer.weChat, toast()]).toEqual(['mei', 'Linked']);

  await press('Linked');
  await press('Cancel');
  await press('Linked');
  await press('Unlink');
  expect([customer.weChat, toast()]).toEqual([undefined, 'Unlinked']);
  expect(screen.queryByRole('button', { name: 'Linked' })).toBeNull();
});

test('a customer without a session has to log in, and their changes are saved afterwards', async () => {
  const login = () => screen.queryByRole('heading', { name: 'Welcome to Zolvea' });
  act(signOut);
  await act(() => reLaunch(routes.my));
  await act(() => navigateTo(routes.personProfile));
  await act(settled);
  expect(login()).toBeOnTheScreen();

  const customer = await open({ birthday: '1990-03-05' });
  const { customers } = standIn().world;
  customers.logOut(user.tokenObj.token);
  await press('Female', 'radio');
  await press('Save');
  expect(login()).toBeOnTheScreen();
  await act(async () => {
    user.setToken(customers.logIn(customer));
    user.loginHandleCallBack();
    await settled();
  });
  expect(customer.record.sex).toBe('female');
});

test('the nickname can be changed on a page of its own', async () => {
  const { record } = await open({}, `${routes.modifyForm}?modifyType=nick`);
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText('Enter nickname'), 'Lin');
  await press('Save');
  expect([record.name, user.userInfo.name, toast(), top()]).toEqual([
    'Lin',
    'Lin',
    'Saved',
    routes.my,
  ]);
});
