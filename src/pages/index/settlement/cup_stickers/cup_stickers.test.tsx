import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Platform, StyleSheet } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { hideToast } from '#/framework/feedbackState';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { show, showPage } from '#/testing/render';
import { resizeWindow, settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { CupSticker } from '../_index/CupSticker';
import type { Checkout } from '../_index/context';
import { StickerEntry } from '../_index/StickerEntry';
import CupStickersPage from './index';

const checkPath = '/api/service-order/vip/general/msg-sec-check';
const listPath = '/api/service-order/vip/order/cupTemplateList';
const key = 'cupSticker';
const greeting = 'Stay sweet today';
const question = 'Save your cup sticker?';

let page: CupStickersPage;
const back = jest.spyOn(Navigator, 'back');

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.setSystemTime(new Date('2026-12-23T12:00:00'));
  signIn();
  back.mockReset();
});
afterEach(() => {
  page.dispose();
  act(hideToast);
});

async function open() {
  page = new CupStickersPage({});
  await showPage(page, 'en-US');
}
const press = async (name: string) => {
  fireEvent.press(screen.getAllByRole('button', { name })[0] as never);
  await act(settled);
};
/** Taps the text on the sticker in view, and replaces it. */
async function write(shown: string, label: string, text: string) {
  await press(shown);
  fireEvent.changeText(screen.getByLabelText(label), text);
  fireEvent(screen.getByLabelText(label), 'blur');
  await act(settled);
}
const stored = () => getStorage(key);
const checks = () => standIn().switches.calls.filter(({ path }) => path === checkPath);
const record = (content: string, time: string, templateId = 3) => ({
  ...{ value: { to: 'Mei', from: 'Li', content }, templateId },
  ...{ status: false, time: new Date(time).getTime() },
});

test('a sticker is stored for the order only once its text is allowed', async () => {
  await open();
  expect(page.written).toEqual({ to: '', from: '', content: greeting });
  await write('Who is it for?', 'Who is it for?', 'x'.repeat(15));
  await pass(499);
  expect(screen.queryByText('Up to 12 characters')).toBeNull();
  await pass(1);
  expect(screen.getByText('Up to 12 characters')).toBeOnTheScreen();
  await write('Your name', 'Your name', `${'y'.repeat(9)}😀`);
  await write(greeting, 'Write something kind', 'You idiot');
  await press('Next design');
  await press('Done');
  expect(screen.getByText(/We can't print this message/)).toBeOnTheScreen();
  expect(await stored()).toBeNull();

  await write('You idiot', 'Write something kind', 'You hero');
  // The button ignores taps for a second after the last one.
  await press('Done');
  expect(checks()).toHaveLength(1);
  await pass(1000);
  standIn().switches.answer({ path: checkPath, code: 600, msg: 'No connection' });
  await press('Done');
  expect(screen.getByText('No connection')).toBeOnTheScreen();
  await pass(1000);
  await press('Done');
  const value = { to: 'x'.repeat(12), from: 'y'.repeat(9), content: 'You hero' };
  expect(JSON.parse(String(checks().at(-1)?.body))).toEqual({
    msg: value.to + value.from + value.content,
  });
  expect(await stored()).toEqual({ value, templateId: 2, status: true, time: Date.now() });
  expect(back).toHaveBeenCalledTimes(1);
});

test('the texts keep their place on the sticker when a phone is unfolded', async () => {
  resizeWindow(375);
  await open();
  const leftOfLabel = () =>
    Number(StyleSheet.flatten(screen.getAllByText('TO：')[0]?.props.style).left);
  const leftOfBox = () => {
    let box = screen.getAllByRole('button', { name: 'Who is it for?' })[0]?.parent;
    while (box && StyleSheet.flatten(box.props.style)?.left === undefined) box = box.parent;
    return Number(StyleSheet.flatten(box?.props.style).left);
  };
  const before = [leftOfLabel(), leftOfBox()];
  act(() => resizeWindow(500));
  const after = [leftOfLabel(), leftOfBox()];
  act(() => resizeWindow(375));
  expect(after).toEqual(before.map((left) => expect.closeTo((left * 500) / 375)));
});

test('large letters of the phone don’t push the texts off the sticker', async () => {
  await open();
  await press(greeting);
  const message = screen.getByLabelText('Write something kind');
  const name = screen.getAllByText('Your name')[0];
  expect([message, name].map((text) => text?.props.allowFontScaling)).toEqual([false, false]);
});

test('a design whose numbers the chain has left at 0 can be used', async () => {
  const place = { top: 0, left: 0, font: 0 };
  const input = [{ ...place, type: 'multi', key: 'content', limit: 0 }];
  const design = { cupStickersId: 1, infoBefore: greeting, infoBehind: 'Write' };
  standIn().switches.answer({
    path: listPath,
    code: 0,
    data: [{ ...design, option: { to: place, input } }],
  });
  await open();
  const sizeOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).fontSize;
  // On Android, the whole app would turn white.
  expect(['TO：', greeting].map(sizeOf)).not.toContain(0);
  await press(greeting);
  // A phone's field would take no letter.
  expect(screen.getByLabelText('Write').props.maxLength).not.toBe(0);
});

test('a name on the sticker can be typed by its sound, though that is longer than the limit', async () => {
  const system = jest.replaceProperty(Platform, 'OS', 'ios');
  await open();
  await press('Your name');
  const field = () => screen.getByLabelText('Your name');
  const letters = 'ai\u2006ni\u2006de\u2006xiao\u2006ming';
  fireEvent.changeText(field(), letters);
  expect(field()).toHaveDisplayValue(letters);
  fireEvent.changeText(field(), '爱你的小明');
  expect(page.written.from).toBe('爱你的小明');
  system.restore();
});

test('a sticker without a message can’t be saved', async () => {
  await open();
  await write(greeting, 'Write something kind', '');
  await press('Done');
  expect(screen.getByText('Write your message first')).toBeOnTheScreen();
  expect(checks()).toEqual([]);
});

test.each<[what: string, kept: object | null, content: string, index: number]>([
  ['of today', record('Hi', '2026-12-23T08:00:00'), 'Hi', 2],
  ['on a design that is gone', record('Hi', '2026-12-23T08:00:00', 99), 'Hi', 0],
  ['of yesterday', record('Hi', '2026-12-22T23:59:00'), greeting, 0],
  ['of an earlier app', { value: 'Hi' }, greeting, 0],
])('a sticker %s', async (_, kept, content, index) => {
  await setStorage(key, kept);
  await open();
  expect([page.written.content, page.index]).toEqual([content, index]);
});

test('a shop that sends no pictures for its buttons prints stickers, too', async () => {
  const path = '/api/service-order/vip/order/cupOption';
  standIn().switches.answer({ path, code: 0, data: { isOpen: true, bgImage: 'cup.png' } });
  const kept = { ...record('Hi', '2026-12-23T08:00:00'), status: true };
  await setStorage(key, kept);
  const sticker = new CupSticker({ stores } as Checkout);
  await sticker.getCupSticker();
  await sticker.updateCupStickerButton();
  await show(<StickerEntry sticker={sticker} />);
  expect(screen.getByRole('button', { name: 'Cup sticker' })).toBeOnTheScreen();
  expect(await sticker.printInfo()).toEqual(kept);
});

test('the next customer doesn’t see the sticker of the last one', async () => {
  await setStorage(key, record('Hi', '2026-12-23T08:00:00'));
  await open();
  await write('Hi', 'Write something kind', 'Yours');
  await act(async () => {
    signIn({ phone: '13800000009' });
    await settled();
  });
  expect(page.written).toEqual({ to: '', from: '', content: greeting });
});

describe('a customer who leaves', () => {
  const today = record('Hi', '2026-12-23T08:00:00');
  const yesterday = record('Hi', '2026-12-22T08:00:00');
  test.each<[what: string, kept: object | null, change: object, isAsked: boolean]>([
    ['at once', null, {}, false],
    ['at once, with the sticker of today', today, {}, false],
    ['at once, with one of yesterday', yesterday, {}, true],
    ['after taking the message away', today, { content: '' }, false],
    ['with another message', today, { content: 'Bye' }, true],
    ['with a name', null, { to: 'Mei' }, true],
  ])('%s', async (_, kept, change, isAsked) => {
    await setStorage(key, kept);
    await open();
    act(() =>
      runInAction(() => {
        page.written = { ...page.written, ...change };
      }),
    );
    await press('Back');
    expect(!!screen.queryByText(question)).toBe(isAsked);
    if (isAsked) await press("Don't save");
    expect(back).toHaveBeenCalledTimes(1);
    expect(await stored()).toEqual(kept);
  });
});

test('stickers that failed to load can be reloaded', async () => {
  standIn().switches.answer({ path: listPath, code: 500, msg: 'Printer on fire' });
  standIn().switches.answer({ path: listPath, code: 0, data: [null, { name: 'Cup' }] });
  standIn().switches.answer({ path: listPath, delay: 50_000 });
  await open();
  expect(screen.getByText('Printer on fire')).toBeOnTheScreen();
  await press('Reload');
  await press('Reload');
  await pass(8000);
  expect(screen.queryByRole('progressbar')).toBeNull();
  await press('Reload');
  expect(page.written.content).toBe(greeting);
});
