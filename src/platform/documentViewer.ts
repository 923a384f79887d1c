import BlobUtil from 'react-native-blob-util';

export interface LocalDocument {
  base64: string;
  fileName: string;
  mime: string;
}

/**
 * Hands a document to the phone's own viewer for its type, over a copy among the temporary files.
 * Rejects when the copy cannot be written or no viewer takes it.
 */
export async function openDocument({ base64, fileName, mime }: LocalDocument): Promise<void> {
  const path = `${BlobUtil.fs.dirs.CacheDir}/${fileName.replace(/[\\/]/g, '_')}`;
  await BlobUtil.fs.writeFile(path, base64, 'base64');
  await BlobUtil.android.actionViewIntent(path, mime);
}

/** The app's own page view shows no PDF, the phone's viewer does. */
export function openPdf(base64: string, title: string): Promise<void> {
  return openDocument({ base64, fileName: `${title}.pdf`, mime: 'application/pdf' });
}
