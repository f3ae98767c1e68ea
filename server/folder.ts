import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** What the files of a folder export by default: a new file works without being named anywhere. */
export const defaultsIn = <T>(folder: string): T[] =>
  readdirSync(join(__dirname, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts'))
    .sort()
    .flatMap((name) => require(join(__dirname, folder, name)).default ?? []);
