import { decryptOcrIdFieldValue } from '../../net/fieldCipher';
import { type Field, filledText, firstOf, recordReader } from '../read';
import { type ApiRecord, asApiRecord, isApiRecord } from '../values';
import { parseExpiryRangeHint, type Validity } from './documentValidity';

/** What a picture shows: a licence, or one side of an identity card. */
export type DocumentKind = 'business' | 'food' | 'idFront' | 'idBack';

/** What a document says. Texts are empty where nothing is known. */
export interface DocumentFields extends Validity {
  /** In whose name it is: that of a company, an operator or a person. */
  holder: string;
  number: string;
  /** Who answers for the company. An identity card has nobody else. */
  legalPerson: string;
}

export const NO_FIELDS: Readonly<DocumentFields> = {
  holder: '',
  number: '',
  legalPerson: '',
  begin: '',
  end: '',
};

/** What could be made out of a document, from the answer of its recognition. */
export function mapOcrToFields(kind: DocumentKind, answer: unknown): Partial<DocumentFields> {
  const { validity, ...lines } = READERS[kind](recordIn(answer));
  const found = Object.fromEntries(Object.entries(lines).filter(([, text]) => text));
  const days = parseExpiryRangeHint(validity ?? '');
  return days.end ? { ...found, ...days } : found;
}

/** What was read may lie inside the answer. */
function recordIn(answer: unknown): ApiRecord {
  const { data, bean, ocrData, result } = asApiRecord(answer);
  const inner = data ?? bean ?? ocrData ?? result;
  return isApiRecord(inner) ? { ...asApiRecord(answer), ...inner } : asApiRecord(answer);
}

/** Records that were saved long ago name the legal person in any of these ways. */
export const legalPersonOf = filledText(
  ...['license_name', 'legalPerson', 'legalRepresentative', 'legalRepresentativeName'],
  ...['legalPersonName', 'legalName', 'legalRep', 'juridicalPerson', 'artificialPerson'],
  ...['representative', 'representativeName', 'principalName', 'principal'],
  ...['frName', 'frname', 'operName', 'ownerName'],
);

const validity = filledText(
  ...['validTo', 'endDate', 'expireDate', 'timeLimit', 'validPeriod', 'validDate'],
);

const idNumber = deciphered(
  'idNumber',
  ...['idNumber', 'idNumberEncry', 'idNo', 'idCardNo', 'licenceNumber', 'number', 'cardNo', 'id'],
);

const READERS: Record<DocumentKind, Field<Partial<Record<string, string>>>> = {
  business: recordReader({
    holder: filledText('companyName', 'org_name', 'company', 'enterpriseName', 'name'),
    number: filledText(...['creditCode', 'unifiedSocialCreditCode', 'regNumber', 'licenseNumber']),
    legalPerson: legalPersonOf,
    validity: filledText(
      ...['validTo', 'endDate', 'expireDate', 'termTo', 'validPeriod', 'period', 'timeLimit'],
    ),
  }),
  food: recordReader({
    holder: filledText('operatorName', 'companyName', 'orgName', 'licenseName', 'name'),
    number: filledText(
      ...['licenceNumber', 'licenseNumber', 'creditCode', 'number', 'permitNo', 'id'],
    ),
    legalPerson: legalPersonOf,
    validity,
  }),
  // A date beside the portrait is no validity, and a name beside the emblem that of an office.
  idFront: recordReader({
    holder: deciphered(
      'name',
      ...['name', 'nameEncry', 'userName', 'idName', 'chineseName', 'holderName'],
    ),
    number: idNumber,
  }),
  idBack: recordReader({ number: idNumber, validity }),
};

/** Names and numbers of people may come enciphered. */
function deciphered(field: 'name' | 'idNumber', ...names: string[]): Field<string | undefined> {
  return firstOf((value) => decryptOcrIdFieldValue(value, field) || undefined, ...names);
}
