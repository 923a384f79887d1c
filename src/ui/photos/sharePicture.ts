import { shareImageFile } from '../../platform/album';
import { fetchPicture } from './fetchPicture';

/**
 * Hands a picture of the web to the app that the merchant chooses, as a file. It rejects for a reason
 * that one can read. The file stays: that app may still have to read it.
 */
export async function shareRemoteImageAsFile(url: string, title: string): Promise<void> {
  const { path, mimeType } = await fetchPicture(url);
  await shareImageFile(path, mimeType, title);
}
