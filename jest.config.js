module.exports = {
  preset: 'react-native',
  watchman: false,
  // The first test of a file pays for compiling what it draws, on a machine that may be busy.
  testTimeout: 30_000,
  roots: ['<rootDir>/src', '<rootDir>/simulator', '<rootDir>/test', '<rootDir>/tools'],
  // A test that needs another one before it fails now and then, and the seed says how to see it again.
  randomize: true,
  setupFiles: ['<rootDir>/test/noon.ts', '<rootDir>/test/setup.ts'],
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community|-async-storage|-camera-roll)?|@noble|hono|@hono|zustand|idb)/|react-native-)',
  ],
};
