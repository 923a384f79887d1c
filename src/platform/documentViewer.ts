import { AppState } from 'react-native';
import BlobUtil from 'react-native-blob-util';

interface LocalDocument {
  base64: string;
  fileName: string;
  mime: string;
}

/**
 * Hands a document to the phone's own viewer for its type, over a copy among the temporary files.
 * Rejects when the copy cannot be written or no viewer takes it.
 */
export async function openDocument(document: LocalDocument): Promise<void> {
  const path = copyOf(document.fileName);
  await BlobUtil.fs.writeFile(path, document.base64, 'base64');
  await BlobUtil.android.actionViewIntent(path, document.mime);
}

/**
 * The app's own page view shows no PDF, the phone's viewer does. These documents name people: the
 * copy is gone once the merchant is back.
 */
export async function openPdf(base64: string, title: string): Promise<void> {
  const fileName = `${title}.pdf`;
  const remove = () => BlobUtil.fs.unlink(copyOf(fileName)).catch(() => {});
  try {
    await openDocument({ base64, fileName, mime: 'application/pdf' });
  } catch (error) {
    await remove();
    throw error;
  }
  const returns = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    returns.remove();
    void remove();
  });
}

function copyOf(fileName: string): string {
  return `${BlobUtil.fs.dirs.CacheDir}/${fileName.replace(/[\\/]/g, '_')}`;
}
