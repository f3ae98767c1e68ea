import { standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { type ApiResponse, acting, httpGet, httpPost, renewable } from './client';
import { pauses, slowAfter } from './turns';

const path = '/api/service-portal/openapi/x';
const sent = () => standIn().switches.calls.filter((call) => call.path === path).length;
const answer = (how: object) => standIn().switches.answer({ times: 99, ...how, path });

beforeEach(() => {
  Object.assign(pauses, { question: 1000, action: 3000 });
});

afterEach(() => {
  Object.assign(pauses, { question: 0, action: 0 });
});

test.each([
  ['question', 1000, () => httpGet(path)],
  ['action', 3000, () => httpPost(path)],
  ['action', 3000, () => httpGet(path, {}, false, acting)],
])(
  'ten taps while an overrun server fails are two calls of a %s, %i ms apart',
  async (_, pause, ask) => {
    for (const failure of [{ status: 503 }, { none: true }, { code: 12, msg: 'No' }]) {
      const before = sent();
      answer(failure);
      const answers: Promise<ApiResponse>[] = [];
      for (let tap = 0; tap < 10; tap += 1) {
        answers.push(ask());
        await pass(10);
      }
      expect(sent()).toBe(before + 1);
      await pass(pause);
      expect(sent()).toBe(before + 2);
      expect((await Promise.all(answers)).filter(({ code }) => code === 0)).toEqual([]);
      await pass(pause);
    }
  },
);

test('a question is asked anew after an action, for others, and if the answer takes long', async () => {
  answer({ delay: 60_000, data: 'old' });
  void httpGet(path);
  void httpGet(path);
  await pass(10);
  expect(sent()).toBe(1);
  void httpGet(path, { page: 2 });
  await pass(10);
  expect(sent()).toBe(2);
  await httpPost('/api/service-portal/openapi/change');
  void httpGet(path);
  await pass(10);
  expect(sent()).toBe(3);
  await pass(slowAfter);
  void httpGet(path);
  await pass(10);
  expect(sent()).toBe(4);
});

test('an action that hangs is shared, but one that only opens a payment is sent again', async () => {
  answer({ delay: 60_000 });
  for (const [options, times] of [
    [acting, 1],
    [renewable, 2],
  ] as const) {
    const before = sent();
    void httpGet(path, { times }, false, options);
    await pass(slowAfter);
    void httpGet(path, { times }, false, options);
    await pass(10);
    expect(sent() - before).toBe(times);
  }
});
