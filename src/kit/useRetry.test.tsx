import { fireEvent, screen } from '@testing-library/react-native';
import { pauses } from '#/api/turns';
import { phone } from '#/platform/phone';
import { show } from '#/testing/render';
import { pass } from '#/testing/steps';
import { rest } from '#/utils/asyncUtil';
import { AskAgain } from './AskAgain';
import { FailedPage } from './FailedPage';
import { MaintainPage } from './MaintainPage';
import { OutdatedNote } from './OutdatedNote';

let now = Date.now();
beforeEach(() => {
  now += 60_000;
  jest.setSystemTime(now);
  pauses.question = 1000;
});
afterEach(() => {
  pauses.question = 0;
});

const ways: [string, (retry: () => Promise<void>) => React.JSX.Element][] = [
  ['a page that failed', (retry) => <FailedPage retry={retry} />],
  ['a part that failed', (retry) => <AskAgain hasFailed retry={retry} />],
  ['a page that may be outdated', (retry) => <OutdatedNote retry={retry} />],
  ['a server out of reach', (retry) => <MaintainPage result={{ code: 600 }} reFetchData={retry} />],
];

test.each(ways)('%s asks once a second, however often it is tapped', async (_, draw) => {
  const asked: number[] = [];
  await show(
    draw(() => {
      asked.push(Date.now());
      return rest(300);
    }),
  );
  const button = () => screen.getByRole('button');
  for (let tap = 0; tap < 10; tap += 1) {
    fireEvent.press(button());
    expect(button()).toBeBusy();
    await pass(100);
  }
  await pass(1000);
  expect(asked.map((time) => time - now)).toEqual([0, 1300]);
  expect(button()).not.toBeBusy();
});

test.each(ways)('%s loads again by itself after a new connection', async (_, draw) => {
  const retry = jest.fn(async () => {});
  await show(draw(retry));
  await pass(1000);
  phone.set({ network: 'none' });
  await pass(5000);
  expect(retry).not.toHaveBeenCalled();
  phone.set({ network: 'wifi' });
  await pass(5000);
  expect(retry).toHaveBeenCalledTimes(1);
});

test('a page that needs a login waits for the customer', async () => {
  const retry = jest.fn();
  await show(<FailedPage needsLogin retry={retry} />);
  phone.set({ network: 'none' });
  phone.set({ network: 'wifi' });
  await pass(5000);
  expect(retry).not.toHaveBeenCalled();
});
