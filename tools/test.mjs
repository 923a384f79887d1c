/**
 * `npm test`: every check of the project, side by side. The flows begin once the site is built and the unit tests
 * leave the cores to them.
 */
import { spawn } from 'node:child_process';
import { install } from './install.mjs';

const BEFORE_FLOWS = [
  ['browser build', 'npx vite build --logLevel warn'],
  ['unit tests', 'npx jest --silent --randomize --reporters=summary'],
];
const FLOWS = ['flows in Chromium', 'node tools/flows.mjs'];
const BESIDE = [
  ['phone types', 'npx tsc -p tsconfig.json'],
  ['browser types', 'npx tsc -p tsconfig.web.json'],
  ['lint, format and import cycles', 'npx biome check --error-on-warnings .'],
  ['imports only run downward', 'node tools/rooms.mjs'],
  [
    'phone bundle, its first run, and its pages on a small screen',
    'node tools/phoneBundle.mjs && node tools/phoneRun.mjs && node tools/phoneWalk.mjs',
  ],
];

await install();
const beside = BESIDE.map(check);
const results = await Promise.all(BEFORE_FLOWS.map(check));
results.push(await check(FLOWS), ...(await Promise.all(beside)));

const failed = results.filter(({ isGood }) => !isGood);
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`);
for (const { name, command } of failed) console.log(`  ${name}: repeat it with ${command}`);
process.exit(failed.length === 0 ? 0 : 1);

/** Runs one check and prints what it said in one piece when it ends. */
function check([name, command]) {
  const started = Date.now();
  const child = spawn(command, { shell: true, env: { ...process.env, FORCE_COLOR: '0' } });
  let output = '';
  child.stdout.on('data', (text) => (output += text));
  child.stderr.on('data', (text) => (output += text));
  return new Promise((resolve) => {
    child.on('close', (status) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(1);
      console.log(
        `\n=== ${name}: ${status === 0 ? 'good' : 'FAILED'} (${seconds} s)\n${output.trim()}`,
      );
      resolve({ name, command, isGood: status === 0 });
    });
  });
}
