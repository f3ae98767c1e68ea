import { runBeside } from './project.mjs';

/** Only what has changed since the last time is checked again, which takes a fifth of the time. */
const types = (name, ...options) => [
  ...['tsc', '--noEmit', '--incremental'],
  ...['--tsBuildInfoFile', `node_modules/.cache/${name}.tsbuildinfo`, ...options],
];

const checks = {
  Types: types('types'),
  'Types that phones know': types('phoneTypes', '--project', 'src'),
  'Format and lint': ['biome', 'check', '.'],
};

/** Starts all checks at once. The returned function prints what they say, and returns the names of those that failed. */
export function startChecks() {
  const started = Object.entries(checks).map(([name, command]) => ({
    name,
    ended: runBeside('npx', command),
  }));
  return async () => {
    const failures = [];
    for (const { name, ended } of started) {
      const { status, output } = await ended;
      console.log(`\n${name}\n${output.trim()}`);
      if (status !== 0) failures.push(name);
    }
    return { passed: started.length - failures.length, failures };
  };
}
