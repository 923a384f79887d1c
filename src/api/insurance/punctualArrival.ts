import { type ApiFailure, type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { type ActionResult, actionResult, type PageResult, readAnswer } from '../outcome';
import { flag, recordReader, text } from '../read';
import { asApiRecord, entriesOf, rowsOf, strFromApi } from '../values';

/** What the insurance of punctual arrival (准时达) is, for a shop that does not have it yet. */
export const zsdOpenDesc = () => describe(PATHS.zsdOpenDesc);

/** The same, for a shop that has it. */
export const zsdAfterOpenDesc = () => describe(PATHS.zsdAfterOpenDesc);

/** An entry of such a description. Its texts may hold HTML. */
export type ZsdDescriptionItem = ReturnType<typeof readDescription>;

const readDescription = recordReader({
  title: text('title'),
  context: text('context'),
  specialTitle: text('specialTitle'),
  specialContext: text('specialContext'),
});

async function describe(path: string): Promise<ApiResult<ZsdDescriptionItem[]>> {
  const answer = await apiGet('order_oc', path);
  return readAnswer(answer, (payload) => rowsOf(payload).map(readDescription));
}

/** The address of the picture of the shop's licence. */
export async function zsdGetLicense(): Promise<ApiResult<{ license?: string }>> {
  const answer = await apiGet('user_merchant', PATHS.zsdGetLicense);
  return readAnswer(answer, (payload) => {
    const sent = asApiRecord(payload).license;
    const license = Array.isArray(sent) ? asApiRecord(sent[0]).license : sent;
    const address = strFromApi(license);
    return address ? { license: address } : {};
  });
}

/** Whether to ask who bears the premium, and in which words. */
export type ZsdConfig = ReturnType<typeof readConfig>;

const readConfig = recordReader({
  is_show: flag('is_show'),
  title: text('title'),
  /** Says what it means when customers bear it. */
  desc: text('desc'),
});

export async function zsdGetConfig(): Promise<ApiResult<ZsdConfig>> {
  return readAnswer(await apiPost('user_merchant', PATHS.zsdGetConfig, {}), readConfig);
}

interface InsuredCertificate {
  /** "1" 组织机构代码证, "2" 税务登记证, "3" 统一社会信用代码, "4" 工商营业执照号, "99" 其他. */
  certificate_type: string;
  certificate_no: string;
  /** "1": the customer bears the premium. */
  insurance_status: string;
}

export function zsdOpenCert(certificate: InsuredCertificate): Promise<ActionResult> {
  const { certificate_type, certificate_no, insurance_status } = certificate;
  return switchInsurance({
    punctual_arrive: '1',
    certificate_type,
    certificate_no,
    insurance_status,
  });
}

export function zsdOpenClose(): Promise<ActionResult> {
  return switchInsurance({ punctual_arrive: '0' });
}

async function switchInsurance(fields: Record<string, string>): Promise<ActionResult> {
  return actionResult(
    await forShop((shop_id) => apiPost('user_merchant', PATHS.zsdOpen, { shop_id, ...fields })),
  );
}

/** An insured order. */
export type ZsdOrderRow = ReturnType<typeof readOrder>;

const readOrder = recordReader({
  orderCode: text('orderCode'),
  premium: text('premium'),
  /** Seconds or milliseconds since 1970, or a time that is written out. */
  inputDate: text('inputDate'),
});

export async function zsdOrderList(
  page: { pageNo?: number; pageSize?: number } = {},
): Promise<PageResult<ZsdOrderRow>> {
  const { pageNo = 1, pageSize = 20 } = page;
  const answer = await apiGet('order_oc', PATHS.zsdOrderList, { pageNo, pageSize });
  return readAnswer(answer, (payload) => entriesOf(asApiRecord(payload).list).map(readOrder));
}

type DocumentResult = { success: true; url: string; message?: undefined } | ApiFailure;

/** The policy of an insured order. */
export async function zsdOrderPdfUrl({
  orderCode,
}: {
  orderCode: string;
}): Promise<DocumentResult> {
  const answer = await apiGet('order_oc', PATHS.zsdOrderPDF, { orderCode });
  return documentOf(answer, '未获取到保单地址');
}

/** The letter in which the insured person gives the service its authority. */
export async function zsdAuthorizationPdfUrl({
  supplierName,
}: {
  supplierName: string;
}): Promise<DocumentResult> {
  const answer = await apiGet('order_oc', PATHS.zsdAllowPDF, { supplierName });
  return documentOf(answer, '未获取到授权书地址');
}

function documentOf(answer: ApiResult, missing: string): DocumentResult {
  if (!answer.success) return answer;
  const url = normalizeZsdPdfDownloadUrlFromApi(answer.data);
  return url ? { success: true, url } : failure(missing);
}

/** An address by itself, or under one of its names, however deep in `data` the record lies. */
export function normalizeZsdPdfDownloadUrlFromApi(payload: unknown): string {
  let inner = payload;
  while (typeof inner === 'object' && inner !== null) {
    const record: Record<string, unknown> = { ...inner };
    const found = ADDRESS_NAMES.map((name) => record[name]).find(
      (value) => typeof value === 'string' && value.trim(),
    );
    inner = found ?? record.data;
  }
  return typeof inner === 'string' ? inner.trim() : '';
}

const ADDRESS_NAMES = ['url', 'pdfUrl', 'pdf_url', 'link', 'fileUrl', 'file_url', 'path'];
