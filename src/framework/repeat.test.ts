import { repeat } from './repeat';

test('failures make the pauses longer, up to half a minute and a little more; an answer ends that', async () => {
  let isAnswered = false;
  const ask = jest.fn(async () => isAnswered);
  const askedIn = async (seconds: number) => {
    ask.mockClear();
    await jest.advanceTimersByTimeAsync(seconds * 1000);
    return ask.mock.calls.length;
  };
  const stop = repeat(2000, () => true, ask);
  const first = await askedIn(60);
  expect(first).toBeGreaterThanOrEqual(4);
  expect(first).toBeLessThanOrEqual(6);
  expect(await askedIn(600)).toBeLessThanOrEqual(20);
  isAnswered = true;
  await askedIn(60);
  expect(await askedIn(60)).toBe(30);
  stop();
  expect(await askedIn(60)).toBe(0);
});
