/**
 * The phone's bundle: made by Metro, compiled by Hermes. `npm run phone` takes the development
 * settings, `npm run release` those of the shops. Prints the size of both files.
 */
import { mkdirSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { run } from './install.mjs';
import { settingsFile } from './settings.mjs';

const FOLDERS = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };
const compiler = dirname(createRequire(import.meta.url).resolve('hermes-compiler/package.json'));
const hermesc = join(compiler, 'hermesc', FOLDERS[process.platform], 'hermesc');

const [settings] = process.argv.slice(2);
if (settings) process.env.SETTINGS = settings;
try {
  settingsFile();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

mkdirSync('dist/phone', { recursive: true });
run('npx', [
  ...['react-native', 'bundle', '--platform', 'android', '--dev', 'false'],
  ...['--entry-file', 'index.js', '--bundle-output', 'dist/phone/index.js'],
  ...['--assets-dest', 'dist/phone/assets'],
]);
run(hermesc, ['-emit-binary', '-O', '-w', '-out', 'dist/phone/index.hbc', 'dist/phone/index.js']);
for (const file of ['index.js', 'index.hbc']) {
  console.log(`dist/phone/${file}: ${Math.round(statSync(`dist/phone/${file}`).size / 1024)} KB`);
}
