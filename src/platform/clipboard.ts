import Clipboard from '@react-native-clipboard/clipboard';

/** Lets the user paste the text elsewhere; false when the clipboard refuses it. */
export async function copyStringSafe(text: string): Promise<boolean> {
  try {
    Clipboard.setString(text);
    return true;
  } catch {
    return false;
  }
}
