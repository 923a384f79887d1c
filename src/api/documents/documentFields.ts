import { decryptOcrIdFieldValue } from '../../net/fieldCipher';
import { type Field, filledText, firstOf } from '../read';
import { type ApiRecord, isApiRecord } from '../values';

/** What was read on a licence or an identity card, line by line. */

type DocumentKind = 'business' | 'food' | 'id';

/** A line as the merchant sees and corrects it. */
export interface QualField {
  key: string;
  label: string;
  value: string;
}

/** The lines of a document, in their fixed order; all are empty when nothing was read. */
export function mapOcrToFields(kind: DocumentKind, record: ApiRecord | null): QualField[] {
  return LINES[kind].map(([key, label, read]) => ({ key, label, value: read(record ?? {}) ?? '' }));
}

/** The record of a recognition, which may lie inside the answer. */
export function normalizeIdIdentifyOcrRaw(answer: unknown): ApiRecord | null {
  if (!isApiRecord(answer)) return null;
  const { data, bean, ocrData, result } = answer;
  const inner = data ?? bean ?? ocrData ?? result;
  return isApiRecord(inner) ? { ...answer, ...inner } : answer;
}

/** Until when the document is valid, in its own words. */
export function getExpiryFieldValue(fields: readonly QualField[], kind: DocumentKind): string {
  return lineOf(fields, kind === 'id' ? 'idValid' : 'validUntil');
}

/** The name counts as the front of the card has it, the number as the back has it. */
export function mergeIdNameNumber(
  front: readonly QualField[],
  back: readonly QualField[],
): { name: string; idNo: string } {
  return {
    name: lineOf(front, 'idName') || lineOf(back, 'idName'),
    idNo: lineOf(back, 'idNumber') || lineOf(front, 'idNumber'),
  };
}

function lineOf(fields: readonly QualField[], key: string): string {
  return fields.find((field) => field.key === key)?.value.trim() ?? '';
}

type Line = [key: string, label: string, read: Field<string | undefined>];

const company = filledText('companyName', 'org_name', 'company', 'enterpriseName', 'name');
const operator = filledText('operatorName', 'companyName', 'orgName', 'licenseName', 'name');
const creditCode = filledText(
  ...['creditCode', 'unifiedSocialCreditCode', 'regNumber', 'licenseNumber'],
);
const permitNumber = filledText(
  ...['licenceNumber', 'licenseNumber', 'creditCode', 'number', 'permitNo', 'id'],
);
const legalPerson = filledText(
  ...['license_name', 'legalPerson', 'legalRepresentative', 'legalRepresentativeName'],
  ...['legalPersonName', 'legalName', 'legalRep', 'juridicalPerson', 'artificialPerson'],
  ...['representative', 'representativeName', 'principalName', 'principal'],
  ...['frName', 'frname', 'operName', 'ownerName'],
);
const licenceValidity = filledText(
  ...['validTo', 'endDate', 'expireDate', 'termTo', 'validPeriod', 'period', 'timeLimit'],
);
const validity = filledText(
  ...['validTo', 'endDate', 'expireDate', 'timeLimit', 'validPeriod', 'validDate'],
);
const personName = deciphered(
  'name',
  ...['name', 'nameEncry', 'userName', 'idName', 'chineseName', 'holderName'],
);
const personNumber = deciphered(
  'idNumber',
  ...['idNumber', 'idNumberEncry', 'idNo', 'idCardNo', 'licenceNumber', 'number', 'cardNo', 'id'],
);

const LINES: Record<DocumentKind, Line[]> = {
  business: [
    ['orgName', '公司名称', company],
    ['creditCode', '统一信用代码', creditCode],
    ['legalRep', '法定代表人', legalPerson],
    ['validUntil', '有效期至', licenceValidity],
  ],
  food: [
    ['orgName', '单位名称', operator],
    ['legalRep', '法人姓名', legalPerson],
    ['licNo', '许可证编号', permitNumber],
    ['validUntil', '有效期至', validity],
  ],
  id: [
    ['idName', '姓名', personName],
    ['idNumber', '身份证号', personNumber],
    ['idValid', '有效期至', validity],
  ],
};

/** Names and numbers of people may come enciphered. */
function deciphered(field: 'name' | 'idNumber', ...names: string[]): Field<string | undefined> {
  return firstOf((value) => decryptOcrIdFieldValue(value, field) || undefined, ...names);
}
