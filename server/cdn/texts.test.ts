import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { languages, readSections } from './texts';

const texts = Object.entries(readSections()).flatMap(([name, section]) =>
  Object.entries(section).map(([key, wording]) => ({ key: `${name}.${key}`, wording })),
);
const textsWhere = (isWrong: (text: string) => unknown) =>
  texts.filter(({ wording }) => Object.values(wording).some(isWrong)).map(({ key }) => key);

/** Placeholders and marked words. "8.5折" is "15% off" elsewhere. */
const slots = (text: string) =>
  (text.replace('percent', 'tenths').match(/<@[\w-]+@>|\{.+?\}=>/g) ?? []).sort().join();

test('every text is there in every language, with the same placeholders', () => {
  expect(texts.length).toBeGreaterThan(2000);
  const faults = texts.filter(({ wording }) => {
    const forms = languages.map((language) => slots(wording[language] ?? ''));
    return languages.some((language) => !wording[language]) || new Set(forms).size > 1;
  });
  expect(faults).toEqual([]);
});

test.each<[string, (text: string) => unknown]>([
  ['is a piece that a page would have to join to another', (text) => text !== text.trim()],
  ['adds a currency to a finished amount', (text) => /[$¥￥] ?<@|@> ?([元円]|yuan)/.test(text)],
  [
    'has a plural without a number',
    (text) => /\(s\)/.test(text.replace(/@>( [a-z-]+)+\(s\)/g, '')),
  ],
])('no text %s', (_, isWrong) => {
  expect(textsWhere(isWrong)).toEqual([]);
});

test('Chinese and Japanese have no gap beside Latin letters, numbers and values', () => {
  const isWrong = (text: string, language: string) =>
    language !== 'en-US' &&
    /[ぁ-ヿ一-鿿] ([A-Za-z\d￥]|<@)|([A-Za-z\d%]|@>) [ぁ-ヿ一-鿿]/.test(text);
  const faults = texts.flatMap(({ key, wording }) =>
    languages.filter((one) => isWrong(wording[one], one)).map((one) => `${key} ${one}`),
  );
  expect(faults).toEqual([]);
});

test('Hong Kong reads one word for one thing', () => {
  // 下單, 手機號碼, 毋須, 禮遇, 店舖, 帳戶, 外送
  const others = /落單|手提電話|無需|會員權益|門店|賬戶|外賣/;
  const files = readdirSync(join(__dirname, '..'), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(ts|json)$/.test(file) && !file.endsWith('.test.ts'))
    .filter((file) => others.test(readFileSync(join(__dirname, '..', file), 'utf8')));
  expect(files).toEqual([]);
});
