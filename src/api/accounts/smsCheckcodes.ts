import {
  type ApiResult,
  failure,
  isApiJsonBusinessSuccess,
  noAnswer,
  parseHttpJsonBody,
} from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { getRuntimeAppShortVersion } from '../../net/envelope';
import { encryptMpQivAes128EcbHex, mobileFields } from '../../net/fieldCipher';
import { PATHS } from '../../net/paths';
import { send } from '../../net/sender';
import { settings } from '../../settings';
import { md5Hex } from '../../util/bytes';
import { plainText } from '../../util/text';
import { given } from '../read';
import { type ApiRecord, apiCoalesce, asApiRecord, isApiRecord, numFromApi } from '../values';

/** Whether the code was sent, or what the user has to do first. */
export interface SmsSendResult {
  success: boolean;
  /** On failure, for the user. */
  message?: string;
  needImageCaptcha?: true;
  imageCaptcha?: ImageCaptchaChallenge;
  needSlideCaptcha?: true;
  /** The token of the slide check, enciphered as it came. */
  graphTokenEnc?: string;
}

export interface ImageCaptchaChallenge {
  /** Goes back with the typed answer. */
  verificationKey: string;
  /** The picture, as a data address. */
  imageUri: string;
}

export const SMS_CHECKCODE_MD5_KEY = settings.keys.smsCheckcode;

const MOBILE_MISSING: SmsSendResult = { success: false, message: '手机号为空' };

/**
 * Asks the merchant service for a code: for a login, or to set a new password. The service may ask
 * for an image captcha or a slide check; call again with its answer.
 */
export async function sendMerchantPubCaptchaSms(request: {
  mp: string;
  graphToken?: string;
  verificationKey?: string;
  verificationValue?: string;
}): Promise<SmsSendResult> {
  const mobile = request.mp.trim();
  if (!mobile) return MOBILE_MISSING;
  const answer = await postForWholeAnswer(DOMAINS.user_merchant + PATHS.captchaGet, {
    ...mobileFields(mobile),
    ...solvedChallenge(request),
  });
  return answer.success ? readMerchantAnswer(asApiRecord(answer.data)) : answer;
}

/** Asks the SMS service for a code to a mobile number given in plain. */
export function sendPlainSmsCheckcode(request: {
  mobile: string;
  graphToken?: string;
  smsType?: number | string;
  appShortVersion?: string;
}): Promise<SmsSendResult> {
  const { mobile, graphToken, smsType = 101, appShortVersion } = request;
  return sendCheckcode(mobile, appShortVersion, (trimmed) => ({
    mobile: trimmed,
    type: smsType,
    graph_token: graphToken?.trim() || undefined,
  }));
}

/** As `sendPlainSmsCheckcode`, for a login and with the mobile number enciphered. */
export function sendLoginSmsCheckcode(request: {
  mobile: string;
  graphToken?: string;
  captchaType?: number | string;
  appShortVersion?: string;
}): Promise<SmsSendResult> {
  const { mobile, graphToken, captchaType = 101, appShortVersion } = request;
  return sendCheckcode(mobile, appShortVersion, (trimmed) => ({
    type: captchaType,
    mobile_encryption: encryptMpQivAes128EcbHex(trimmed),
    code_type: 1,
    graph_token: graphToken?.trim() || undefined,
  }));
}

async function sendCheckcode(
  mobile: string,
  version: string | undefined,
  fieldsOf: (mobile: string) => ApiRecord,
): Promise<SmsSendResult> {
  const trimmed = mobile.trim();
  if (!trimmed) return MOBILE_MISSING;
  const fields = fieldsOf(trimmed);
  const query = `appid=1&appplt=iph&appver=${version ?? getRuntimeAppShortVersion()}`;
  const sign = md5Hex(query + JSON.stringify(fields) + SMS_CHECKCODE_MD5_KEY);
  const address = `${DOMAINS.smsj}${PATHS.sendCheckcode}?${query}&sign=${sign}`;
  const answer = await postForWholeAnswer(address, fields);
  return answer.success ? readSmsServiceAnswer(asApiRecord(answer.data)) : answer;
}

/** These two endpoints take plain JSON without the signed envelope, and ask for more in their own ways. */
function postForWholeAnswer(url: string, fields: ApiRecord): Promise<ApiResult> {
  const headers = { 'Content-Type': 'application/json', Accept: 'application/json' };
  const init = { method: 'POST', headers, body: JSON.stringify(fields) };
  return send(() => ({ url, init }), {
    judge(body) {
      const parsed = parseHttpJsonBody(body);
      return parsed.ok ? { success: true, data: parsed.json } : noAnswer(parsed.message);
    },
  });
}

function solvedChallenge(request: {
  graphToken?: string;
  verificationKey?: string;
  verificationValue?: string;
}): ApiRecord {
  const verificationKey = request.verificationKey?.trim();
  const verificationValue = request.verificationValue?.trim();
  if (verificationKey && verificationValue) return { verificationKey, verificationValue };
  const graph_token = request.graphToken?.trim();
  return graph_token ? { graph_token } : {};
}

const messageOf = given('msg', 'message', 'messege');
const graphTokenOf = given('graph_token');

function readMerchantAnswer(answer: ApiRecord): SmsSendResult {
  const payload = answer.data ?? answer.value;
  const nestedError = nestedErrorOf(payload) ?? nestedErrorOf(answer);
  const message = nestedError ?? ownMessageOf(answer) ?? '发送失败';

  const imageCaptcha = imageCaptchaOf(payload) ?? imageCaptchaOf(answer);
  if (imageCaptcha) return { success: false, message, needImageCaptcha: true, imageCaptcha };
  const graphTokenEnc = filled(graphTokenOf(asApiRecord(payload))) ?? filled(graphTokenOf(answer));
  if (graphTokenEnc) return { success: false, message, needSlideCaptcha: true, graphTokenEnc };

  const isSent = nestedError === undefined && isApiJsonBusinessSuccess(answer);
  return isSent ? { success: true } : { success: false, message };
}

function readSmsServiceAnswer(answer: ApiRecord): SmsSendResult {
  const message = [answer.msg, answer.message, answer.messege].find(Boolean);
  const payload = answer.data ?? answer.value;
  const graphTokenEnc = filled(graphTokenOf(isApiRecord(payload) ? payload : answer));
  if (graphTokenEnc) {
    return {
      success: false,
      message: plainText(message) ?? '需完成图形验证后再发送短信',
      needSlideCaptcha: true,
      graphTokenEnc,
    };
  }
  if (isApiJsonBusinessSuccess(answer)) return { success: true };
  return failure(plainText(message) ?? '请求失败');
}

const captchaKeyOf = given('verificationKey');
const captchaPictureOf = given('verificationToken');

function imageCaptchaOf(value: unknown): ImageCaptchaChallenge | undefined {
  const outer = asApiRecord(value);
  const place = isApiRecord(outer.data) ? outer.data : outer;
  const verificationKey = filled(captchaKeyOf(place))?.trim();
  const picture = filled(captchaPictureOf(place))?.trim();
  if (!verificationKey || !picture) return undefined;
  const isAddress = picture.startsWith('data:image');
  return { verificationKey, imageUri: isAddress ? picture : `data:image/png;base64,${picture}` };
}

/** The merchant service may pass on another service's refusal inside an answer of its own. */
function nestedErrorOf(value: unknown): string | undefined {
  const inner = asApiRecord(value).data;
  for (const candidate of [value, inner, asApiRecord(inner).data]) {
    const { flag, message, msg, messege } = asApiRecord(candidate);
    const verdict = numFromApi(flag);
    if (verdict === undefined || verdict === 1) continue;
    return filled(apiCoalesce(message, msg, messege))?.trim() || '请求失败';
  }
  return undefined;
}

function ownMessageOf(answer: ApiRecord): string | undefined {
  const message = filled(messageOf(answer))?.trim();
  return message && message.toLowerCase() !== 'success' ? message : undefined;
}

function filled(value: unknown): string | undefined {
  return typeof value === 'string' && value !== '' ? value : undefined;
}
