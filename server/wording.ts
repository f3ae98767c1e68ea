import type { Context } from 'hono';
import type { Language } from './cdn/texts';

/** What the chain's servers say, in every language that its customers speak. */
export type Wording = Record<Language, string>;

export const words = (cn: string, hk: string, en: string, ja: string): Wording => ({
  'zh-CN': cn,
  'zh-HK': hk,
  'en-US': en,
  'ja-JP': ja,
});

const readers: [name: RegExp, language: Language][] = [
  [/^zh-(hk|mo|tw|hant)/i, 'zh-HK'],
  [/^en/i, 'en-US'],
  [/^ja/i, 'ja-JP'],
];

/** The language in which a call wants its answer; a browser names its own in other ways than the app. */
export function languageOf({ req }: Context): Language {
  const wanted = req.header('Accept-Language') ?? '';
  return readers.find(([name]) => name.test(wanted))?.[1] ?? 'zh-CN';
}
