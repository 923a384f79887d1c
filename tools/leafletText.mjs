/**
 * Writes the libraries of the map as texts into src/assets/generated. The map page carries them, so that no
 * map fails because a library server is away.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);
const target = new URL('../src/assets/generated/leaflet.ts', import.meta.url);

const texts = {
  LEAFLET_SCRIPT: 'leaflet/dist/leaflet.js',
  LEAFLET_STYLE: 'leaflet/dist/leaflet.css',
  COORDINATES_SCRIPT: 'gcoord/global',
};
const source = Object.entries(texts)
  .map(([name, file]) => {
    const text = readFileSync(require.resolve(file), 'utf8');
    // The map of the library's own source is of no use without the files beside it.
    const plain = text.replace(/\n?\/\/# sourceMappingURL=.*\s*$/, '');
    return `export const ${name}: string = ${JSON.stringify(plain)};\n`;
  })
  .join('\n');

if (!existsSync(target) || readFileSync(target, 'utf8') !== source) writeFileSync(target, source);
