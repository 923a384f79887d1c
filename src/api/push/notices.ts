import type { ApiFailure, ApiResult, JsonRecord } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { APP_SHORT_VERSION, buildGetQuery, buildPostParams } from '../../net/envelope';
import {
  askAsMerchant,
  currentMerchant,
  judgeByCode,
  type MerchantRequest,
} from '../../net/merchantRequest';
import { PATHS } from '../../net/paths';
import { jsonPost, NO_ANSWER, type OutgoingRequest, send } from '../../net/sender';
import { getToken } from '../../session/session';
import { formEncode } from '../../util/percentEncode';
import { listIn } from '../listIn';
import { type ActionResult, actionResult, readAnswer, readRecord } from '../outcome';
import { code, type Field, filledText, id, int, number, recordReader, text } from '../read';
import { asApiRecord } from '../values';

/** What the platform tells a shop, as the list shows it. */
export type MerchantNoticeListItem = ReturnType<typeof readNotice>;

const head = {
  notice_id: id('notice_id', 'id'),
  /** 1 announcement, 2 policy, 3 campaign, 4 settlement, 5 result of a review. */
  category: orElse(int('category'), 1),
  category_name: orElse(text('category_name'), ''),
  title: orElse(text('title'), ''),
  /** Milliseconds since 1970; 0 when nobody knows. */
  publish_time: orElse(number('publish_time', 'createTimeLong', 'create_time'), 0),
};

const readNotice = recordReader({
  ...head,
  summary: orElse(text('summary', 'message', 'content'), ''),
  /** 1: read. */
  is_read: orElse(code('is_read', 'status'), 0),
});

/** A notice in full. */
export type MerchantNoticeDetail = ReturnType<typeof readDetail>;

const readDetail = recordReader({
  ...head,
  /** HTML. */
  content: orElse(text('content', 'message'), ''),
  banner_title: filledText('banner_title'),
  banner_subtitle: filledText('banner_subtitle'),
  action_text: filledText('action_text'),
  action_url: filledText('action_url'),
  sender_name: filledText('sender_name'),
  read_count: number('read_count'),
});

function orElse<T>(read: Field<T | undefined>, otherwise: T): Field<T> {
  return (row) => read(row) ?? otherwise;
}

export interface MerchantNoticeListPage {
  page_list: MerchantNoticeListItem[];
  /** Whether there are further pages. */
  hasMore: boolean;
}

export interface NoticeListQuery {
  /** All without it. */
  category?: number;
  /** The page, from 1 on. */
  pn: number;
  ps: number;
}

export async function fetchMerchantNoticeList({
  category,
  pn,
  ps,
}: NoticeListQuery): Promise<ApiResult<MerchantNoticeListPage>> {
  const answer = await ask(PATHS.noticeList, { query: { category, pn, ps } });
  return readAnswer(answer, (payload) => {
    const { page_no = pn, page_count = 1 } = readPlace(payload);
    return { page_list: noticesIn(payload), hasMore: page_no < page_count };
  });
}

const readPlace = recordReader({ page_no: int('page_no'), page_count: int('page_count') });

/** An error page is no answer either, but there somebody was reached. */
export function isLineDead({ message }: ApiFailure): boolean {
  return message === NO_ANSWER;
}

/** The older lists know neither pages nor categories, and one of them no signature. */
export async function fetchSignedMpnsNoticeList(
  pageSize: number,
): Promise<ApiResult<MerchantNoticeListItem[]>> {
  const shop_id = (await currentMerchant())?.merchantId;
  const answer = await askOlder((token) => {
    const fields = { token, pageSize, asc: '0', ...(shop_id && { shop_id }) };
    return { url: DOMAINS.push_java + PATHS.olderNoticeList + buildGetQuery(fields) };
  });
  return readAnswer(answer, noticesIn);
}

export async function fetchLegacyNoticeH5List(): Promise<ApiResult<MerchantNoticeListItem[]>> {
  const answer = await askOlder((token) => ({
    url: `${DOMAINS.push_java}${PATHS.olderNoticeH5List}?${formEncode({ token })}`,
  }));
  return readAnswer(answer, noticesIn);
}

function noticesIn(payload: unknown): MerchantNoticeListItem[] {
  return listIn(payload, ['page_list', 'list']).map(readNotice);
}

export async function fetchMerchantNoticeDetail(
  noticeId: string | number,
): Promise<ApiResult<MerchantNoticeDetail>> {
  return readRecord(await ask(pathOf(noticeId)), readDetail);
}

export async function markMerchantNoticeRead(noticeId: string | number): Promise<ActionResult> {
  return actionResult(await ask(`${pathOf(noticeId)}/read`, { method: 'POST' }));
}

export async function markLegacyNoticeRead(noticeId: string | number): Promise<ActionResult> {
  const answer = await askOlder((token) =>
    jsonPost('push_java', PATHS.olderNoticeRead, buildPostParams({ token, id: noticeId })),
  );
  return actionResult(answer);
}

/** All of a category, or all that there are. */
export async function markAllMerchantNoticesRead(category?: number): Promise<ActionResult> {
  return actionResult(await ask(PATHS.noticeReadAll, { method: 'POST', query: { category } }));
}

export async function fetchMerchantNoticeUnreadCount(): Promise<ApiResult<number>> {
  const answer = await ask(PATHS.noticeUnreadCount);
  return readAnswer(answer, (payload) => number('total')(asApiRecord(payload)) ?? 0);
}

/** Confirms that a push message reached the phone. */
export async function syncMerchantMessageDeliveryStatus(receipt: {
  eventId: string;
  status: 'DELIVERED';
  traceId?: string;
  /** The open shop unless the message names another. */
  merchantId?: string;
}): Promise<ActionResult> {
  const merchantId = receipt.merchantId ?? (await currentMerchant())?.merchantId;
  const body = { ...receipt, merchantId };
  return actionResult(await ask(PATHS.messageStatusSync, { method: 'POST', body }));
}

const MPNS_MERCHANT_APP_ID = 4;

function ask(
  path: string,
  { query, ...call }: Pick<Partial<MerchantRequest>, 'method' | 'query' | 'body'> = {},
): Promise<ApiResult> {
  return askAsMerchant(
    ({ token, merchantId }) => ({
      service: 'push_java',
      path,
      ...call,
      query: {
        appId: MPNS_MERCHANT_APP_ID,
        appid: MPNS_MERCHANT_APP_ID,
        merchant_id: merchantId,
        user_id: merchantId,
        shop_id: merchantId,
        appplt: 'and',
        appver: APP_SHORT_VERSION,
        ...query,
      },
      headers: { token, tk: token, user_token: token },
    }),
    codeOf,
  );
}

function askOlder(
  compose: (token: string) => OutgoingRequest | Promise<OutgoingRequest>,
): Promise<ApiResult> {
  return send(
    async () => {
      const token = await getToken();
      if (!token) throw new Error('请先登录');
      return compose(token);
    },
    { judge: judgeByCode(codeOf) },
  );
}

/** Elsewhere a `flag` of 1 is a success; this service means a failure. */
function codeOf({ err, flag }: JsonRecord): unknown {
  return err ?? flag;
}

function pathOf(noticeId: string | number): string {
  return PATHS.noticeDetail + encodeURIComponent(noticeId);
}
