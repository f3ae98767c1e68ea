import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { eventNames } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import { off, on } from '#/framework/pageResults';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import OrderRemarkPage from './index';

const checkPath = '/api/service-order/vip/general/msg-sec-check';
const historyPath = '/api/service-member/user/order-remarks';
const limit = 'Notes can be up to 50 characters';

let returned: string[];
let page: OrderRemarkPage;
let customer: ReturnType<typeof signIn>;
const back = jest.spyOn(Navigator, 'back');

beforeEach(() => {
  customer = signIn();
  RoutePassParams.getInstance().lastRemarks = '';
  returned = [];
  back.mockReset();
  on(eventNames.zolveaRemark, (remark) => void returned.push(remark));
});
afterEach(() => {
  act(() => page.dispose());
  off(eventNames.zolveaRemark);
  hideToast();
});

async function open(params: ConstructorParameters<typeof OrderRemarkPage>[0] = {}) {
  page = new OrderRemarkPage(params);
  await showPage(page, 'en-US');
}
const write = (text: string) => fireEvent.changeText(screen.getByLabelText('Order note'), text);
const sent = (path: string) =>
  standIn()
    .switches.calls.filter((call) => call.path === path && call.method === 'POST')
    .map(({ body }) => JSON.parse(String(body)));
const tags = () =>
  screen
    .getAllByRole('button')
    .flatMap((button) => button.findAllByType('Text' as never))
    .map(({ props }) => props.children)
    .slice(0, -1);

test('earlier remarks and common ones can be combined, up to the limit', async () => {
  standIn().world.remarks.add(customer, 'No straw, please');
  standIn().world.remarks.add(customer, 'x'.repeat(21));
  await open({ selectMode: 'take_out' });
  const [long = '', ...others] = tags();
  expect([long.length, ...others]).toEqual([
    21,
    'No straw, please',
    'Leave it at the door',
    'Call me when you arrive',
  ]);
  await press('No straw, please');
  await press('Leave it at the door');
  expect(page.text).toBe('No straw, please，Leave it at the door');
  await press(long);
  expect(screen.getByText(limit)).toBeOnTheScreen();
  expect(page.text).toHaveLength(37);

  act(hideToast);
  write('y'.repeat(50));
  expect(page.text).toBe('y'.repeat(50));
  write('z'.repeat(51));
  expect(page.text).toBe('y'.repeat(50));
  await act(settled);
  expect(screen.getByText(limit)).toBeOnTheScreen();
  await press('Clear text');
  expect(page.text).toBe('');
});

test('a remark is checked, saved, and returned on one line', async () => {
  await open({ remark: 'Less ice', selectMode: 'store' });
  write('Thank you,\nidiot');
  await press('Submit');
  expect(screen.getByText(/We can't accept this note/)).toBeOnTheScreen();
  expect(sent(historyPath)).toEqual([]);

  standIn().switches.answer({ path: historyPath, method: 'POST', code: 500, msg: 'Full' });
  write('Thank you,\n friend');
  await press('Submit');
  expect(screen.getByText('Full')).toBeOnTheScreen();
  await pass(5000);
  expect([returned, back.mock.calls]).toEqual([[], []]);

  const submit = screen.getByRole('button', { name: 'Submit' });
  fireEvent.press(submit);
  fireEvent.press(submit);
  await act(settled);
  expect(screen.getByText('Note saved')).toBeOnTheScreen();
  expect(sent(checkPath)).toHaveLength(3);
  expect(standIn().world.remarks.of(customer)).toMatchObject([{ remarks: 'Thank you,\n friend' }]);
  // Whoever goes back before the page does has it on the order, too.
  expect(returned).toEqual(['Thank you, friend']);
  expect(RoutePassParams.getInstance().lastRemarks).toBe('Thank you, friend');
  await pass(999);
  expect(back).not.toHaveBeenCalled();
  await pass(1);
  expect([returned.length, back.mock.calls.length]).toEqual([1, 1]);
});

test('without a connection, nobody blames the text', async () => {
  await open({ remark: 'Less ice' });
  standIn().switches.answer({ path: checkPath, none: true });
  await press('Submit');
  expect(screen.queryByText(/We can't accept/)).toBeNull();
  expect(screen.getByText(/connection/)).toBeOnTheScreen();
  await press('Submit');
  expect(screen.getByText('Note saved')).toBeOnTheScreen();
});

test('if the session has ended, the customer is asked to log in, not to change the text', async () => {
  await open({ remark: 'Less ice' });
  standIn().switches.answer({ path: checkPath, code: 401011 });
  await press('Submit');
  expect(screen.queryByText(/We can't accept/)).toBeNull();
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
});

describe('a customer who leaves', () => {
  test.each<[what: string, text: string, last: string, returned: string[]]>([
    ['with an empty text removes the remark from the order', '', 'Less ice', ['']],
    ['with an unchanged remark isn’t asked', 'Less ice', 'Less ice', ['Less ice']],
  ])('%s', async (_, text, last, expected) => {
    RoutePassParams.getInstance().lastRemarks = last;
    await open({ remark: 'Less ice' });
    write(text);
    await press('Back');
    expect([returned, back.mock.calls.length]).toEqual([expected, 1]);
  });

  test('with a new text is asked; "no" returns nothing, "yes" submits it', async () => {
    await open({ remark: 'Less ice' });
    write('No ice');
    await press('Back');
    await press("Don't submit");
    expect([returned, back.mock.calls.length]).toEqual([[], 1]);

    await press('Back');
    fireEvent.press(screen.getAllByRole('button', { name: 'Submit' }).at(-1) as never);
    await act(settled);
    // Going back before the page closes by itself must not go back twice.
    await press('Back');
    act(() => page.dispose());
    await pass(1000);
    expect([returned, back.mock.calls.length]).toEqual([['No ice', 'No ice'], 2]);
  });
});
