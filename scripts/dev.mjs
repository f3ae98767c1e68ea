import { prepare, run, start } from './project.mjs';

/** With a platform, the app is built and installed on a device; without one, Expo Go opens it. */
const [platform, ...options] = process.argv.slice(2);

prepare();
// The native project must match the current app.config.ts and packages.
const native = ['expo', 'prebuild', '--no-clean', '--platform', platform];
if (platform && run('npx', native) !== 0) process.exit(1);

const port = process.env.PORT || '3000';
const env = { ...process.env, PORT: port, EXPO_PUBLIC_SERVER_PORT: port };
// A restart forgets what customers have done, so only the server's own files cause one.
const watched = [
  '--include',
  'server/**/*.ts',
  '--include',
  'server/**/*.json',
  '--include',
  'server/**/*.svg',
  '--exclude',
  'server/**/*.test.ts',
  '--exclude',
  'src/**/*',
];
start('node', ['node_modules/tsx/dist/cli.mjs', 'watch', ...watched, 'server/main.ts'], { env });
const command = platform ? [`run:${platform}`, ...options] : ['start', '--lan'];
const expo = start('node', ['node_modules/expo/bin/cli', ...command], { env });
expo.on('exit', (status) => process.exit(status ?? 0));
