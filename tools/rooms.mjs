/** Sees to it that imports under `src` only run downward. Tests may take from any room. */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';

/** From the ground up: a room takes only from itself and from those before it. */
const ROOMS = [
  'settings',
  'assets',
  'util',
  'platform',
  'session',
  'net',
  'api',
  'ui',
  'shop',
  'messaging',
  'login',
  'orders',
  'goods',
  'promotions',
  'settlement',
  'onboarding',
  'operation',
  'mine',
  'app',
];
const IMPORT = /\b(?:from|import|import\(|require\()\s*['"](\.[^'"]+)['"]/g;

const faults = readdirSync('src', { recursive: true })
  .map((file) => join('src', file))
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
  .flatMap(faultsOf);
for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exit(1);

function faultsOf(file) {
  const height = ROOMS.indexOf(roomOf(file));
  if (height < 0) return [`${file}: tools/rooms.mjs does not name the room "${roomOf(file)}"`];
  const lines = readFileSync(file, 'utf8').split('\n');
  return lines.flatMap((line, index) =>
    [...line.matchAll(IMPORT)]
      .filter(([, target]) => ROOMS.indexOf(roomOf(join(dirname(file), target))) > height)
      .map(([, target]) => `${file}:${index + 1} imports upward: ${target}`),
  );
}

/** `src/orders/orderTab.ts` lies in "orders", `src/settings.ts` is a room of its own. */
function roomOf(path) {
  return path.split(sep)[1]?.replace(/\.\w+$/, '');
}
