import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const folder = new URL('../settings/', import.meta.url);

/**
 * The settings file of this build, named by SETTINGS ("development" unless told otherwise). Any
 * other than the development one must give a value to everything that the development one has.
 */
export function settingsFile(name = process.env.SETTINGS || 'development') {
  const file = fileURLToPath(new URL(`${name}.json`, folder));
  if (name === 'development') return file;
  const model = read(fileURLToPath(new URL('development.json', folder)));
  const problems = existsSync(file) ? findProblems(model, read(file)) : ['the file itself'];
  if (problems.length > 0) {
    throw new Error(
      `settings/${name}.json is not ready for a build. Missing:\n  ${problems.join('\n  ')}`,
    );
  }
  return file;
}

/** The paths of the values that are missing, blank, or still meant for development. */
function findProblems(model, settings, path = '') {
  if (typeof model === 'object') {
    return Object.keys(model).flatMap((key) =>
      findProblems(model[key], settings?.[key], path ? `${path}.${key}` : key),
    );
  }
  if (typeof settings !== 'string' || settings.trim() === '') return [path];
  if (settings.includes('{simulator}')) return [`${path} (still the simulator)`];
  if (path.startsWith('hosts.release.') && !settings.startsWith('https://')) {
    return [`${path} (must begin with https://)`];
  }
  return [];
}

function read(file) {
  return JSON.parse(readFileSync(file, 'utf8'));
}
