import { once } from 'node:events';
import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startChecks } from './checks.mjs';
import { firstDownload, firstDownloadLimit } from './firstDownload.mjs';
import { build, findBrowser, forgetSettings, prepare, serveBuilt, start } from './project.mjs';

forgetSettings();
prepare();

// Node's default collects the garbage of the many short-lived objects of tests far too often.
process.env.NODE_OPTIONS = `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=64`;

// These run beside the build.
const endChecks = startChecks();
const chrome = findBrowser();
if (chrome) build();
let { passed, failures } = await endChecks();
let failed = 0;

const addresses = [];
if (chrome) {
  const size = firstDownload();
  console.log(`\nFirst download\n${size.toFixed(1)} KB, at most ${firstDownloadLimit}`);
  if (size <= firstDownloadLimit) passed += 1;
  else failures.push('First download');
  addresses.push(await serveBuilt(), await serveBuilt({ SPARSE: '1' }));
}
const projects = chrome ? ['app', 'journeys', 'sparse'] : ['app'];
console.log(chrome ? '\nTests and journeys' : '\nTests');

const results = join(mkdtempSync(join(tmpdir(), 'marnivex-')), 'results.json');
// What passing tests log would hide the failures.
const options = ['--silent', '--selectProjects', ...projects, '--json', '--outputFile', results];
const tests = start('node', ['node_modules/jest/bin/jest.js', ...options], {
  stdio: ['ignore', 'ignore', 'inherit'],
  env: {
    ...process.env,
    CHROME: chrome ?? '',
    APP_ADDRESS: addresses[0] ?? '',
    SPARSE_ADDRESS: addresses[1] ?? '',
  },
});
const [status] = await once(tests, 'exit');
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
  console.log(
    'On Debian or Ubuntu: apt-get install chromium-headless-shell. Elsewhere: set CHROME to its path.',
  );
  if (process.env.CI) failed += 1;
}

// The checks are far above, and the tests' own summary doesn't name them.
if (failures.length) console.log(`\nFailed checks: ${failures.join(', ')}`);
failed += failures.length;
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
