const PhoneEnvironment = require('react-native/jest/react-native-env');

// A worker that is done would first give all its memory back, so slowly that jest takes it for stuck.
if (process.send) process.once('beforeExit', () => process.exit());

module.exports = PhoneEnvironment;
