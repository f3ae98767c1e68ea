import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { AppRoot } from '#/app/AppRoot';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { settled } from '#/testing/setup';

const press = async (name: string | RegExp) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
};
const chooseYear = async (year: string) => {
  await press(/^Birthday/);
  const years = within(screen.getByLabelText('YYYY'));
  const thisYear = String(new Date().getFullYear());
  expect(years.queryByText(thisYear, { includeHiddenElements: true })).toBeNull();
  fireEvent.press(years.getByText(year, { includeHiddenElements: true }));
  fireEvent.press(screen.getAllByRole('button', { name: 'Confirm' })[0]);
  await act(settled);
};

test.each([
  ['2', `${routes.exchangeResult}?codeType=1`],
  ['3', routes.openNebbixSuccess],
  [undefined, routes.setBrithday],
])('after the way %s the birthday is kept and %s is shown', async (codeType, expected) => {
  phone.set({ simCountry: 'sg' });
  render(<AppRoot />);
  await act(settled);
  await act(() => LangStore.setLang('en-US'));
  const { record } = signIn();
  await act(() => reLaunch(routes.my));
  await act(() => navigateTo(url(routes.setBrithday, { codeType })));
  await act(settled);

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
