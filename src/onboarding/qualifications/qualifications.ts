import { createStore } from 'zustand/vanilla';
import {
  type DocumentFields,
  type DocumentKind,
  NO_FIELDS,
} from '../../api/documents/documentFields';
import type { Validity } from '../../api/documents/documentValidity';
import { createDocument, type Document } from '../../shop/documents/document';
import type { PhotoState } from '../../ui/photos/photo';
import { isBlank } from '../../util/text';
import { wording } from '../../util/wording';
import {
  buildSettleQualificationPayload,
  hydrateQualCardsFromSettlePayload,
  type QualificationPayload,
  type Qualifications,
} from './savedQualifications';

export type QualificationsModel = ReturnType<typeof createQualifications>;

/** The papers of who applies for a shop: two licences, and an identity card with its two sides. */
export function createQualifications(draft?: unknown) {
  const saved = hydrateQualCardsFromSettlePayload(draft);
  const store = createStore<Qualifications>(
    () => saved?.fields ?? { business: NO_FIELDS, food: NO_FIELDS, idCard: NO_FIELDS },
  );
  /** What was read from the identity card, to tell whether the applicant has corrected it. */
  let printed: Validity = store.getState().idCard;
  /** Whose validity is still to be read from a new photo. To read it once more changes no validity. */
  const unread = new Set<keyof Qualifications>();

  const documents: Record<DocumentKind, Document> = {
    business: documentOf('business'),
    food: documentOf('food'),
    idFront: documentOf('idFront'),
    idBack: documentOf('idBack'),
  };

  return { store, documents, write, chooseEnd, add, payload, leave };

  function leave(): void {
    for (const document of Object.values(documents)) document.leave();
  }

  function documentOf(kind: DocumentKind): Document {
    const paper = PAPER_OF[kind];
    const url = saved?.photos[kind];
    const document = createDocument({
      kind,
      url,
      fields: () => store.getState()[paper],
      onRead({ begin = '', end, ...lines }) {
        write(paper, lines);
        if (!end) return;
        if (paper === 'idCard') printed = { begin, end };
        if (unread.delete(paper) || !store.getState()[paper].end) write(paper, { begin, end });
      },
      unread: '证件识别未成功，请手动填写并选择有效期（与店铺资质一致）',
    });
    // What it says was saved with it.
    if (url && store.getState()[paper].number) document.store.setState({ outcome: 'read' });
    return document;
  }

  function write(paper: keyof Qualifications, fields: Partial<DocumentFields>): void {
    store.setState((papers) => ({ [paper]: { ...papers[paper], ...fields } }));
  }

  /** The first day was read beside the last one, and holds only with it. */
  function chooseEnd(paper: keyof Qualifications, end: string): void {
    unread.delete(paper);
    write(paper, { end, begin: paper === 'idCard' && end === printed.end ? printed.begin : '' });
  }

  /** Takes a photo, and forgets what was read from the one before it. */
  function add(kind: DocumentKind, photo: string): Promise<void> {
    if (kind !== 'idBack') write(PAPER_OF[kind], { holder: '', number: '', legalPerson: '' });
    if (kind !== 'idFront') unread.add(PAPER_OF[kind]);
    return documents[kind].add(photo);
  }

  /** The qualifications as an application is saved with them. */
  function payload(): QualificationPayload {
    const urlOf = (kind: DocumentKind) => documents[kind].store.getState().url;
    return buildSettleQualificationPayload(store.getState(), {
      business: urlOf('business'),
      food: urlOf('food'),
      idFront: urlOf('idFront'),
      idBack: urlOf('idBack'),
    });
  }
}

/** What keeps the applicant from handing in the qualifications, if anything does. */
export function faultOf(
  { business, food, idCard }: Qualifications,
  photos: readonly PhotoState[],
): string | undefined {
  if (!photos.every(({ photo }) => photo)) return '请上传营业执照、食品经营许可证与身份证正反面';
  if (photos.some(({ work }) => work))
    return wording('请等待图床上传与识别完成', '请等待图片上传与识别完成');
  if (!photos.every(({ url }) => url)) return '图片上传失败，请重试或重新选择';
  if (isBlank(idCard.holder) || isBlank(idCard.number)) return '请填写或确认身份证姓名与身份证号';
  if (![business, food, idCard].every(({ end }) => end)) {
    return '请为营业执照、身份证国徽面、食品经营许可证选择「证件有效期」或「长期有效」，或确认识别出的有效期';
  }
  return isBlank(food.legalPerson) ? '请填写食品经营许可证法人姓名' : undefined;
}

const PAPER_OF: Record<DocumentKind, keyof Qualifications> = {
  business: 'business',
  food: 'food',
  idFront: 'idCard',
  idBack: 'idCard',
};
