import { fileURLToPath } from 'node:url';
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
  build: { outDir: 'dist/browser', assetsInlineLimit: 0, chunkSizeWarningLimit: 1500 },
  server: { port: Number(process.env.PORT) || 8080, strictPort: true, host: true },
}));

/** The platform's services, played beside the page. */
function simulator() {
  return {
    name: 'simulator',
    apply: 'serve',
    async configureServer(server) {
      const { register } = await import('tsx/esm/api');
      const unregister = register();
      const { createSimulator } = await import(
        fileURLToPath(new URL('simulator/app.ts', import.meta.url))
      );
      const { simulatorMiddleware } = await import(
        fileURLToPath(new URL('simulator/serve.ts', import.meta.url))
      );
      await unregister();
      server.middlewares.use(simulatorMiddleware(createSimulator()));
    },
  };
}
