jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest'),
);
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@react-native-clipboard/clipboard', () =>
  require('@react-native-clipboard/clipboard/jest/clipboard-mock.js'),
);

// Tests look for toasts where the app draws them itself.
jest.mock('../src/platform/systemToast', () => ({ showSystemToast: () => false }));
// Tests look for a sentence as it was written: on a phone, signs that nobody sees hold its phrases together.
jest.mock('../src/ui/BalancedText', () => jest.requireActual('../src/ui/BalancedText.web'));
// The phone stays connected.
jest.mock('@react-native-community/netinfo', () => ({
  __esModule: true,
  default: { addEventListener: () => () => {} },
}));
