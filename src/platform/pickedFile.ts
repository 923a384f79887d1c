import BlobUtil from 'react-native-blob-util';

/**
 * What the system's FormData takes for a picked or recorded file: on the phone its address, from
 * which the network layer reads the bytes itself.
 */
export function filePart(uri: string, name: string, type: string): Blob {
  return { uri, name, type } as unknown as Blob;
}

/** Only the browser hands out files: here a picked file has an address of its own. */
export function registerPickedFile(_file: Blob & { readonly name: string }): string {
  throw new Error('On the phone a picked file already has its address');
}

/** How the picker names the copies that it leaves in the app's cache. */
const COPY = /^rn_image_picker_lib_temp_/;

/** Identity cards and licences were photographed with this phone: nobody finds them after the logout. */
export async function removePickedFiles(): Promise<void> {
  const folder = BlobUtil.fs.dirs.CacheDir;
  const copies = (await BlobUtil.fs.ls(folder)).filter((name) => COPY.test(name));
  await Promise.all(copies.map((name) => BlobUtil.fs.unlink(`${folder}/${name}`)));
}
