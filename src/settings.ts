import chosen from '#settings';

/**
 * Everything that differs between deployments. `settings/development.json` is the model: the
 * build takes the file that it names, and a release build refuses one in which a value is missing.
 */
export type Settings = typeof chosen;

/** Development settings point at the simulator: beside the page in a browser, at the other end of the cable for a phone. */
const page = (globalThis as { location?: { origin: string } }).location;
const simulatorOrigin = page?.origin ?? 'http://localhost:8080';

export const settings: Settings = JSON.parse(
  JSON.stringify(chosen).replaceAll('{simulator}', simulatorOrigin),
);
