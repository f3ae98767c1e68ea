import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

export const languages = ['zh-CN', 'zh-HK', 'en-US', 'ja-JP'] as const;
export type Language = (typeof languages)[number];

/** Each section is a file, and contains each text in all four languages. */
type Section = Record<string, Record<Language, string>>;

const folder = join(__dirname, 'lang');

let sections: Record<string, Section> | undefined;

export function readSections() {
  sections ??= Object.fromEntries(
    readdirSync(folder)
      .filter((file) => file.endsWith('.json'))
      .map((file) => [
        file.replace('.json', ''),
        JSON.parse(readFileSync(join(folder, file), 'utf8')),
      ]),
  );
  return sections;
}

/** All texts in one language, as the app downloads them. */
export function langPack(language: Language) {
  return Object.fromEntries(
    Object.entries(readSections()).map(([name, section]) => [
      name,
      Object.fromEntries(Object.entries(section).map(([key, texts]) => [key, texts[language]])),
    ]),
  );
}

let hash: string | undefined;

export function textsHash() {
  hash ??= createHash('sha1').update(JSON.stringify(readSections())).digest('hex');
  return hash;
}
