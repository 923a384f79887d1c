import { type ApiResult, judgeBody } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { mobileFields } from '../../net/fieldCipher';
import { PATHS } from '../../net/paths';
import { sendNamingUrl } from '../../net/sender';
import { formEncode } from '../../util/percentEncode';

const METHOD_NOT_ALLOWED = 405;

/**
 * Sends a code to the mobile of an applicant. Some hosts take this request only as a GET, and say so in
 * the status or in words.
 */
export async function postMerchantSettleCaptchaGet(mobile: string): Promise<ApiResult> {
  const url = DOMAINS.user_merchant + PATHS.settleCaptchaGet;
  const fields = mobileFields(mobile);
  const Accept = 'application/json';
  const headers = { Accept, 'Content-Type': 'application/json' };
  let status = 0;
  const answer = await sendNamingUrl(
    () => ({ url, init: { method: 'POST', headers, body: JSON.stringify(fields) } }),
    {
      judge(body, httpStatus) {
        status = httpStatus;
        return judgeBody(body);
      },
    },
  );
  const wantsGet = status === METHOD_NOT_ALLOWED || /405|not allowed/i.test(answer.message ?? '');
  if (answer.success || !wantsGet) return answer;
  return sendNamingUrl(() => ({
    url: `${url}?${formEncode(fields)}`,
    init: { headers: { Accept } },
  }));
}
