/**
 * Sees to it that imports under `src` only run downward, and that requests are sent by the operations in
 * `src/api`. Tests may take from any room.
 */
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
  'records',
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
/** What only `src/net` itself and `src/api` take. */
const SENDING = ['requests', 'sender'].map((name) => join('src', 'net', name));
const IMPORT = /\b(?:from|import|import\(|require\()\s*['"](\.[^'"]+)['"]/g;

const faults = readdirSync('src', { recursive: true })
  .map((file) => join('src', file))
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
  .flatMap(faultsOf);
for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exit(1);

function faultsOf(file) {
  const room = roomOf(file);
  const height = ROOMS.indexOf(room);
  if (height < 0) return [`${file}: tools/rooms.mjs does not name the room "${room}"`];
  const lines = readFileSync(file, 'utf8').split('\n');
  return lines.flatMap((line, index) =>
    [...line.matchAll(IMPORT)].flatMap(([, target]) => {
      const path = join(dirname(file), target);
      const place = `${file}:${index + 1}`;
      if (ROOMS.indexOf(roomOf(path)) > height) return [`${place} imports upward: ${target}`];
      const sends = SENDING.includes(path) && !['net', 'api'].includes(room);
      return sends ? [`${place} sends a request itself: ${target}`] : [];
    }),
  );
}

/** `src/orders/orderTab.ts` lies in "orders", `src/settings.ts` is a room of its own. */
function roomOf(path) {
  return path.split(sep)[1]?.replace(/\.\w+$/, '');
}
