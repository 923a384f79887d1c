/*
 * Runs the settings check in a child Node process against a throwaway release file, which goes
 * from absent to faulty to complete, and looks for the expected words in what the child prints.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';

const MODEL = readFileSync('settings/development.json', 'utf8').replaceAll(
  '{simulator}',
  'https://merchant.example.com',
);
const NAME = 'release-under-test';
const FILE = `settings/${NAME}.json`;

afterEach(() => rmSync(FILE, { force: true }));

/**
 * Prints the error message instead of failing, so the child exits normally and execFileSync
 * returns the text in both cases.
 */
function chooseSettings(): string {
  const script = `import('./tools/settings.mjs').then((tool) => tool.settingsFile())
    .then(() => console.log('ready'), (error) => console.log(error.message))`;
  const env = { ...process.env, SETTINGS: NAME };
  return execFileSync(process.execPath, ['-e', script], { env, encoding: 'utf8' });
}

test('a release build stops and names the settings that it lacks', () => {
  expect(chooseSettings()).toContain('the file itself');

  const settings = JSON.parse(MODEL);
  settings.keys.requestSigning = ' ';
  // The check walks the development file's keys, so a missing branch is reported value by value,
  // as hosts.stage.transport.
  delete settings.hosts.stage;
  settings.pageHost = '{simulator}/h5';
  settings.hosts.release.order_oc = 'http://orders.example.com';
  writeFileSync(FILE, JSON.stringify(settings));
  const told = chooseSettings();
  for (const problem of [
    'keys.requestSigning',
    'hosts.stage.transport',
    'pageHost (still the simulator)',
    'hosts.release.order_oc (must begin with https://)',
  ]) {
    expect(told).toContain(problem);
  }

  writeFileSync(FILE, MODEL);
  expect(chooseSettings()).toContain('ready');
});
