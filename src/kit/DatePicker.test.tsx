import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Layers } from '#/platform/Layer';
import { drag } from '#/testing/drag';
import { DatePicker, Picker } from './DatePicker';

beforeEach(() => jest.setSystemTime(new Date(2026, 4, 20, 9)));

const texts = { cancelText: 'Cancel', confirmText: 'OK' };
const wheel = (name: string) => within(screen.getByLabelText(name));
const choose = (name: string, label: string) =>
  fireEvent.press(wheel(name).getByText(label, { includeHiddenElements: true }));
const rows = (name: string) =>
  wheel(name)
    .getAllByText(/./, { includeHiddenElements: true })
    .map(({ props }) => props.children);

function open(props: { value?: string; start: string; end?: string }) {
  const onChange = jest.fn();
  const onDismiss = jest.fn();
  render(
    <Layers>
      <DatePicker {...texts} {...props} onChange={onChange} onDismiss={onDismiss}>
        <Text>Birthday</Text>
      </DatePicker>
    </Layers>,
  );
  fireEvent.press(screen.getByText('Birthday'));
  return { onChange, onDismiss };
}

test.each([
  ['2023', '02', 28],
  ['2024', '02', 29],
  ['2000', '02', 29],
  ['2023', '04', 30],
  ['2023', '12', 31],
])('%s-%s has %i days, and a day beyond them becomes the last', (year, month, days) => {
  const { onChange } = open({ value: '2022-01-31', start: '1949-01-01' });
  choose('YYYY', year);
  choose('MM', month);
  expect(rows('DD')).toHaveLength(days);
  fireEvent.press(screen.getByText('OK'));
  expect(onChange.mock.calls).toEqual([[`${year}-${month}-${days}`]]);
  expect(screen.queryByText('OK')).toBeNull();
});

test('a day that was chosen first comes back after a year without it', () => {
  const { onChange } = open({ value: '2000-01-01', start: '1949-01-01' });
  choose('MM', '02');
  choose('DD', '29');
  choose('YYYY', '1998');
  choose('YYYY', '1996');
  fireEvent.press(screen.getByText('OK'));
  expect(onChange.mock.calls).toEqual([['1996-02-29']]);
});

test('only days of the range can be chosen, which by default ends today', () => {
  const { onChange } = open({ start: '2024-11-28' });
  expect([rows('YYYY'), rows('MM').at(-1), rows('DD').at(-1)]).toEqual([
    ['2024', '2025', '2026'],
    '05',
    '20',
  ]);
  choose('YYYY', '2024');
  expect([rows('MM'), rows('DD')]).toEqual([
    ['11', '12'],
    ['28', '29', '30'],
  ]);
  fireEvent.press(screen.getByText('OK'));
  expect(onChange.mock.calls).toEqual([['2024-11-28']]);
});

test('dismissing changes nothing, and the picker opens at the owner’s date again', () => {
  const { onChange, onDismiss } = open({ value: '1995-07-01', start: '1949-01-01' });
  choose('YYYY', '1990');
  fireEvent.press(screen.getByText('Cancel'));
  expect([onChange, onDismiss].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  fireEvent.press(screen.getByText('Birthday'));
  fireEvent.press(screen.getByText('OK'));
  expect(onChange.mock.calls).toEqual([['1995-07-01']]);
});

test('a wheel chooses the row on which it stops, or the first one if it wasn’t moved', () => {
  const onChange = jest.fn();
  const data = ['SF', 'YTO', 'ZTO', 'Yunda'].map((label, value) => ({ label, value }));
  render(
    <Layers>
      <Picker {...texts} data={data} onChange={onChange}>
        <Text>Courier</Text>
      </Picker>
    </Layers>,
  );
  const confirm = () => fireEvent.press(screen.getByText('OK'));
  fireEvent.press(screen.getByText('Courier'));
  confirm();
  fireEvent.press(screen.getByText('Courier'));
  drag(screen.getByText('SF'), 0, -100, 2000);
  confirm();
  fireEvent.press(screen.getByText('Courier'));
  drag(screen.getByText('SF'), 0, -100, 80);
  confirm();
  expect(onChange.mock.calls).toEqual([[0], [2], [3]]);
});
