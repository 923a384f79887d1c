/** Runs the flows in Chromium on the built site; parameters go on to the test runner. */
import { existsSync } from 'node:fs';
import { findChromium } from './chromium.mjs';
import { run } from './install.mjs';

process.env.CHROMIUM = await findChromium();
if (!existsSync('dist/browser/index.html')) run('npx', ['vite', 'build', '--logLevel', 'warn']);
run('npx', ['playwright', 'test', ...process.argv.slice(2)]);
