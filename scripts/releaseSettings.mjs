import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { loadProjectEnv } from '@expo/env';

// Native builds of releases run this first: it fails if the release would use the stand-in server.

const root = fileURLToPath(new URL('..', import.meta.url));
loadProjectEnv(root, { mode: 'production', silent: true });

/** Addresses that are by default those of the stand-in server. */
const addresses = readFileSync(`${root}/src/config/settings.ts`, 'utf8').matchAll(
  /process\.env\.(\w+) \|\|\s+`\$\{local\}/g,
);
const missing = [...addresses].map(([, name]) => name).filter((name) => !process.env[name]);
if (missing.length) {
  // Xcode lists lines that begin with "error:".
  console.error(`error: A release needs these settings in .env.local: ${missing.join(', ')}`);
  process.exit(1);
}
