module.exports = {
  preset: 'react-native',
  watchman: false,
  roots: ['<rootDir>/src', '<rootDir>/simulator', '<rootDir>/test', '<rootDir>/tools'],
  setupFiles: ['<rootDir>/test/setup.ts'],
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community|-async-storage|-clipboard|-camera-roll)?|@noble|hono|@hono|zustand|idb)/|react-native-)',
  ],
};
