import type { DocumentFields, DocumentKind } from '../../api/documents/documentFields';
import { identifyCertificateByUrl } from '../../api/documents/recognition';
import { type ApiFailure, type ApiResult, failure } from '../../net/answer';
import { showRefusal } from '../../ui/dialogs';
import {
  createPhoto,
  isFromBefore,
  type Photo,
  type PhotoOptions,
  type UploadedPhoto,
} from '../../ui/photos/photo';

export interface Document extends Photo {
  /** The merchant asks for each reading: a photo that is taken, or sent with the form, is not read for that. */
  isReadWhenAsked: boolean;
  /** Reads the photo, as often as the merchant asks. */
  read: () => Promise<void>;
}

interface DocumentOptions extends PhotoOptions, Partial<Pick<Document, 'isReadWhenAsked'>> {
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
  isReadWhenAsked = false,
  unread = '识别失败，请手动填写',
  ...options
}: DocumentOptions): Document {
  const photo = createPhoto(options);
  const { getState, setState } = photo.store;
  /** What the form said before it: what differs by now was typed, and stays. */
  let before = fields();
  let isLeft = false;
  /** The photo that is read once it has got to the picture service. */
  let awaited: string | undefined;

  return { ...photo, isReadWhenAsked, add, read, upload, leave };

  function leave(): void {
    isLeft = true;
    photo.leave();
  }

  async function add(uri: string): Promise<void> {
    photo.show(uri);
    isLeft = false;
    before = fields();
    if (!isReadWhenAsked) await read();
  }

  async function read(): Promise<void> {
    if (!isNew()) before = fields();
    const mine = getState().photo;
    awaited = mine;
    const url = await photo.send();
    if (awaited === mine) awaited = undefined;
    if (!url || getState().work) return;
    const refusal = await recognise();
    if (refusal) showRefusal(unread, refusal.message);
  }

  /**
   * For whoever sends the form. A photo that gets there only now is read, too, and what it says may change
   * the form: so the merchant looks at that first, unless they have left, and sends it then.
   */
  async function upload(): Promise<ApiResult<UploadedPhoto>> {
    const sent = await photo.upload();
    if (!sent.success || isLeft) return sent;
    const isAwaited = awaited === getState().photo && !isNew();
    if (getState().work || isAwaited) return failure('请等待证件识别完成');
    if (!isNew()) return sent;
    const refusal = await recognise();
    if (isLeft) return sent;
    if (!refusal) return failure('证件照片已识别，请核对后再提交');
    // From now on the merchant types what it says.
    setState({ outcome: 'notRead' });
    return failure((!refusal.kind && refusal.message.trim()) || unread);
  }

  /** It was taken here to be read, and nobody has tried that yet. */
  function isNew(): boolean {
    const state = getState();
    const wasTried = state.outcome === 'read' || state.outcome === 'notRead';
    return !isReadWhenAsked && state.photo !== '' && !wasTried && !isFromBefore(state);
  }

  /** Returns why nothing could be read, if so. */
  async function recognise(): Promise<ApiFailure | undefined> {
    const counts = photo.watch();
    setState({ work: 'reading' });
    const answer = await identifyCertificateByUrl(getState().url, kind);
    if (!counts()) return undefined;
    if (!answer.success) {
      // Without an answer nothing is known of the photo: it is read once more with the form.
      setState({ work: undefined, outcome: answer.kind === 'noAnswer' ? undefined : 'notRead' });
      return answer;
    }
    setState({ work: undefined, outcome: 'read' });
    const now = fields();
    const names = Object.keys(answer.data) as (keyof DocumentFields)[];
    const untouched = names.filter((name) => now[name] === before[name]);
    onRead(Object.fromEntries(untouched.map((name) => [name, answer.data[name]])));
    return undefined;
  }
}
