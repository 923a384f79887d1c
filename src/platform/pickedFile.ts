import { Image } from 'react-native';
import BlobUtil from 'react-native-blob-util';

/**
 * What the system's FormData takes for a picked or recorded file: on the phone its address, from
 * which the network layer reads the bytes itself.
 */
export function filePart(uri: string, name: string, type: string): Blob {
  return { uri, name, type } as unknown as Blob;
}

/** In bytes; 0 where the phone doesn't say. */
export async function sizeOfFile(uri: string): Promise<number> {
  try {
    return Number((await BlobUtil.fs.stat(uri.replace(/^file:\/\//, ''))).size) || 0;
  } catch {
    return 0;
  }
}

/** Only the browser hands out files: here a picked file has an address of its own. */
export function registerPickedFile(_file: Blob & { readonly name: string }): string {
  throw new Error('On the phone a picked file already has its address');
}

/** How the picker names the copies that it leaves in the app's cache. */
const COPY = /^rn_image_picker_lib_temp_/;

/** Where the files stand on the web whose copies are gone, by the address of the copy. */
const moved = new Map<string, string>();

/** The web address of a file that was let go. */
export function movedTo(uri: string): string | undefined {
  return moved.get(uri);
}

/**
 * What was picked has been uploaded and stands at `url`: its copy leaves the cache, since it may show an
 * identity card. Pages show a picture from the web from then on. It is loaded before the copy goes, so
 * that it doesn't vanish from the page; where that fails, `removePickedFiles` takes it later.
 */
export async function letGo(uri: string, url: string, kind: 'picture' | 'video'): Promise<void> {
  const name = uri.slice(uri.lastIndexOf('/') + 1);
  if (!COPY.test(name)) return;
  try {
    if (kind === 'picture') await Image.prefetch(url);
    moved.set(uri, url);
    await BlobUtil.fs.unlink(`${BlobUtil.fs.dirs.CacheDir}/${name}`);
  } catch {
    // `removePickedFiles` takes it later.
  }
}

/** The copies of what was picked but never uploaded: nobody needs them after a logout or a new start. */
export async function removePickedFiles(): Promise<void> {
  const folder = BlobUtil.fs.dirs.CacheDir;
  const copies = (await BlobUtil.fs.ls(folder)).filter((name) => COPY.test(name));
  await Promise.all(copies.map((name) => BlobUtil.fs.unlink(`${folder}/${name}`)));
}
