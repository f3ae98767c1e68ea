import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { loadProjectEnv } from '@expo/env';

// Native builds of releases run this first: it fails if the release would keep a value that is only for development.

const root = fileURLToPath(new URL('..', import.meta.url));
loadProjectEnv(root, { mode: 'production', silent: true });

const source = readFileSync(`${root}/src/config/settings.ts`, 'utf8');
const settings = source.slice(source.indexOf('export const settings'));
/**
 * Each setting with its value for development. An empty one is no invention, so a release may keep it.
 * Addresses without encryption, which phones refuse, belong to the stand-in server.
 */
const found = settings.matchAll(/process\.env\.(\w+)(?: \|\|\s+['`](.*)['`])?/g);
const missing = new Set();
for (const [, name, invented] of found) {
  const value = process.env[name];
  const isInvented = !value || value === invented || value.startsWith('http:');
  if (invented !== '' && isInvented) missing.add(name);
}
if (missing.size) {
  // Xcode lists lines that begin with "error:".
  console.error(`error: A release needs these settings in .env.local: ${[...missing].join(', ')}`);
  process.exit(1);
}
