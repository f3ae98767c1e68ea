import { act, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { AccessibilityInfo, Alert, AppState, Platform, View } from 'react-native';
import { httpGet } from '#/api/client';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { Layer } from '#/platform/Layer';
import * as simulated from '#/platform/nativeUtility';
import { stores } from '#/store/registry';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { askModal, tell, waiting } from './feedback';

afterEach(() => jest.restoreAllMocks());

/** Android shows one alert at a time: the next one dismisses it. It reports one end of each. */
const showRealAlerts = () => {
  const real = jest.requireActual<typeof simulated>('#/platform/nativeUtility.tsx');
  jest.spyOn(simulated, 'showAlert').mockImplementation(real.showAlert);
  return jest.spyOn(Alert, 'alert').mockImplementation(() => {
    const last = jest.mocked(Alert.alert).mock.calls.at(-2);
    if (last && last !== answered) last[3]?.onDismiss?.();
  });
};
let answered: unknown;

type Way = 'Yes' | 'No' | 'back';

const answerOnScreen = (way: Way) => (way === 'back' ? pressBack() : press(way));

/** Android reports either the button or that the alert was dismissed. */
function answerAlert(way: Way) {
  // The next one comes a moment later, so that a second tap doesn't answer it.
  act(() => jest.advanceTimersByTime(400));
  answered = jest.mocked(Alert.alert).mock.lastCall;
  const [, , buttons, options] = jest.mocked(Alert.alert).mock.lastCall ?? [];
  act(() => {
    if (way === 'back') options?.onDismiss?.();
    else buttons?.find(({ text }) => text === way)?.onPress?.();
  });
}

const phones: [phone: string, prepare: () => void, answer: (way: Way) => unknown][] = [
  ['an iPhone', () => jest.replaceProperty(Platform, 'OS', 'ios'), answerOnScreen],
  ['an Android phone', showRealAlerts, answerAlert],
  ['a browser', () => {}, answerOnScreen],
];

test.each(phones)('on %s, only a button answers a question', async (_, prepare, answer) => {
  prepare();
  await show(<View />);
  const answers: (boolean | undefined)[] = [];
  for (const [way, showCancel] of [
    ['Yes', true],
    ['No', true],
    ['back', true],
    // A message with a single button has only one answer.
    ['back', false],
  ] as const) {
    const question = { title: 'Leave?', confirmText: 'Yes', cancelText: 'No', showCancel };
    await act(async () => void askModal(question).then((given) => answers.push(given)));
    await answer(way);
    await act(settled);
  }
  expect(answers).toEqual([true, false, undefined, true]);
});

test.each(phones)('on %s, questions wait for each other', async (_, prepare, answer) => {
  prepare();
  await show(<View />);
  const heard: unknown[] = [];
  const valid = observable.box(true);
  const ask = (name: string, more: Parameters<typeof askModal>[0] = {}) =>
    void askModal({ title: name, confirmText: 'Yes', cancelText: 'No', ...more }).then((given) =>
      heard.push([name, given]),
    );
  await act(async () => {
    ask('Note', { showCancel: false });
    ask('Old', { isValid: () => valid.get() });
    ask('Next');
    await settled();
  });
  expect(heard).toEqual([]);
  // Its asker takes a question back that is out of date.
  await act(async () => runInAction(() => valid.set(false)));
  expect(heard).toEqual([['Old', undefined]]);
  for (const way of ['Yes', 'No'] as const) {
    await answer(way);
    await act(settled);
  }
  expect(heard.slice(1)).toEqual([
    ['Note', true],
    ['Next', false],
  ]);
});

test.each([
  [5, '5'],
  [['No', 'tea'], 'No,tea'],
])('phones get the message %j of a server as a text', async (sent, text) => {
  showRealAlerts();
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  await show(<View />);
  const path = '/api/service-portal/openapi/x';
  standIn().switches.answer({ path, text: JSON.stringify({ code: 7, msg: sent }) });
  const { msg } = await httpGet(path);
  await act(async () => tell(msg));
  expect(say).toHaveBeenCalledWith(text, expect.anything());
  await act(async () => void askModal({ content: msg }));
  expect(jest.mocked(Alert.alert).mock.lastCall?.[1]).toBe(text);
});

test.each(['ios', 'android'] as const)(
  'on %s, a question under a sheet comes to the top if another one waits for it',
  async (os) => {
    jest.replaceProperty(Platform, 'OS', os);
    const isOpen = observable.box(false);
    const Sheet = observer(() => isOpen.get() && <Layer name="Sheet" />);
    await show(<Sheet />);
    const ask = (title: string) => act(async () => void askModal({ title, confirmText: 'Yes' }));
    await ask('First');
    await act(async () => runInAction(() => isOpen.set(true)));
    expect(screen.queryByText('First')).toBeNull();
    await ask('Second');
    expect(screen.getByText('First')).toBeOnTheScreen();
    await press('Yes');
    expect(screen.getByText('Second')).toBeOnTheScreen();
    await press('Yes');
  },
);

test.each([
  ['counts although their record arrives only now', 0, true],
  ['doesn’t count for the next one', 1, undefined],
])('the answer of a customer %s', async (_, id, expected) => {
  stores.user.logOut();
  stores.user.setUser({ id, is_guest: false });
  await show(<View />);
  const answers: unknown[] = [];
  const question = { title: 'Leave?', confirmText: 'Yes' };
  await act(async () => void askModal(question).then((given) => answers.push(given)));
  await act(async () => stores.user.setUser({ id: 2, is_guest: false }));
  await press('Yes');
  expect(answers).toEqual([expected]);
  stores.user.logOut();
});

test('on an Android phone, a question waits until the app is in view', async () => {
  const alert = showRealAlerts();
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { currentState } = AppState;
  Object.assign(AppState, { currentState: 'background' });
  await show(<View />);
  const answers: unknown[] = [];
  const question = { title: 'Leave?', confirmText: 'Yes' };
  await act(async () => void askModal(question).then((given) => answers.push(given)));
  expect(alert).not.toHaveBeenCalled();

  Object.assign(AppState, { currentState });
  const [, comeBack] = listen.mock.lastCall ?? [];
  comeBack?.('active');
  expect(alert).toHaveBeenCalledTimes(1);
  // Android may have lost it again, so the next return shows it anew.
  comeBack?.('active');
  expect(alert).toHaveBeenCalledTimes(2);
  answerAlert('Yes');
  await act(settled);
  expect(answers).toEqual([true]);
});

test('an action that the customer has left doesn’t end the indicator of the next page', async () => {
  let end = () => {};
  setCurrentFrame(new PageFrame());
  const left = waiting('First', new Promise<void>((resolve) => (end = resolve)));
  setCurrentFrame(new PageFrame());
  void waiting('Second', new Promise(() => {}));
  end();
  await left;
  expect(feedbackState.shown?.title).toBe('Second');
  feedbackState.clear();
});
