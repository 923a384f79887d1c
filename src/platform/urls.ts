/** Addresses read by the rules of the web, which the phone's own `URL` does not know. */
export { URL } from 'react-native-url-polyfill';
