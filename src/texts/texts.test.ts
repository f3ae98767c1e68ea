import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readSections } from '../../server/cdn/texts';
import { speakOwnTexts, type TextLanguage } from './ownTexts';

const languages = ['zh-CN', 'zh-HK', 'en-US', 'ja-JP'] as const;
interface Entry {
  key: string;
  wording: Partial<Record<TextLanguage, string>>;
}

const packTexts: Entry[] = Object.entries(readSections()).flatMap(([name, section]) =>
  Object.entries(section).map(([key, wording]) => ({ key: `${name}.${key}`, wording })),
);

const ownTexts: Entry[] = readdirSync(__dirname)
  .filter((file) => !/^ownTexts|\.test\./.test(file))
  .flatMap((file) => Object.values<Record<string, string>>(require(join(__dirname, file))))
  .flatMap((texts) =>
    Object.keys(texts).map((key) => ({
      key,
      wording: Object.fromEntries(
        languages.map((language) => {
          speakOwnTexts(language);
          return [language, texts[key]];
        }),
      ),
    })),
  );

const texts = [...packTexts, ...ownTexts];
const among = (entries: Entry[], isWrong: (text: string) => unknown) =>
  entries.filter(({ wording }) => Object.values(wording).some(isWrong)).map(({ key }) => key);

/** Placeholders and highlighted words. English has `percent` where the others have `tenths`. */
const slots = (text: string) =>
  (text.replace('percent', 'tenths').match(/<@[\w-]+@>|\{.+?\}=>/g) ?? []).sort().join();

/** A text may be empty in some languages, where the texts around it already say everything. */
test('every text exists in every language, with the same placeholders', () => {
  expect(packTexts.length).toBeGreaterThan(2000);
  expect(ownTexts.length).toBeGreaterThan(500);
  const faults = texts.filter(({ wording }) => {
    const worded = languages.flatMap((language) => wording[language] || []);
    const isMissing = languages.some((language) => wording[language] === undefined);
    return isMissing || !worded.length || new Set(worded.map(slots)).size > 1;
  });
  expect(faults).toEqual([]);
});

test('own texts have no spaces around them, and none adds a currency to a formatted amount', () => {
  expect(among(ownTexts, (text) => text !== text.trim())).toEqual([]);
  expect(among(ownTexts, (text) => /[$¥￥] ?<@|@> ?([元円]|yuan)/.test(text))).toEqual([]);
});

test('no text has a plural without a number', () => {
  const isWrong = (text: string) =>
    /\(s\)/.test(text.replace(/(^|@> )[a-z-]+( [a-z-]+)*\(s\)/g, ''));
  expect(among(texts, isWrong)).toEqual([]);
});

/** Except between a day and its hour, and before the amount on a payment button. */
test('Chinese and Japanese have no gap beside Latin letters, numbers and values', () => {
  const isWrong = (text = '', language = '') =>
    language !== 'en-US' &&
    /(?!日 |[付款] )[ぁ-ヿ一-鿿] ([A-Za-z\d￥]|<@)|([A-Za-z\d%]|@>) [ぁ-ヿ一-鿿]/.test(text);
  const faults = texts.flatMap(({ key, wording }) =>
    languages.filter((one) => isWrong(wording[one], one)).map((one) => `${key} ${one}`),
  );
  expect(faults).toEqual([]);
});

test('Hong Kong texts use one term for each thing', () => {
  // The correct terms are 下單, 手機號碼, 毋須, 禮遇, 店舖, 帳戶 and 外送.
  const others = /落單|手提電話|無需|會員權益|門店|賬戶|外賣/;
  const files = ['../../server', '.'].flatMap((folder) =>
    readdirSync(join(__dirname, folder), { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(ts|json)$/.test(file) && !file.endsWith('.test.ts'))
      .map((file) => join(__dirname, folder, file)),
  );
  expect(files.filter((file) => others.test(readFileSync(file, 'utf8')))).toEqual([]);
});
