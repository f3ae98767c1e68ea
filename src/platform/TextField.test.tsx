import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { Platform } from 'react-native';
import { textWidth } from '#/utils/textWidth';
import { TextField } from './TextField';

afterEach(() => jest.restoreAllMocks());

const told = jest.fn();

interface Props extends Pick<ComponentProps<typeof TextField>, 'measure'> {
  first: string;
  longest?: number;
}

function Name({ first, longest = 3, measure }: Props) {
  const [name, setName] = useState(first);
  const write = (text: string) => {
    told(text);
    setName(text);
  };
  return (
    <TextField
      aria-label="Name"
      maxLength={longest}
      measure={measure}
      value={name}
      onChangeText={write}
    />
  );
}

const field = () => screen.getByLabelText('Name');

/** iPhones take no more than `maxLength`, and count the letters of an unfinished character, too. */
const type = (text: string) => {
  fireEvent.changeText(field(), text.slice(0, field().props.maxLength));
  return field().props.value;
};

test.each<[what: string, first: string, typed: string[], shown: string[], kept: string]>([
  ['the last character', '小明', ['小明n', '小明ni', '小明你'], [], '小明你'],
  ['one too many', '小明你', ['小明你h', '小明你hao', '小明你好'], ['小明你'], '小明你'],
  ['one too many in the middle', '小明你', ['小ha明你', '小好明你'], ['小明你'], '小明你'],
  ['two at once', '林', ['林さ', '林さと', '林さとう', '林佐藤'], [], '林佐藤'],
  ['one by its parts', '陳小', ['陳小日', '陳小日月', '陳小明'], [], '陳小明'],
  ['as much of a pasted text as fits', '', ['王小明在三楼等您kan'], ['王小明'], '王小明'],
  ['a swiped syllable', '小明', ['小明zhuang', '小明装'], [], '小明装'],
  ['a character on the number keys', '', ['➒➋➏', '➒➋➏➍', '王'], [], '王'],
  ['digits', '12', ['123', '1234'], ['123'], '123'],
  ['letters', 'An', ['Ann', 'Anna'], ['Ann'], 'Ann'],
  ['a door', '楼1', ['楼12', '楼12B'], ['楼12'], '楼12'],
  ['less of a text that was too long', 'Annabel', ['Annabe', 'Annab'], [], 'Annab'],
])('an iPhone’s field takes %s', (_, first, typed, end, kept) => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  render(<Name first={first} />);
  // What is typed stays as it is, unless another end is given.
  expect(typed.map(type)).toEqual([...typed.slice(0, typed.length - end.length), ...end]);
  // What hasn't become a character by then doesn't belong to the text.
  act(() => jest.advanceTimersByTime(10_000));
  expect(field().props.value).toBe(kept);
  expect(told).toHaveBeenLastCalledWith(kept);
});

test('an iPhone’s field leaves syllables alone until they have become characters, or the customer goes on', () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  render(<Name first="" longest={11} />);
  const syllables = ['wang', 'wang\u2006xiao', 'wang\u2006xiao\u2006ming'];
  expect(syllables.map(type)).toEqual(syllables);
  // The right character may be far down in the list.
  act(() => jest.advanceTimersByTime(60_000));
  expect(field().props.value).toBe(syllables.at(-1));
  // The form can be sent meanwhile.
  expect(told).toHaveBeenLastCalledWith('wangxiaomin');
  expect(type('王小明')).toBe('王小明');
  expect(told).toHaveBeenLastCalledWith('王小明');

  type('王小明wang\u2006xiao\u2006ming');
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('王小明wangxiao');
});

test.each(['ios', 'android', 'web'] as const)(
  'where two letters take the room of a character, it can still be typed by its sound (%s)',
  (system) => {
    jest.replaceProperty(Platform, 'OS', system);
    render(<Name first="3楼B" longest={6} measure={textWidth} />);
    expect(['3楼Bnin', '3楼B您', '3楼B您h', '3楼B您好'].map(type)).toEqual([
      '3楼Bnin',
      '3楼B您',
      '3楼B您h',
      '3楼B您',
    ]);
  },
);

test('in a browser, the form gets no letters beyond the limit, and leaves them in the field', () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  render(<Name first="小明" />);
  for (const [text, kept] of [
    ['小明n', '小明n'],
    ['小明ni', '小明n'],
    ['小明你', '小明你'],
  ] as const) {
    fireEvent.changeText(field(), text);
    expect(field().props.value).toBe(text);
    expect(told).toHaveBeenLastCalledWith(kept);
  }
});
