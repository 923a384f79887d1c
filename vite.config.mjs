import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { settingsFile } from './tools/settings.mjs';

const extensions = [
  '.web.tsx',
  '.web.ts',
  '.web.js',
  '.tsx',
  '.ts',
  '.mjs',
  '.js',
  '.jsx',
  '.json',
];

export default defineConfig(({ command }) => ({
  plugins: [
    react({ babel: { plugins: ['babel-plugin-react-compiler'] } }),
    simulator(),
    reloadForModels(),
  ],
  resolve: {
    extensions,
    mainFields: ['browser', 'module', 'main'],
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: '#settings', replacement: settingsFile() },
    ],
  },
  define: {
    global: 'globalThis',
    __DEV__: JSON.stringify(command === 'serve'),
    'process.env.NODE_ENV': JSON.stringify(command === 'serve' ? 'development' : 'production'),
  },
  build: {
    outDir: 'dist/browser',
    assetsInlineLimit: 0,
    chunkSizeWarningLimit: 1500,
    // The compiler takes its time, which is no news.
    rolldownOptions: { checks: { pluginTimings: false } },
  },
  optimizeDeps: { rolldownOptions: { resolve: { extensions } } },
  // The simulator answers cross-origin calls itself.
  server: {
    port: Number(process.env.PORT) || 8080,
    strictPort: true,
    host: '127.0.0.1',
    cors: false,
  },
}));

/** The platform's services, played beside the page. What is changed in them counts at the next call. */
function simulator() {
  return {
    name: 'simulator',
    apply: 'serve',
    configureServer(server) {
      let playing = {};
      server.middlewares.use(async (request, response, next) => {
        try {
          const { createSimulator } = await server.ssrLoadModule('/simulator/app.ts');
          const { simulatorMiddleware } = await server.ssrLoadModule('/simulator/serve.ts');
          if (playing.createSimulator !== createSimulator) {
            playing = { createSimulator, answer: simulatorMiddleware(createSimulator()) };
          }
          playing.answer(request, response, next);
        } catch (fault) {
          next(fault);
        }
      });
    },
  };
}

/** An open page keeps its model when only the model's code is replaced: so the page starts anew. */
function reloadForModels() {
  return {
    name: 'reload-for-models',
    apply: 'serve',
    hotUpdate({ file, server }) {
      if (this.environment.name !== 'client' || !/\/src\/.*\.ts$/.test(file)) return undefined;
      server.ws.send({ type: 'full-reload' });
      return [];
    },
  };
}
