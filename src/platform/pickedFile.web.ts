/**
 * A browser gives a picked file no address. Screens expect one, and only send pictures on whose
 * address looks like the phone's, so each file gets one here and is found again by it.
 */
const pickedFiles = new Map<string, Blob>();
let picked = 0;

export function registerPickedFile(file: Blob & { readonly name: string }): string {
  picked += 1;
  const uri = `file:///picked/${picked}/${encodeURIComponent(file.name)}`;
  pickedFiles.set(uri, file);
  return uri;
}

/** The file behind an address as FormData takes it, under the given name and type. */
export function filePart(uri: string, name: string, type: string): Blob {
  const file = pickedFiles.get(uri);
  if (!file) throw new Error('图片已失效，请重新选择');
  return new File([file], name, { type });
}

export async function sizeOfFile(uri: string): Promise<number> {
  return pickedFiles.get(uri)?.size ?? 0;
}

/** A browser makes no copies: what was picked stays where it is. */
export function movedTo(_uri: string): string | undefined {
  return undefined;
}

export async function letGo(
  _uri: string,
  _url: string,
  _kind: 'picture' | 'video',
): Promise<void> {}

export async function removePickedFiles(): Promise<void> {
  pickedFiles.clear();
}
