import react from '@vitejs/plugin-react';
import { require as load } from 'tsx/cjs/api';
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
  plugins: [react({ babel: { plugins: ['babel-plugin-react-compiler'] } }), simulator()],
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
  server: { port: Number(process.env.PORT) || 8080, strictPort: true, host: true, cors: false },
}));

/** The platform's services, played beside the page. */
function simulator() {
  return {
    name: 'simulator',
    apply: 'serve',
    configureServer(server) {
      const { createSimulator } = load('./simulator/app.ts', import.meta.url);
      const { simulatorMiddleware } = load('./simulator/serve.ts', import.meta.url);
      server.middlewares.use(simulatorMiddleware(createSimulator()));
    },
  };
}
