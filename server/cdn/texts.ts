import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

export const languages = ['zh-CN', 'zh-HK', 'en-US', 'ja-JP'] as const;
export type Language = (typeof languages)[number];

/** A file a section; in it each text in all four languages. */
type Section = Record<string, Record<Language, string>>;

const folder = join(__dirname, 'lang');

export function readSections(): Record<string, Section> {
  const files = readdirSync(folder).filter((file) => file.endsWith('.json'));
  return Object.fromEntries(
    files.map((file) => [
      file.replace('.json', ''),
      JSON.parse(readFileSync(join(folder, file), 'utf8')),
    ]),
  );
}

/** The pack of one language as the app downloads it. */
export function langPack(language: Language) {
  return Object.fromEntries(
    Object.entries(readSections()).map(([name, section]) => [
      name,
      Object.fromEntries(Object.entries(section).map(([key, texts]) => [key, texts[language]])),
    ]),
  );
}

export const textsHash = () =>
  createHash('sha1').update(JSON.stringify(readSections())).digest('hex');
