import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);

const quiet = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
const shell = process.platform === 'win32';

const isSetting = (name) => name.startsWith('EXPO_PUBLIC_');

/** From here on the app is built and served for the stand-in, whatever is set in the shell or in files like `.env`. */
export function forgetSettings() {
  for (const name of Object.keys(process.env).filter(isSetting)) delete process.env[name];
  process.env.EXPO_NO_DOTENV = '1';
}

const envWith = (extra) => ({ ...process.env, ...quiet, ...extra });

/** Runs a command to its end and answers its exit status. */
export const run = (command, args, options = {}) =>
  spawnSync(command, args, { stdio: 'inherit', env: envWith(), shell, ...options }).status ?? 1;

export const start = (command, args, options = {}) =>
  spawn(command, args, { stdio: 'inherit', env: envWith(), shell, ...options });

function must(command, args, extra) {
  const status = run(command, args, { env: envWith(extra) });
  if (status !== 0) process.exit(status);
}

/** Whether every package of the lock file is there in its version. */
function isInstalled() {
  const installed = 'node_modules/.package-lock.json';
  if (!existsSync(installed)) return false;
  const wanted = JSON.parse(readFileSync('package-lock.json', 'utf8')).packages;
  const found = JSON.parse(readFileSync(installed, 'utf8')).packages;
  return Object.entries(wanted).every(
    ([path, { version, optional }]) =>
      path === '' || found[path]?.version === version || (optional && !found[path]),
  );
}

function hashOf(paths) {
  const hash = createHash('sha1');
  const add = (path) => {
    if (!existsSync(path)) return;
    if (statSync(path).isDirectory()) {
      const names = readdirSync(path).filter((name) => !name.startsWith('.'));
      for (const name of names.sort()) add(join(path, name));
    } else hash.update(path).update(readFileSync(path));
  };
  paths.forEach(add);
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (isSetting(name)) hash.update(`${name}=${value}`);
  }
  return hash.digest('hex');
}

/** A stamp stands beside what was made, and says of which files. */
const isMadeOf = (hash, stamp) => existsSync(stamp) && readFileSync(stamp, 'utf8') === hash;

/** What draws the pictures in the app, and they themselves. */
const pictures = ['scripts/assets.ts', 'server/cdn/pictures', 'package-lock.json', 'assets'];

/** Installs the packages and draws the pictures that are part of the app, where they are missing. */
export function prepare() {
  if (!isInstalled()) must('npm', ['ci']);
  const stamp = 'assets/.drawn';
  if (isMadeOf(hashOf(pictures), stamp)) return;
  must('npx', ['tsx', 'scripts/assets.ts']);
  writeFileSync(stamp, hashOf(pictures));
}

const sources = [
  'src',
  'public',
  'assets',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'scripts/commonScript.js',
  'package-lock.json',
];

/** Expo reads settings from them, too. */
const settingFiles = ['.env', '.env.local', '.env.production', '.env.production.local'];

/** Builds the app for the browser into dist/, unless what is there is of the same sources. */
export function build() {
  const stamp = 'dist/.sources';
  const hash = hashOf(process.env.EXPO_NO_DOTENV ? sources : [...sources, ...settingFiles]);
  if (isMadeOf(hash, stamp)) return;
  console.log('Building the app …');
  must('npx', ['expo', 'export', '--platform', 'web', '--output-dir', 'dist'], { CI: '1' });
  mkdirSync('dist', { recursive: true });
  writeFileSync(stamp, hash);
}

/** Serves the built app on a port of its own, for as long as something is tried on it. */
export async function serveBuilt(extra) {
  const server = start('npx', ['tsx', 'server/main.ts'], {
    env: envWith({ PORT: '0', ...extra }),
    stdio: ['ignore', 'pipe', 'inherit'],
    detached: true,
  });
  const lines = createInterface(server.stdout)[Symbol.asyncIterator]();
  const { value: address } = await lines.next();
  // The command runs the server as its child: both end with the group.
  return { address, stop: () => process.kill(-server.pid) };
}

const browsers = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
const macBrowsers = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
];

/** The system's Chromium or Chrome, or the one that CHROME names. */
export function findBrowser() {
  if (process.env.CHROME) return process.env.CHROME;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const onPath = browsers.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [...onPath, ...macBrowsers].find((path) => existsSync(path));
}
