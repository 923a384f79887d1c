import { bytesOfBase64 } from '../util/bytes';

interface LocalDocument {
  base64: string;
  fileName: string;
  mime: string;
}

/** A browser keeps documents among its downloads, from where the merchant opens them. */
export async function openDocument({ base64, fileName, mime }: LocalDocument): Promise<void> {
  const file = new Blob([bytesOfBase64(base64) as BlobPart], { type: mime });
  const address = URL.createObjectURL(file);
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.click();
  // The browser reads the address after the click has returned.
  setTimeout(() => URL.revokeObjectURL(address), 10_000);
}

/** A browser needs no viewer: its page view shows a PDF by itself. */
export async function openPdf(_base64: string, _title: string): Promise<void> {
  throw new Error('Show it in a page');
}
