import type { Context } from 'hono';
import { type Language, languages } from './cdn/texts';

/** What the chain's servers say, in every language that its customers speak. */
export type Wording = Record<Language, string>;

export const words = (cn: string, hk: string, en: string, ja: string): Wording => ({
  'zh-CN': cn,
  'zh-HK': hk,
  'en-US': en,
  'ja-JP': ja,
});

/** The language in which a call wants its answer. */
export function languageOf({ req }: Context): Language {
  const language = req.header('Accept-Language') as Language;
  return languages.includes(language) ? language : 'zh-CN';
}
