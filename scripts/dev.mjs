import { prepare, start } from './project.mjs';

prepare();
const port = process.env.PORT || '3000';
// Phones on the same network reach both, the app's code and its server.
const env = { ...process.env, PORT: port, HOST: '0.0.0.0', EXPO_PUBLIC_SERVER_PORT: port };
const watched = ['--include', 'server/**/*.ts'];
const server = start('npx', ['tsx', 'watch', ...watched, 'server/main.ts'], { env });
const expo = start('npx', ['expo', 'start', '--lan'], { env });
expo.on('exit', (status) => {
  server.kill();
  process.exit(status ?? 0);
});
