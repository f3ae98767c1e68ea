import AsyncStorage from '@react-native-async-storage/async-storage';
import { autorun } from 'mobx';
import { AppConfig } from '#/config/appConfig';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { LangPackLoader } from './langPack';
import { LangStore } from './langStore';

const ver = AppConfig.version;
const folder = `/zlv-static/v1/lang/${ver}-prod`;
const asked = () =>
  standIn()
    .switches.calls.filter(({ path }) => path.startsWith(folder))
    .map(({ path }) => path.slice(folder.length + 1));

let mockHasNoLine = false;
jest.mock('../../assets/lang/zh-HK.json', () => {
  if (mockHasNoLine) throw new Error('No line');
  return jest.requireActual('../../assets/lang/zh-HK.json');
});

beforeEach(() => AsyncStorage.clear());

test('a pack is downloaded once, and again when the texts have changed', async () => {
  const pack = await LangPackLoader('zh-MO');
  expect(pack.tab?.bar_home).toBe('首頁');
  await settled();
  expect(asked()).toEqual(['zh-HK.json', 'hashKey.json']);
  expect(await getStorage('langPack_prod_zh-HK')).toEqual({ ver, data: pack });

  await LangPackLoader('zh-HK');
  expect(asked().slice(2)).toEqual(['hashKey.json']);

  await setStorage('langPackprodhashKey_zh-HK', { hash: 'old' });
  await setStorage('langPack_prod_zh-HK', { ver, data: { common: { old: 'x' } } });
  expect(await LangPackLoader('zh-HK')).toEqual(pack);
  expect(asked().slice(3)).toEqual(['hashKey.json', 'zh-HK.json']);
});

test('a failed download keeps the stored texts', async () => {
  const cached = { common: { old: 'x' } };
  await setStorage('langPack_prod_en-US', { ver, data: cached });
  standIn().switches.answer({ path: `${folder}/hashKey`, none: true });
  expect(await LangPackLoader('en-US')).toEqual(cached);
  standIn().switches.answer({ path: `${folder}/en-US`, status: 500, text: 'x' });
  expect(await LangPackLoader('en-US')).toEqual(cached);

  await setStorage('langPack_prod_en-US', { ver, data: [null] });
  expect((await LangPackLoader('en-US')).tab?.bar_home).toBe('Home');
});

test('values that aren’t texts count as missing, and a pack without texts is neither used nor stored', async () => {
  const answer = (data: unknown) => standIn().switches.answer({ path: `${folder}/en-US`, data });
  const odd = { common: { a: 'x', b: { odd: 1 } }, tab: { bar_home: 5 }, index: 'odd' };
  answer(odd);
  const texts = { common: { a: 'x' }, tab: {} };
  expect(await LangPackLoader('en-US')).toEqual(texts);
  await settled();
  await setStorage('langPackprodhashKey_en-US', { hash: 'old' });
  answer({ common: { a: 5 } });
  expect(await LangPackLoader('en-US')).toEqual(texts);
  await settled();
  expect(await getStorage('langPack_prod_en-US')).toEqual({ ver, data: texts });
});

test('concurrent requests for a language share a download', async () => {
  const [first, second, other] = await Promise.all(
    (['ja-JP', 'ja-JP', 'en-US'] as const).map((lang) => LangPackLoader(lang)),
  );
  expect(first).toBe(second);
  expect(other?.tab?.bar_home).toBe('Home');
  await settled();
  expect(asked().sort()).toEqual(['en-US.json', 'hashKey.json', 'ja-JP.json']);
});

test('the app speaks the language that was set last', async () => {
  const { user } = stores;
  expect(LangStore.getLang('')).toEqual({});
  for (const [text, lang] of [
    ['en_SG', 'en-US'],
    ['zh-TW', 'zh-HK'],
    ['MO', 'zh-MO'],
    ['ja', 'zh-CN'],
    ['ja-JP', 'ja-JP'],
  ] as const) {
    await LangStore.setLang(text);
    expect([LangStore._lang, user.lang, await getStorage('lang')]).toEqual([lang, lang, lang]);
  }
  const texts = LangStore.getLang('', 'tab');
  expect(texts.bar_home).toBe('ホーム');
  expect(texts.common_cancel).toBeTruthy();
  texts.common_cancel = 'changed';
  expect(LangStore.getLang('').common_cancel).not.toBe('changed');
});

test.each([
  ['takes long', { delay: 1000 }],
  ['is lost', { none: true }],
  ['is a page of the hotel', { text: '<html>' }],
  ['has no texts', { data: { common: { a: 5 } } }],
])('the app speaks each language at once, also if its pack %s', async (_, answer) => {
  await setStorage('langPack_prod_ja-JP', { ver: '2.0.37', data: { common: { old: 'x' } } });
  for (const [lang, home] of [
    ['en-US', 'Home'],
    ['ja-JP', 'ホーム'],
  ] as const) {
    standIn().switches.answer({ path: `${folder}/${lang}`, ...answer });
    const done = LangStore.setLang(lang);
    await settled();
    expect([stores.user.lang, await getStorage('lang')]).toEqual([lang, lang]);
    expect(LangStore.getLang('', 'tab').bar_home).toBe(home);
    await pass(1000);
    await done;
  }
});

test('a pack that comes late replaces the app’s own texts', async () => {
  standIn().switches.answer({
    path: `${folder}/en-US`,
    data: { common: { a: 'x' }, tab: { bar_home: 'New' } },
    delay: 100,
  });
  const shown: unknown[] = [];
  const stop = autorun(() => shown.push(LangStore.getLang('', 'tab').bar_home));
  const done = LangStore.setLang('en-US');
  await pass(100);
  await done;
  expect(shown.slice(-2)).toEqual(['Home', 'New']);
  stop();
});

test('the chain’s texts are asked for once more when there is a connection', async () => {
  const setNetwork = async (network: 'none' | 'wifi') => {
    phone.state.network = network;
    phone.emit('network', undefined as never);
    await pass(0);
  };
  const home = () => LangStore.getLang('', 'tab').bar_home;
  await setNetwork('none');
  const { switches } = standIn();
  switches.answer({ path: folder, none: true, times: 2 });
  await LangStore.setLang('ja-JP');
  await pass(5 * 60_000);
  expect([home(), asked().length]).toEqual(['ホーム', 2]);
  switches.answer({
    path: `${folder}/ja-JP`,
    data: { common: { a: 'x' }, tab: { bar_home: '新' } },
  });
  await setNetwork('wifi');
  await setNetwork('none');
  await setNetwork('wifi');
  expect([home(), asked().length]).toEqual(['新', 4]);
});

test('newer texts stay when the language is asked for again while they load', async () => {
  await setStorage('langPackprodhashKey_en-US', { hash: 'old' });
  await setStorage('langPack_prod_en-US', { ver, data: { common: { old: 'x' } } });
  LangStore.langPack = {};
  const { switches } = standIn();
  const data = { common: { a: 'x' }, tab: { bar_home: 'New' } };
  switches.answer({ path: `${folder}/en-US`, data, delay: 100 });
  const first = LangStore.setLang('en-US');
  await settled();
  expect(asked()).toContain('en-US.json');
  switches.answer({ path: `${folder}/hashKey`, delay: 200 });
  const second = LangStore.setLang('en-US');
  await pass(100);
  await pass(100);
  await Promise.all([first, second]);
  expect(LangStore.getLang('', 'tab').bar_home).toBe('New');
});

test('texts that a pack lacks appear once there is a connection, without another request', async () => {
  await LangStore.setLang('zh-HK');
  mockHasNoLine = true;
  LangStore.langPack = { common: {} };
  const shown: unknown[] = [];
  const stop = autorun(() => shown.push(LangStore.getLang('', 'tab').bar_home));
  await settled();
  mockHasNoLine = false;
  await jest.advanceTimersByTimeAsync(3000);
  await settled();
  expect(shown).toEqual([undefined, '首頁']);
  stop();
});

test('the last chosen language wins, even if another one’s texts arrive later', async () => {
  standIn().switches.answer({ path: `${folder}/ja-JP`, delay: 100 });
  const both = Promise.all([LangStore.setLang('ja-JP'), LangStore.setLang('en-US')]);
  await pass(100);
  await both;
  expect([LangStore._lang, await getStorage('lang')]).toEqual(['en-US', 'en-US']);
  expect(LangStore.getLang('', 'tab').bar_home).toBe('Home');
});

test('texts are available before their hash, and without it', async () => {
  LangStore.langPack = {};
  for (const lang of ['en-US', 'ja-JP', 'en-US']) {
    standIn().switches.answer({ path: `${folder}/hashKey`, delay: 1000 });
    const done = LangStore.setLang(lang);
    await settled();
    expect(LangStore._lang).toBe(lang);
    expect(await getStorage(`langPack_prod_${lang}`)).toBeTruthy();
    await pass(1000);
    await done;
  }
  expect(asked().filter((file) => file !== 'hashKey.json')).toEqual(['en-US.json', 'ja-JP.json']);
});

test('placeholders and styled texts', () => {
  expect(LangStore.template('<@a@>/<@b-1@>/<@c d@>', { a: 0 })).toBe('0/b-1/<@c d@>');
  expect(LangStore.template(undefined)).toBe('');
  expect(LangStore.template('Points', { count: 10 })).toBe('Points');
  const queue = '<@orders@> order(s)/<@cups@> more cup(s) (new)';
  const counts = [
    { orders: 1, cups: 21 },
    { orders: 0, cups: 1 },
  ];
  expect(counts.map((count) => LangStore.template(queue, count))).toEqual([
    '1 order/21 more cups (new)',
    '0 orders/1 more cup (new)',
  ]);
  const rich = '满<#>{"fs":18}=>2=>x<#>{broken=>杯';
  expect(LangStore.getTextInfo(rich)).toEqual([
    { value: '满' },
    { fs: 18, value: '2' },
    { value: '杯' },
  ]);
  expect(LangStore.getTextInfo(rich, true)).toBe('满2杯');
  expect(LangStore.getTextInfo(5)).toBe('');
});
