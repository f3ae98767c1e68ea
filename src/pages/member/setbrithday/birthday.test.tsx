import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { openApp } from '#/testing/wholeApp';

const chooseYear = async (year: string) => {
  await press(/^Birthday/);
  const years = within(screen.getByLabelText('YYYY'));
  const thisYear = String(new Date().getFullYear());
  expect(years.queryByText(thisYear, { includeHiddenElements: true })).toBeNull();
  fireEvent.press(years.getByText(year, { includeHiddenElements: true }));
  fireEvent.press(screen.getAllByRole('button', { name: 'Confirm' })[0]);
  await act(settled);
};

/** Opens the page on top of the customer's own page. */
async function open(codeType?: string) {
  phone.set({ simCountry: 'sg' });
  await openApp();
  await act(() => LangStore.setLang('en-US'));
  const { record } = signIn();
  await act(() => reLaunch(routes.my));
  await act(() => navigateTo(url(routes.setBrithday, { codeType })));
  await act(settled);
  return record;
}

test.each([
  ['2', `${routes.exchangeResult}?codeType=1`],
  ['3', routes.openNebbixSuccess],
  [undefined, routes.setBrithday],
])('with the code type %s the birthday is saved and %s is shown', async (codeType, expected) => {
  const record = await open(codeType);
  await press('Confirm');
  expect(feedbackState.shown?.title).toBe('Choose your birthday');
  await chooseYear('2001');
  await press('Confirm');
  expect(record.birthday).toBe('2001-01-01');
  expect(stores.user.userInfo.birthday).toBe(record.birthday);
  const { path, query } = currentPages().at(-1) ?? {};
  expect(`/${path}${query ? `?${query}` : ''}`).toBe(expected);
  if (codeType) return;

  await chooseYear('2002');
  await press('Confirm');
  expect(feedbackState.shown?.title).toMatch(/is set already/);
  expect(stores.user.userInfo.birthday).toBe(record.birthday);
  expect(record.birthday).toMatch(/^2001/);
});

test.each([
  ['it was set in another window', false],
  ['the answer was lost', true],
])('a customer who has paid continues although %s', async (_, isLost) => {
  const record = await open('3');
  record.birthday = '1990-03-05';
  const path = '/api/service-member/vip/user/update/birthday';
  if (isLost) standIn().switches.answer({ path, none: true });
  await chooseYear('2001');
  await press('Confirm');
  expect(`/${currentPages().at(-1)?.path}`).toBe(routes.openNebbixSuccess);
  expect(stores.user.userInfo.birthday).toBe('1990-03-05');
});
