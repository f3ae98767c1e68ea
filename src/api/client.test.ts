import { AppState, type AppStateStatus } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { phone } from '#/platform/phone';
import { mayLoadAtOnce } from '#/platform/pictureTurns';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass } from '#/testing/steps';
import { recordOf } from '#/utils/shape';
import {
  acting,
  apiPath,
  askAgainIfBusy,
  httpGet,
  httpPost,
  isTurnedAway,
  noAnswer,
  readAs,
} from './client';

const { hosts } = AppConfig;
const { user } = stores;
const path = '/api/service-portal/vip/test';

const lastCall = () =>
  standIn()
    .switches.calls.filter((call) => !call.path.includes('client_err'))
    .at(-1);

beforeEach(async () => {
  user.setToken({ token: 'T', expired_at: '' });
  user.setUser({ id: 1, is_guest: false }, false);
  await setStorage(localStorageKeys.userLang, 'zh-MO');
});

test('responses and failures of every kind get the same form', async () => {
  const { switches } = standIn();
  const cases: [text: string, status: number, expected: object][] = [
    ['{"code":0,"result":5}', 200, { code: 0, data: 5, msg: 'success' }],
    ['{"code":0,"data":null,"result":5}', 200, { code: 0, data: null }],
    ['{"code":0}', 200, { data: { code: 0 }, msg: 'success' }],
    ['{"code":"0","data":5}', 200, { code: 0, data: 5, msg: 'success' }],
    ['{"data":{"a":1}}', 200, { code: 0, data: { a: 1 }, msg: 'success' }],
    ['{"result":5}', 200, { code: 0, data: 5 }],
    ['{"list":[5]}', 200, { code: 0, list: [5] }],
    ['{"code":4404}', 200, { code: 4404, msg: '' }],
    ['{"code":500001,"msg":""}', 200, { code: 500001, msg: '服务出小差啦' }],
    ['{"code":7,"msg":"","message":"no","errorno":3}', 200, { code: 7, msg: 'no', errorno: 3 }],
    // Networks that ask for a login first answer in place of the server.
    ['{"login":"https://hotel.example"}', 200, { code: 600, msg: '网络开小差了' }],
    ['[1]', 200, { code: 600, msg: '网络开小差了' }],
    ['{"code":0}', 511, { code: 600, msg: '网络开小差了' }],
    ['{}', 500, { code: 500, msg: '服务出小差啦', status: 500 }],
    ['{}', 404, { code: 404, msg: '请求出错' }],
    ['', 200, { code: 600, msg: '网络开小差了', data: {}, status: 600 }],
    ['<html>', 502, { code: 600, status: 600 }],
  ];
  for (const [text, status, expected] of cases) {
    switches.answer({ path, text, status });
    expect(await httpGet(path)).toMatchObject(expected);
  }
  switches.answer({ path, none: true });
  expect(await httpGet(path)).toMatchObject({ code: 600, msg: '网络开小差了' });

  const file = `${hosts.cdn}/json/x.json`;
  switches.answer({ path: new URL(file).pathname, text: '[1]' });
  expect(await httpGet(file)).toMatchObject({ code: 0, data: [1] });
  switches.answer({ path: new URL(file).pathname, text: '"text"' });
  expect(await httpGet(file)).toMatchObject({ code: 0, data: '', msg: undefined });
});

test.each(['{}', '{"code":0,"msg":""}', '{"code":"TOO_MANY_REQUESTS","message":""}'])(
  'a gateway that turns a call away with %s counts as busy',
  async (text) => {
    standIn().switches.answer({ path, text, status: 429 });
    const { code, msg } = await httpPost(path);
    expect([isTurnedAway(code), msg]).toEqual([true, '服务出小差啦']);
  },
);

test('a response without data isn’t read as an empty record', async () => {
  const scoreIn = recordOf<{ score: number }>({ score: 0 });
  for (const [text, expected] of [
    ['{"code":0,"msg":"success"}', { code: noAnswer, data: undefined }],
    ['{"code":0,"data":{}}', { code: 0, data: { score: 0 } }],
  ] as const) {
    standIn().switches.answer({ path, text });
    expect(await httpGet(path).then(readAs(scoreIn))).toMatchObject(expected);
  }
});

test('after a new connection, questions are asked again, and actions awaited a while longer', async () => {
  const ask = globalThis.fetch;
  globalThis.fetch = () => new Promise(() => {});
  const question = httpGet(path);
  const lost = httpPost(path);
  await settled();
  globalThis.fetch = ask;
  standIn().switches.answer({ path, data: 'done', delay: 9000 });
  const slow = httpPost(path, { isSlow: true });
  await settled();
  standIn().switches.answer({ path, data: 'heard' });
  phone.set({ network: 'none' });
  phone.set({ network: 'cellular' });
  await pass(9000);
  expect([(await question).data, (await slow).data]).toEqual(['heard', 'done']);
  await pass(6000);
  expect((await lost).code).toBe(noAnswer);
  phone.set({ network: 'wifi' });
});

test('what fails because the customer has left the app is asked again on return, but not done again', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const become = (state: AppStateStatus) => {
    Object.assign(AppState, { currentState: state });
    for (const [, hear] of listen.mock.calls) hear(state);
  };
  const ask = globalThis.fetch;
  const lost: (() => void)[] = [];
  globalThis.fetch = () => new Promise((_, reject) => lost.push(() => reject(new Error('lost'))));
  const lose = (count: number) => lost.splice(0, count).forEach((fail) => void fail());
  const ends: unknown[] = [];
  for (const call of [httpPost(path), httpGet(path)]) void call.then(({ code }) => ends.push(code));
  const questions = [1, 2].map((page) => httpGet(path, { page }));
  await settled();
  become('background');
  // An iPhone stops the app only seconds later.
  questions.push(httpGet(path, { page: 3 }));
  await settled();
  globalThis.fetch = ask;

  // Nobody has returned yet.
  lose(2);
  await pass(3000);
  expect(ends).toEqual([noAnswer, noAnswer]);
  expect(callsTo(path)).toEqual([]);

  standIn().switches.answer({ path, data: 'heard', times: 3 });
  lose(1);
  await pass(1000);
  become('active');
  lose(2);
  await pass(300);
  expect((await Promise.all(questions)).map(({ data }) => data)).toEqual(Array(3).fill('heard'));
  expect(callsTo(path)).toMatchObject(Array(3).fill({ method: 'GET' }));
  // The absence doesn't make the line a slow one.
  expect(mayLoadAtOnce('a')).toBe(true);
});

test('nulls are removed, except from lists with fixed positions', async () => {
  const hours = { type: 2, openAt: null };
  const data = { name: null, tags: [null, 'new'], business_time_list: [null, hours] };
  standIn().switches.answer({ path, data });
  expect((await httpGet(path)).data).toEqual({
    tags: ['new'],
    business_time_list: [null, { type: 2 }],
  });
});

test('a call without a response fails after a minute', async () => {
  standIn().switches.answer({ path, delay: 600_000 });
  let answer: unknown;
  void httpGet(path).then((given) => {
    answer = given;
  });
  await settled();
  jest.advanceTimersByTime(59_000);
  await settled();
  expect(answer).toBeUndefined();
  jest.advanceTimersByTime(1000);
  await settled();
  expect(answer).toMatchObject({ code: 600, msg: '网络开小差了' });
});

test('the token is sent only where it is needed', async () => {
  const sent = async (address: string) => {
    await httpGet(address);
    return lastCall()?.headers.authorization;
  };
  expect(await sent(path)).toBe('Bearer T');
  expect(await sent('/api/service-member/openapi/x')).toBeUndefined();
  expect(await sent(`${hosts.cdn}/json/x.json`)).toBeUndefined();
  expect(await sent('https://elsewhere.example/vip/x')).toBeUndefined();

  user.setToken({ token: '', expired_at: '' });
  // The report of the last call is still under way.
  await settled();
  const before = standIn().switches.calls.length;
  expect(await httpGet('/cdn/json/protocol/wallet.json')).toEqual({
    code: -1,
    msg: '登录失败',
    token: null,
  });
  expect(standIn().switches.calls).toHaveLength(before);
  expect(await sent('/api/x/grayapi/y')).toBeUndefined();

  await setStorage(localStorageKeys.token, { token: 'stored', expired_at: '1' });
  expect(await sent(path)).toBe('Bearer stored');
  expect(user.tokenObj.token).toBe('stored');
});

test.each([1002, '1002', 401011])('code %p ends the session', async (code) => {
  standIn().switches.answer({ path, text: JSON.stringify({ code, msg: 'over' }) });
  await httpGet(path);
  expect(user.tokenObj.token).toBe('');
  expect(await getStorage(localStorageKeys.token)).toEqual({ token: '', expired_at: '' });
  expect(standIn().world.logs).toHaveLength(0);
});

test('a guest who must still bind a phone is refused but keeps the token', async () => {
  user.setUser({ is_guest: true }, false);
  standIn().switches.answer({ path, code: 1002 });
  expect(await httpGet(path)).toMatchObject({ code: 1002 });
  expect(user.tokenObj.token).toBe('T');
});

test.each([
  ['member', false],
  ['guest', true],
])('a %s whose session has expired can still see menus', async (_, is_guest) => {
  const menu = '/api/x/grayapi/menu';
  user.setUser({ is_guest }, false);
  standIn().switches.answer({ path: menu, code: 401011 });
  standIn().switches.answer({ path: menu, data: 'tea' });
  expect(await httpGet(menu)).toMatchObject({ code: 0, data: 'tea' });
  expect([lastCall()?.headers.authorization, user.tokenObj.token]).toEqual([undefined, '']);
});

test('every call has the app’s headers and the right content type', async () => {
  await httpGet(path, { 'a b': '1&2', none: undefined });
  expect(lastCall()).toMatchObject({
    query: { 'a b': '1&2' },
    headers: {
      client: '2',
      'x-client': 'app',
      version: AppConfig.version,
      'accept-language': 'zh-HK',
    },
  });
  await httpPost(path, { a: 1, b: undefined });
  expect(lastCall()).toMatchObject({
    body: '{"a":1}',
    headers: { 'content-type': 'application/json' },
  });
  await httpPost(path, { a: '1 2' }, false, {
    header: { 'content-type': 'application/x-www-form-urlencoded' },
  });
  expect(lastCall()?.body).toBe('a=1%202');

  const form = new FormData();
  form.append('strategy', 'comment');
  await httpPost(path, form, false, { header: { 'content-type': false } });
  expect(lastCall()?.headers['content-type']).toMatch(/^multipart\/form-data; ?boundary=/);
});

test('failed calls are logged without secrets', async () => {
  standIn().switches.answer({ path, code: 500001, msg: 'busy' });
  await httpPost(`${path}?authCode=secret1&shop=5`, {
    userPassword: 'secret2',
    smsCode: 'secret3',
    key: 'secret4',
    card: { easyPwd: 'secret5' },
    ticket: 'secret6',
    tokenId: 'secret10',
    form: JSON.stringify({ password: 'secret7', payAuthCode: 'secret8' }),
    broken: '{"password":"secret9"',
    phone: '1',
  });
  await settled();
  const [line = ''] = standIn().world.logs;
  expect(line).toMatch(/^type=api\tcode=500001\tmsg=busy\tremark=.*\t$/);
  expect(line).toContain('shop=5');
  expect(line).toContain('"phone":"1"');
  expect(line).not.toMatch(/secret|Bearer/);
});

test('a toast shows the server’s message, or the caller’s if there is none', async () => {
  const toastOf = async (answer: object, wanted: boolean | string) => {
    feedbackState.clear();
    standIn().switches.answer({ path, text: JSON.stringify(answer) });
    await httpGet(path, {}, wanted);
    return feedbackState.shown && [feedbackState.shown.title, feedbackState.shown.icon];
  };
  expect(await toastOf({ code: 0, msg: '' }, true)).toEqual(['操作成功', 'success']);
  expect(await toastOf({ code: 5, msg: 'no' }, true)).toEqual(['no', 'none']);
  expect(await toastOf({ code: 5, msg: '' }, 'failed')).toEqual(['failed', 'none']);
  expect(await toastOf({ code: 5, msg: '' }, true)).toBeUndefined();
  expect(await toastOf({ code: 5, msg: 'no' }, false)).toBeUndefined();
  feedbackState.clear();
});

test('a value can’t change the path of a call', async () => {
  expect(apiPath('/api/detail/:no/x', { no: '../a?b' })).toBe('/api/detail/..%2Fa%3Fb/x');
  const detail = '/api/detail/:no';
  for (const address of [
    apiPath(detail, { no: '.' }),
    apiPath(`${detail}/x`, { no: '..' }),
    '/api/detail/%2e%2E?a=1',
  ]) {
    expect(await httpGet(address)).toMatchObject({ code: 404 });
  }
  expect(standIn().switches.calls).toHaveLength(0);
});

test('only the customer who made a call gets its response', async () => {
  const { switches } = standIn();
  const leave = (token: string) => setTimeout(() => user.setToken({ token, expired_at: '' }), 5);
  const late = async <Answer>(answer: Promise<Answer>) => {
    await pass(20);
    return answer;
  };
  const askers = () =>
    switches.calls.filter((call) => call.path === path).map(({ headers }) => headers.authorization);

  // The next customer gets a response of their own, or is asked to log in.
  switches.answer({ path, data: 'for T', delay: 20 });
  switches.answer({ path, data: 'for U' });
  leave('U');
  expect(await late(httpGet(path))).toMatchObject({ code: 0, data: 'for U' });
  expect(askers()).toEqual(['Bearer T', 'Bearer U']);
  switches.answer({ path, data: 'for U', delay: 20 });
  leave('');
  expect(await late(httpGet(path))).toMatchObject({ code: -1 });

  // An action from an earlier session isn't repeated, and its refusal doesn't end the new session.
  user.setUser({ id: 1, is_guest: false }, false);
  for (const act of [() => httpPost(path), () => httpGet(path, {}, false, acting)]) {
    user.setToken({ token: 'T', expired_at: '' });
    switches.calls = [];
    switches.answer({ path, code: 1002, delay: 20 });
    leave('U');
    expect(await late(act())).toMatchObject({ code: 1002 });
    expect([askers(), user.tokenObj.token]).toEqual([['Bearer T'], 'U']);
  }

  // Another customer gets neither the response nor a repeated call.
  const { token } = user.tokenObj;
  switches.answer({ path, data: 'for the first', delay: 20 });
  setTimeout(() => user.setUser({ id: 2 }, false), 5);
  leave('V');
  switches.calls = [];
  expect(await late(askAgainIfBusy(() => httpPost(path)))).toMatchObject({ code: 600 });
  expect(askers()).toEqual([`Bearer ${token}`]);
});
