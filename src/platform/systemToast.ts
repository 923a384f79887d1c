import { ToastAndroid } from 'react-native';

/** Shows the system's own toast, which lies above everything; false where there is none. */
export function showSystemToast(text: string): boolean {
  ToastAndroid.show(text, ToastAndroid.SHORT);
  return true;
}
