import { fileURLToPath } from 'node:url';
import { defineConfig, mergeConfig } from 'vite';
import app from '../../vite.config.mjs';

const here = (file) => fileURLToPath(new URL(file, import.meta.url));

/** The pages that only the bench opens, built just as the app is. */
export default defineConfig((env) =>
  mergeConfig(app(env), {
    root: here('.'),
    base: './',
    build: {
      outDir: here('../../dist/bench'),
      emptyOutDir: true,
      rolldownOptions: {
        input: [
          'cardList.html',
          'empty.html',
          'longList.html',
          'measure.html',
          'plainList.html',
        ].map(here),
      },
    },
  }),
);
