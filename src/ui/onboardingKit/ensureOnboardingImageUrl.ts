import { isRemoteHttpUrl } from '../../util/text';
import { showRefusal } from '../dialogs';
import { uploadPhoto } from '../photos/photo';

/**
 * The address under which a form can save a picture: a local one is uploaded first. Without an
 * address the user has been told why.
 */
export async function ensureOnboardingImageUrl(uri: string): Promise<string | undefined> {
  const picture = uri.trim();
  if (!picture) return undefined;
  if (isRemoteHttpUrl(picture)) return picture;

  const sent = await uploadPhoto(picture);
  if (sent.success) return sent.data.url;
  showRefusal('图片上传失败，请检查网络后重试', sent.message);
  return undefined;
}

/** All of the pictures, uploaded one after another, or nothing from the first failure on. */
export async function ensureOnboardingImageUrls(
  uris: readonly string[],
): Promise<string[] | undefined> {
  const urls: string[] = [];
  for (const uri of uris) {
    const url = await ensureOnboardingImageUrl(uri);
    if (!url) return undefined;
    urls.push(url);
  }
  return urls;
}
