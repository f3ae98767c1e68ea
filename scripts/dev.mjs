import { prepare, run, start } from './project.mjs';

/** Without a platform, Expo Go opens the app; with one, the app is built and installed. */
const [platform, ...options] = process.argv.slice(2);

prepare();
// What the build asks for may have changed since the last one.
const native = ['expo', 'prebuild', '--no-clean', '--platform', platform];
if (platform && run('npx', native) !== 0) process.exit(1);

const port = process.env.PORT || '3000';
// Phones on the same network reach both, the app's code and its server.
const env = { ...process.env, PORT: port, HOST: '0.0.0.0', EXPO_PUBLIC_SERVER_PORT: port };
// A restart forgets who is logged in: an edit of the app is no reason for one.
const watched = [
  '--include',
  'server/**/*.ts',
  '--include',
  'server/**/*.json',
  '--exclude',
  'src/**/*',
];
// Without npx, which would end alone and leave the server running.
const tsx = 'node_modules/tsx/dist/cli.mjs';
const server = start('node', [tsx, 'watch', ...watched, 'server/main.ts'], { env });
const command = platform ? [`run:${platform}`, ...options] : ['start', '--lan'];
const expo = start('npx', ['expo', ...command], { env });
expo.on('exit', (status) => {
  server.kill();
  process.exit(status ?? 0);
});
