jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest'),
);
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

// Tests look for toasts where the app draws them itself.
jest.mock('../src/platform/systemToast', () => ({ showSystemToast: () => false }));
