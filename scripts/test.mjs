import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { firstDownload, firstDownloadLimit } from './firstDownload.mjs';
import { build, findBrowser, forgetSettings, prepare, run, serveBuilt } from './project.mjs';

forgetSettings();
prepare();

let failed = 0;
let passed = 0;
const check = (name, command, args) => {
  console.log(`\n${name}`);
  if (run(command, args) === 0) passed += 1;
  else failed += 1;
};

check('Types', 'npx', ['tsc', '--noEmit']);
check('Types that phones know', 'npx', ['tsc', '--noEmit', '--project', 'src']);
check('Format and lint', 'npx', ['biome', 'check', '.']);

const chrome = findBrowser();
const served = [];
if (chrome) {
  build();
  const size = firstDownload();
  console.log(`\nFirst download\n${size.toFixed(1)} KB, at most ${firstDownloadLimit}`);
  if (size <= firstDownloadLimit) passed += 1;
  else failed += 1;
  served.push(await serveBuilt(), await serveBuilt({ SPARSE: '1' }));
}
const projects = chrome ? ['app', 'journeys', 'sparse'] : ['app'];
console.log(chrome ? '\nTests and journeys' : '\nTests');

const results = join(mkdtempSync(join(tmpdir(), 'marnivex-')), 'results.json');
const jest = ['jest', '--selectProjects', ...projects, '--json', '--outputFile', results];
const status = run('npx', jest, {
  stdio: ['ignore', 'ignore', 'inherit'],
  env: {
    ...process.env,
    CHROME: chrome ?? '',
    APP_ADDRESS: served[0]?.address ?? '',
    SPARSE_ADDRESS: served[1]?.address ?? '',
  },
});
for (const { stop } of served) stop();
try {
  const counted = JSON.parse(readFileSync(results, 'utf8'));
  passed += counted.numPassedTests;
  failed += counted.numFailedTests + counted.numRuntimeErrorTestSuites;
} catch {
  failed += 1;
}
if (status !== 0 && failed === 0) failed += 1;

if (!chrome) {
  console.log('\nThe journeys in a browser did not run: there is no Chromium or Chrome.');
  console.log('On Debian or Ubuntu: apt-get install chromium. Elsewhere: set CHROME to its path.');
  if (process.env.CI) failed += 1;
}

console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
