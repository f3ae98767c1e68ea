import { startChecks } from './checks.mjs';
import { prepare } from './project.mjs';

prepare();
const { failures } = await startChecks()();
console.log(failures.length ? `\nFailed: ${failures.join(', ')}` : '\nAll passed');
process.exit(failures.length ? 1 : 0);
