import { getLogin_v1, sendPhoneSMS } from '#/api/login';
import { bindPoneJava } from '#/api/user';
import { signIn, signOut } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { createServer } from '../server';

const phone = '51234567';
const lastCode = () => String(standIn().world.textMessages.at(-1)?.text.match(/\d{6}/));
const logIn = (zone: string, smsCode: string) =>
  getLogin_v1({ loginType: 'APP_CODE', phone, zone, smsCode });
const wrong = 400103;
const tooOften = 400106;

test('the same phone number with another calling code belongs to another customer', async () => {
  const { customers } = standIn().world;
  const lin = customers.add({ phone, name: 'Lin' });
  // With the wrong calling code the message would never arrive, so the request is refused.
  expect(await sendPhoneSMS(phone, '86')).toMatchObject({ code: 400101 });
  await sendPhoneSMS(phone, '852');
  const code = lastCode();
  expect(await logIn('86', code)).toMatchObject({ code: wrong });
  const { data } = await logIn('852', code);
  expect(customers.byToken(data?.token ?? '')).toBe(customers.byContact({ phone, zone: '852' }));

  // Requests to bind a phone number have no calling code. The server uses that of the last code.
  const mei = signIn({ email: 'mei@example.com' });
  await sendPhoneSMS(phone, '65');
  await bindPoneJava({ phone, smsCode: lastCode(), phoneHasError: false });
  expect(customers.byContact({ phone, zone: '65' })).toBe(mei);
  expect(customers.byContact({ phone })).toBe(lin);
  signOut();
});

test('too many wrong codes or requests block a phone number for a while', async () => {
  const { clock } = standIn().world;
  const start = clock.now();
  await sendPhoneSMS(phone, '852');
  for (let guess = 0; guess < 5; guess += 1) {
    expect(await logIn('852', 'abcdef')).toMatchObject({ code: wrong });
  }
  expect(await logIn('852', lastCode())).toMatchObject({ code: tooOften });
  expect(await sendPhoneSMS(phone, '852')).toMatchObject({ code: tooOften });

  clock.set(start + 11 * 60_000);
  for (let count = 0; count < 5; count += 1) {
    expect(await sendPhoneSMS(phone, '852')).toMatchObject({ code: 0 });
  }
  expect(await sendPhoneSMS(phone, '852')).toMatchObject({ code: tooOften });
  // Successful logins don't count as guesses.
  for (let visit = 0; visit < 7; visit += 1) {
    expect(await logIn('852', lastCode())).toMatchObject({ code: 0 });
    expect(await sendPhoneSMS(phone, '852')).toMatchObject({ code: 0 });
  }
});

test('only during development, members stay logged in when the server restarts', () => {
  const { customers } = standIn().world;
  const lin = customers.add({ phone, name: 'Lin', zone: '852' });
  const { token } = customers.logIn(lin);
  const restarted = createServer().world.customers;
  expect(restarted.byToken(token)).toBeUndefined();
  restarted.remembersSessions = true;
  // Has the number that Lin had before the restart.
  restarted.add({ phone: '1' });
  const { id, name } = lin.record;
  expect(restarted.byToken(token)).toMatchObject({ record: { id, name, phone }, zone: '852' });
  expect(restarted.add({ phone: '2' }).record.id).toBeGreaterThan(id);
});
