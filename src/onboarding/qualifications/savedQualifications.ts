import { type DocumentFields, legalPersonOf, NO_FIELDS } from '../../api/documents/documentFields';
import {
  LONG_TERM,
  parseExpiryRangeHint,
  type Validity,
} from '../../api/documents/documentValidity';
import { filledText } from '../../api/read';
import {
  type ApiRecord,
  asApiRecord,
  entriesOf,
  numFromApi,
  parseJsonIfString,
} from '../../api/values';
import { isRemoteHttpUrl, textOf } from '../../util/text';
import { typedCode } from '../../util/typed';

/** What an applicant shows of themselves and of the shop. An identity card has two sides, and one text. */
export interface Qualifications {
  business: DocumentFields;
  food: DocumentFields;
  idCard: DocumentFields;
}

type QualificationPhotos = Record<'business' | 'food' | 'idFront' | 'idBack', string>;

/** The qualifications as an application is saved with them, each a text of JSON. */
export interface QualificationPayload {
  licenseList: string;
  foodLicenseList: string;
  certImgInfo: string;
}

export function buildSettleQualificationPayload(
  { business, food, idCard }: Qualifications,
  photos: QualificationPhotos,
): QualificationPayload {
  const licence = {
    license: photos.business,
    is_long: isLong(business),
    license_expire: expiryOf(business),
    license_status: '1',
    ...holderOf(business),
    food_license: '',
    is_food_long: NOT_ASKED,
    food_license_expire: '',
    food_license_status: '0',
  };
  const foodLicence = {
    license: '',
    is_long: NOT_ASKED,
    license_expire: '',
    license_status: '0',
    ...holderOf(food),
    food_license: photos.food,
    is_food_long: isLong(food),
    food_license_expire: expiryOf(food),
    food_license_status: '1',
  };
  return {
    licenseList: JSON.stringify([licence]),
    foodLicenseList: JSON.stringify([foodLicence]),
    certImgInfo: JSON.stringify({
      cert_front_img: photos.idFront,
      cert_back_img: photos.idBack,
      id_name: idCard.holder.trim(),
      id_num: typedCode(idCard.number),
      id_begin_time: idCard.begin,
      id_end_time: idCard.end,
    }),
  };
}

const NOT_ASKED = -1;

function isLong({ end }: DocumentFields): 0 | 1 {
  return end === LONG_TERM ? 1 : 0;
}

function expiryOf({ end }: DocumentFields): string {
  return end && end !== LONG_TERM ? `${end} 00:00:00` : '';
}

function holderOf({ holder, number, legalPerson }: DocumentFields) {
  return {
    org_name: holder.trim(),
    credit_code: typedCode(number),
    license_name: legalPerson.trim() || undefined,
  };
}

/**
 * The qualifications that were saved with an application. Older ones have the identity card among the
 * licences: its front as the second, its back as the third.
 */
export function hydrateQualCardsFromSettlePayload(
  draft: unknown,
): { fields: Qualifications; photos: QualificationPhotos } | undefined {
  const application = asApiRecord(draft);
  const [business, ...sides] = listIn(application.license_list);
  const [food] = listIn(application.food_license_list);
  if (!business) return undefined;
  const card = asApiRecord(parseJsonIfString(application.cert_img_info));
  const [front, back] = sides.length > 1 ? sides : [];
  const photos = {
    business: address(business.license),
    food: address(food?.food_license),
    idFront: address(card.cert_front_img) || address(front?.license),
    idBack: address(card.cert_back_img) || address(back?.license),
  };
  if (!Object.values(photos).some(Boolean)) return undefined;

  const frontText = licenceText(front, 'is_long', 'license_expire');
  const backText = licenceText(back, 'is_long', 'license_expire');
  const validity = validityOfCard(card);
  return {
    photos,
    fields: {
      business: licenceText(business, 'is_long', 'license_expire'),
      food: licenceText(food, 'is_food_long', 'food_license_expire'),
      idCard: {
        ...NO_FIELDS,
        holder: nameOf(card) ?? nameOf(application) ?? (frontText.holder || backText.holder),
        number: numberOf(card) ?? numberOf(application) ?? (frontText.number || backText.number),
        ...(validity.end ? validity : { end: backText.end || frontText.end }),
      },
    },
  };
}

const nameOf = filledText('id_name');
const numberOf = filledText('id_num', 'id_number');
const beginOf = filledText('id_begin_time');
const endOf = filledText('id_end_time');
const wholeOf = filledText('id_time');
const orgName = filledText('org_name');
const creditCode = filledText('credit_code');

function listIn(list: unknown): ApiRecord[] {
  return entriesOf(parseJsonIfString(list)).map(asApiRecord);
}

function address(value: unknown): string {
  const text = textOf(value).trim();
  return isRemoteHttpUrl(text) ? text : '';
}

function licenceText(licence: ApiRecord | undefined, long: string, expire: string): DocumentFields {
  const row = asApiRecord(licence);
  return {
    holder: orgName(row) ?? '',
    number: creditCode(row) ?? '',
    legalPerson: legalPersonOf(row) ?? '',
    begin: '',
    end: numFromApi(row[long]) === 1 ? LONG_TERM : parseExpiryRangeHint(textOf(row[expire])).end,
  };
}

/** Both days, each in a field of its own, or all of it in one. */
function validityOfCard(card: ApiRecord): Validity {
  const [begin, end] = [beginOf(card), endOf(card)].map(
    (text = '') => parseExpiryRangeHint(text).end,
  );
  if (!begin && !end) return parseExpiryRangeHint(wholeOf(card) ?? '');
  return end && begin !== LONG_TERM
    ? { begin: begin ?? '', end }
    : { begin: '', end: end || begin || '' };
}
