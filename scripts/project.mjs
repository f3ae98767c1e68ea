import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);

const quiet = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
const shell = process.platform === 'win32';

const isSetting = (name) => name.startsWith('EXPO_PUBLIC_');

/** Drops the settings of the shell and of files like `.env`, so that the app is built for the stand-in server. */
export function forgetSettings() {
  for (const name of Object.keys(process.env).filter(isSetting)) delete process.env[name];
  process.env.EXPO_NO_DOTENV = '1';
}

const envWith = (extra) => ({ ...process.env, ...quiet, ...extra });

/** Runs a command, waits for it, and returns its exit status. */
export const run = (command, args, options = {}) =>
  spawnSync(command, args, { stdio: 'inherit', env: envWith(), shell, ...options }).status ?? 1;

/** Starts a command that ends with this one. What lasts is started by node: npx would end alone. */
export function start(command, args, options = {}) {
  const child = spawn(command, args, {
    stdio: 'inherit',
    env: envWith(),
    // On Windows, node would outlast its shell, and needs none.
    shell: shell && command !== 'node',
    ...options,
  });
  process.on('exit', () => child.kill());
  return child;
}

// Otherwise, an interruption would skip `exit`. One of npm doesn't reach this process at all.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));
const parent = process.ppid;
if (process.env.npm_lifecycle_event) {
  setInterval(() => process.ppid === parent || process.exit(1), 500).unref();
}

/** Runs a command without waiting for it. Resolves with its exit status and what it printed. */
export async function runBeside(command, args) {
  const child = start(command, args, { stdio: ['ignore', 'pipe', 'pipe'] });
  let output = '';
  for (const stream of [child.stdout, child.stderr])
    stream.on('data', (text) => {
      output += text;
    });
  const [status] = await once(child, 'close');
  return { status, output };
}

function must(command, args, extra) {
  const status = run(command, args, { env: envWith(extra) });
  if (status !== 0) process.exit(status);
}

/** Whether all packages of the lock file are installed in the right version. */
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

/** A stamp is a file beside generated files that holds the hash of their sources. */
const isMadeOf = (hash, stamp) => existsSync(stamp) && readFileSync(stamp, 'utf8') === hash;

/** The sources of the bundled pictures and texts, and these themselves. */
const assets = [
  'scripts/assets.ts',
  'server/cdn/pictures',
  'server/cdn/img/brand.svg',
  'server/cdn/lang',
  'server/cdn/texts.ts',
  'package-lock.json',
  'assets',
  'public/pdf',
];

/** Installs missing packages, and makes the pictures and texts that are bundled with the app. */
export function prepare() {
  if (!isInstalled()) must('npm', ['ci']);
  const stamp = 'assets/.drawn';
  if (isMadeOf(hashOf(assets), stamp)) return;
  must('npx', ['tsx', 'scripts/assets.ts']);
  writeFileSync(stamp, hashOf(assets));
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

const settingFiles = ['.env', '.env.local', '.env.production', '.env.production.local'];

/** Builds the app for the browser into dist/, unless the build there is up to date. */
export function build() {
  const stamp = 'dist/.sources';
  const hash = hashOf(process.env.EXPO_NO_DOTENV ? sources : [...sources, ...settingFiles]);
  if (isMadeOf(hash, stamp)) return;
  console.log('Building the app …');
  must('npx', ['expo', 'export', '--platform', 'web', '--output-dir', 'dist'], { CI: '1' });
  mkdirSync('dist', { recursive: true });
  writeFileSync(stamp, hash);
}

export const startServer = (options) =>
  start('node', ['--import', 'tsx', 'server/main.ts'], options);

/** Serves the built app on a free port until this command ends. Returns the address. */
export async function serveBuilt(extra) {
  const server = startServer({
    env: envWith({ PORT: '0', ...extra }),
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const lines = createInterface(server.stdout)[Symbol.asyncIterator]();
  return (await lines.next()).value;
}

/** The first has no windows and menus of its own, which take as much time as the app. */
const browsers = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
/** Macs and Windows have them in no folder of PATH. */
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:/Program Files/Google/Chrome/Application/chrome.exe',
];

/** The system's Chromium or Chrome, or the one that CHROME names. */
export function findBrowser() {
  if (process.env.CHROME) return process.env.CHROME;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const onPath = browsers.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [...onPath, ...elsewhere].find((path) => existsSync(path));
}
