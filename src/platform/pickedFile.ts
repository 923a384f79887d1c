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
