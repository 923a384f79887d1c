import {
  fetchLegacyNoticeH5List,
  fetchMerchantNoticeDetail,
  fetchMerchantNoticeList,
  fetchSignedMpnsNoticeList,
  isLineDead,
  type MerchantNoticeDetail,
  type MerchantNoticeListItem,
  type MerchantNoticeListPage,
  markLegacyNoticeRead,
  markMerchantNoticeRead,
  type NoticeListQuery,
} from '../../api/push/notices';
import type { ApiFailure, ApiResult } from '../../net/answer';

/**
 * The notices, also where the platform still has the older service only. Its lists know neither pages
 * nor categories: they give all that there is, whatever was asked for.
 */
export async function fetchMerchantNoticeListResilient(
  query: NoticeListQuery,
): Promise<ApiResult<MerchantNoticeListPage>> {
  const answer = await fetchMerchantNoticeList(query);
  // On a dead line the older service can't be reached either.
  if (answer.success || isLineDead(answer)) return answer;
  for (const askOlder of [() => fetchSignedMpnsNoticeList(query.ps), fetchLegacyNoticeH5List]) {
    const { data } = await askOlder();
    if (data) return { success: true, data: { page_list: data, hasMore: false } };
  }
  return friendly(answer);
}

/**
 * The older service has no page for a notice: there its summary is all there is. After a lost answer
 * that would be half a notice, which nobody would open again.
 */
export async function fetchMerchantNoticeDetailResilient(
  notice: MerchantNoticeListItem,
): Promise<ApiResult<MerchantNoticeDetail>> {
  const answer = await fetchMerchantNoticeDetail(notice.notice_id ?? '');
  if (answer.success) return answer;
  if (answer.kind === 'noAnswer') return answer;
  return { success: true, data: { ...notice, content: notice.summary } };
}

export async function markMerchantNoticeReadResilient(noticeId: string | number): Promise<void> {
  const answer = await markMerchantNoticeRead(noticeId);
  if (!answer.success) await markLegacyNoticeRead(noticeId);
}

/** This service may ask for a login although the merchant is logged in, and everything else works. */
function friendly(answer: ApiFailure): ApiFailure {
  return answer.kind === 'loginExpired'
    ? { ...answer, message: '通知服务暂不可用，请稍后重试或重新登录' }
    : answer;
}
