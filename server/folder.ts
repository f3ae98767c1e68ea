import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Collects the default exports of a folder's files, so that new files need no registration. */
export const defaultsIn = <T>(folder: string): T[] =>
  readdirSync(join(__dirname, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts'))
    .sort()
    .flatMap((name) => require(join(__dirname, folder, name)).default ?? []);
