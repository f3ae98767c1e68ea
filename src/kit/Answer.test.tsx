import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import type { ApiResponse } from '#/api/client';
import { Answered } from '#/components/Answered';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { Answer } from './Answer';

interface Order {
  no: string;
  state?: string;
}

/** A server whose responses the test releases in any order. */
function slowServer() {
  const waiting: { no: string; answer: (response: ApiResponse<Order>) => void }[] = [];
  const ask = (no: string) =>
    new Promise<ApiResponse<Order>>((answer) => {
      waiting.push({ no, answer });
    });
  const answer = async (index: number, response: ApiResponse<Order>) => {
    waiting[index]?.answer(response);
    await act(settled);
  };
  return { ask, answer, asked: () => waiting.map(({ no }) => no) };
}

const ok = (no: string, state?: string): ApiResponse<Order> => ({ code: 0, data: { no, state } });

test('late responses to earlier questions are ignored', async () => {
  const server = slowServer();
  const answer = new Answer(server.ask);
  const first = answer.load('1');
  const second = answer.load('2');
  await server.answer(1, ok('2'));
  await server.answer(0, ok('1'));
  expect([await first, await second]).toEqual([undefined, { no: '2', state: undefined }]);
  expect(answer.data?.no).toBe('2');

  void answer.load('3');
  expect(answer.data).toBeUndefined();
  answer.restart();
  await server.answer(2, ok('3', 'of who has left'));
  expect(answer.data).toBeUndefined();
  await server.answer(3, ok('3', 'of who is here'));
  expect(answer.data?.state).toBe('of who is here');
  expect(server.asked()).toEqual(['1', '2', '3', '3']);
});

test('data from the previous page is shown until a response arrives', async () => {
  const server = slowServer();
  const answer = new Answer(server.ask, { no: '1', state: 'handed over' });
  void answer.load('1');
  expect(answer.data?.state).toBe('handed over');
  await server.answer(0, ok('1', 'newest'));
  expect(answer.data?.state).toBe('newest');
});

test('old data stays and is marked as outdated, and an error without data offers a retry', async () => {
  const server = slowServer();
  const answer = new Answer(server.ask);
  void answer.load('1');
  await show(<Answered answer={answer}>{({ state }) => <Text>{state}</Text>}</Answered>);

  await server.answer(0, { code: 4404, msg: 'This order was deleted' });
  expect(screen.getByText('This order was deleted')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Reload'));
  await server.answer(1, { code: 0, msg: 'success' });
  expect(screen.queryByText('success')).toBeNull();
  fireEvent.press(screen.getByText('Reload'));
  await server.answer(2, ok('1', 'ready'));
  expect(screen.getByText('ready')).toBeOnTheScreen();
  expect(screen.queryByText('Reload')).toBeNull();

  void answer.load('1');
  await server.answer(3, { code: 600, msg: 'No connection' });
  expect(screen.getByText('ready')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Reload'));
  await server.answer(4, ok('1', 'fetched'));
  expect(screen.getByText('fetched')).toBeOnTheScreen();
  expect(screen.queryByText('Reload')).toBeNull();

  // An error sent by the server isn't shown as a lost connection.
  void answer.load('1');
  await server.answer(5, { code: 4404, msg: 'This order was deleted' });
  expect(screen.getByText('fetched')).toBeOnTheScreen();
  expect(screen.getByText('This order was deleted')).toBeOnTheScreen();
});
