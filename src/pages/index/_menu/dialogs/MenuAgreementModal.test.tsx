import { act, fireEvent, screen } from '@testing-library/react-native';
import { getNewestUnSignAgreements } from '#/api/agreement';
import { judgeAgreement } from '#/api/member';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import type { Customer } from '../../../../../server/world/customers';
import { MenuAgreementModal } from './MenuAgreementModal';

const list = '/api/service-member/openapi/user/app/agreement';
const sign = '/api/service-member/vip/user/agreement/sign';
const sorry = 'Something went wrong. Please try again later';

const press = (role: 'button' | 'checkbox' | 'link', name?: string) =>
  act(async () => {
    fireEvent.press(screen.getByRole(role, { name }));
    await settled();
  });
const accept = () => press('button', 'I understand');
const signed = () => standIn().switches.calls.filter(({ path }) => path === sign).length;
const signedTypes = (customer: Customer) =>
  standIn()
    .world.signatures.get(customer)
    ?.map(({ type }) => type);
const toast = () => feedbackState.shown?.title;
const sureAction = jest.fn();

let opened: string[];
let customer: Customer;
beforeEach(async () => {
  sureAction.mockReset();
  feedbackState.clear();
  customer = signIn();
  standIn().world.askForSignatures(true);
  opened = noteOpened();
});
afterEach(() => jest.restoreAllMocks());

test('a member can order after reading and accepting the agreements', async () => {
  expect((await judgeAgreement(1)).code).toBe(1251);
  await show(<MenuAgreementModal show sureAction={sureAction} />);
  await press('link', 'Privacy policy');
  expect(opened).toEqual([expect.stringMatching(`^to ${routes.serviceProtocol}\\?path=.*privacy`)]);

  expect(screen.getByRole('button', { name: 'I understand' })).toBeDisabled();
  await press('checkbox');
  standIn().switches.answer({ path: sign, code: 500 });
  await accept();
  expect([toast(), sureAction.mock.calls.length]).toEqual([sorry, 0]);
  expect(screen.getByRole('checkbox')).toBeChecked();

  await accept();
  expect(sureAction).toHaveBeenCalledTimes(1);
  expect((await judgeAgreement(1)).code).toBe(0);
  const { data } = await getNewestUnSignAgreements('US');
  expect(signedTypes(customer)).toEqual(data?.map(({ type }) => type));
});

test('agreements that can’t be loaded can’t be accepted', async () => {
  standIn().switches.answer({ path: list, code: 500, times: 2 });
  await show(<MenuAgreementModal show sureAction={sureAction} />);
  await press('link', 'Terms of service');
  expect([toast(), opened]).toEqual([sorry, []]);
  await press('checkbox');
  await accept();
  expect(signed()).toBe(0);
  await accept();
  expect([signed(), sureAction.mock.calls.length]).toEqual([1, 1]);
});
