import type { Context } from 'hono';
import type { Language } from './cdn/texts';

/** A text in each language of the app. */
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

/** Browsers write their languages differently from the app. */
export function languageOf({ req }: Context): Language {
  const wanted = req.header('Accept-Language') ?? '';
  return readers.find(([name]) => name.test(wanted))?.[1] ?? 'zh-CN';
}
