import type { DocumentFields, DocumentKind } from '../../api/documents/documentFields';
import { identifyCertificateByUrl } from '../../api/documents/recognition';
import { showRefusal } from '../../ui/dialogs';
import { createPhoto, type Photo, type PhotoOptions } from '../../ui/photos/photo';

export interface Document extends Photo {
  /** Reads the photo, as often as the merchant asks. */
  read: () => Promise<void>;
}

interface DocumentOptions extends PhotoOptions {
  kind: DocumentKind;
  /** What the form says of the document now. Whatever is typed while the photo is read stays. */
  fields: () => Partial<DocumentFields>;
  /** Takes over what was read. */
  onRead: (fields: Partial<DocumentFields>) => void;
  /** What the merchant hears when nothing could be read, and the service does not say why. */
  unread?: string;
}

/**
 * A document that the merchant photographs: the photo is uploaded and read, and what it says goes into
 * the form, where it can be corrected.
 */
export function createDocument({
  kind,
  fields,
  onRead,
  unread = '识别失败，请手动填写',
  ...options
}: DocumentOptions): Document {
  const photo = createPhoto(options);
  const { getState, setState } = photo.store;

  return { ...photo, add, read };

  async function add(uri: string): Promise<void> {
    photo.show(uri);
    await read();
  }

  async function read(): Promise<void> {
    const url = await photo.send();
    if (!url || getState().work) return;
    const counts = photo.watch();
    const before = fields();
    setState({ work: 'reading' });
    const answer = await identifyCertificateByUrl(url, kind);
    if (!counts()) return;
    setState({ work: undefined, outcome: answer.success ? 'read' : 'notRead' });
    if (!answer.success) {
      showRefusal(unread, answer.message);
      return;
    }
    const now = fields();
    const names = Object.keys(answer.data) as (keyof DocumentFields)[];
    const untouched = names.filter((name) => now[name] === before[name]);
    onRead(Object.fromEntries(untouched.map((name) => [name, answer.data[name]])));
  }
}
