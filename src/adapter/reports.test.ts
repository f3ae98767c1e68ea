import { AppConfig } from '#/config/appConfig';
import { phone } from '#/platform/phone';
import { settled, standIn } from '#/testing/setup';
import { ErrorMonitor } from './errorMonitor';
import { objToStr, strToObj } from './jsonUtil';
import { LogReporter } from './logReporter';

const lines = () => standIn().world.logs;

test('an error of the app’s code says what, where and on which phone', async () => {
  await LogReporter.script(new TypeError('a\r\nb\tc'), 'pages/x', { method: 'm' });
  const fields = Object.fromEntries(
    lines()[0]
      ?.split('\t')
      .filter(Boolean)
      .map((pair) => pair.split(/=(.*)/s)) ?? [],
  );
  expect(Object.keys(fields)).toEqual(
    'code msg location remark ua device app ver userId userName'.split(' '),
  );
  expect(fields).toMatchObject({
    code: '800',
    msg: 'TypeError: abc',
    location: 'pages/x',
    remark: '{"method":"m"}',
    app: 'vyAndroid',
    ver: AppConfig.versionCode,
    userId: '0',
  });
  expect(lines()[0]).toMatch(/\t$/);

  await LogReporter.script('in "pages/home/home" it broke');
  expect(lines()[1]).toContain('\tlocation=pages/home/home\t');
  await LogReporter.script({ errMsg: 'x' });
  expect(lines()[2]).toContain('\tmsg={"errMsg":"x"}\t');
  await LogReporter.script('lost at /pages/login/ver_code/index?value=138#1', 'pages/x', {
    url: '/pages/login/ver_code/index?type=phone&value=138',
  });
  expect(lines()[3]).toMatch(/\tmsg=lost at \/pages\/login\/ver_code\/index\t/);
  expect(lines()[3]).toContain('\tremark={"url":"/pages/login/ver_code/index"}\t');
  const call = 'Expected argument 0 of method "pay" to be a Object, but got a string';
  await LogReporter.script(new Error(`${call} ("no=1&sign=("A")")`));
  expect(lines()[4]).toContain(`\tmsg=Error: ${call}\t`);
  expect(LogReporter.api({ code: '1002', msg: '', url: '', params: {} })).toBe(false);
});

test('broken JSON gives the fallback, and the report doesn’t quote it', async () => {
  const circle: Record<string, unknown> = { secret: 1 };
  circle.circle = circle;
  expect(objToStr(circle)).toBe('');
  expect(objToStr(undefined, 'none')).toBe('none');
  expect(strToObj('secret')).toEqual({});
  expect(strToObj('secret', [])).toEqual([]);
  await settled();
  expect(lines()).toHaveLength(3);
  expect(lines().join()).toContain('"length":6');
  expect(lines().join()).not.toContain('secret');
});

test('unsent reports wait in memory and follow one per second', async () => {
  const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
  const report = async (error: unknown) => {
    void ErrorMonitor.pointScriptError({ error, page: 'pages/x' });
    await pass(1000);
  };

  phone.set({ network: 'none' });
  await report('first\nline');
  await report('second');
  expect(ErrorMonitor.PonitLogCache).toHaveLength(2);
  await ErrorMonitor.pointScriptError({});

  phone.set({ network: 'wifi' });
  standIn().switches.answer({ path: '/v2/repos', status: 503, text: '' });
  await report('third');
  expect(ErrorMonitor.PonitLogCache).toHaveLength(3);

  await report('fourth');
  expect(lines()).toHaveLength(1);
  await pass(1000);
  expect(lines()).toHaveLength(2);
  await pass(5000);
  const texts = lines().map((line) => line.match(/\tmsg=([^\t]*)/)?.[1]);
  expect(texts).toEqual(['fourth', 'first line', 'second', 'third']);
  expect(lines()[0]).toMatch(/^page=pages\/x\tmsg=fourth\tver=[\d.]+\t.*\tdevice=null$/);
  expect(ErrorMonitor.PonitLogCache).toHaveLength(0);

  for (let count = 0; count < 70; count += 1) ErrorMonitor._addPointLog({ count });
  expect(ErrorMonitor.PonitLogCache).toHaveLength(65);
  expect(ErrorMonitor.PonitLogCache[0]?.record).toEqual({ count: 5 });
  ErrorMonitor._clearAllPointLog();
});
