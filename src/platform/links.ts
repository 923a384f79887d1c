import { Linking, Share } from 'react-native';

/** Hands an address to the system: browser, dialer, mail, player. Rejects when nothing takes it. */
export async function openAddress(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** Opens the app's own page in the system settings. */
export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}

/** What goes with a link that is shared. */
interface SharedLink {
  url: string;
  title: string;
  text: string;
}

/** Offers a link to the phone's other apps. They are given nothing but the text, so it stands in there. */
export async function shareLink({ url, title, text }: SharedLink): Promise<void> {
  const message = text.includes(url) ? text : `${text}\n${url}`;
  await Share.share({ title, message }, { dialogTitle: title });
}
