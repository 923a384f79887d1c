import { fileURLToPath } from 'node:url';
import { defineConfig, mergeConfig } from 'vite';
import app from '../../vite.config.mjs';

const here = (file) => fileURLToPath(new URL(file, import.meta.url));

/** What only the bench opens, built just as the app is. `page.html` runs any of it. */
export default defineConfig((env) =>
  mergeConfig(app(env), {
    root: here('.'),
    base: './',
    build: {
      outDir: here('../../dist/bench'),
      emptyOutDir: true,
      rolldownOptions: {
        input: ['cardList.tsx', 'empty.tsx', 'longList.tsx', 'measure.ts', 'plainList.tsx'].map(
          here,
        ),
        output: { entryFileNames: '[name].js' },
      },
    },
  }),
);
