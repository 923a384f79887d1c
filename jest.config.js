module.exports = {
  preset: 'react-native',
  testEnvironment: '<rootDir>/test/environment.js',
  watchman: false,
  clearMocks: true,
  // The first test of a file pays for compiling what it draws, on a machine that may be busy.
  testTimeout: 60_000,
  roots: ['<rootDir>/src', '<rootDir>/simulator', '<rootDir>/test', '<rootDir>/tools'],
  setupFiles: ['<rootDir>/test/noon.ts', '<rootDir>/test/setup.ts'],
  setupFilesAfterEnv: ['<rootDir>/test/patience.ts'],
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community|-async-storage|-camera-roll)?|@noble|hono|@hono|zustand|idb)/|react-native-)',
  ],
};
