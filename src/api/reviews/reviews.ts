import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { type ActionResult, actionResult, type PageResult, readAnswer } from '../outcome';
import {
  type Field,
  filledText,
  firstOf,
  given,
  int,
  listOf,
  readBy,
  recordReader,
  text,
  trimmedText,
} from '../read';
import { asApiRecord, entriesOf, isApiRecord, parseGoodsSkuInt, strFromApi } from '../values';

/** How many reviews a shop has, and how many of them wait for an answer. */
export type EstimateCount = Partial<ReturnType<typeof normalizeEstimateCountFromApi>>;

export const normalizeEstimateCountFromApi = recordReader({
  totalNum: count('totalNum'),
  noReplyNum: count('noReplyNum'),
  noReplyBad: count('noReplyBad'),
  praiseNum: count('praiseNum'),
  badNum: count('badNum'),
  middleNum: count('middleNum'),
});

function count(name: string): Field<string> {
  const read = trimmedText(name);
  return (row) => read(row) ?? '';
}

/** A dish that a review speaks of. */
export type EstimateGoods = ReturnType<typeof readGoods>;

const readGoods = recordReader({
  good_name: readBy(
    (name) => (String(name).trim() ? String(name) : undefined),
    'goodsName',
    'goodName',
    'name',
    'title',
    'skuName',
    'gdName',
  ),
  /** 2: liked, 1: disliked. */
  score: int('score'),
});

/** A customer's review of an order. */
export type EstimateItem = ReturnType<typeof readReview>;

const goodsList = listOf(readGoods, 'goodsList');

const readReview = recordReader({
  id: text('id'),
  eId: text('eId'),
  orderId: given('orderId'),
  userTel: given('userTel'),
  score: readBy(stars, 'score'),
  qualityScore: readBy(
    (score) => (Number(stars(score)) > 0 ? stars(score) : undefined),
    'qualityScore',
  ),
  isAnonymous: int('isAnonymous'),
  userName: filledText('userName', 'nickName', 'nickname'),
  userPhotoUrl: filledText('userPhotoUrl', 'avatar', 'headImg'),
  content: filledText(
    'comment',
    'content',
    'commentContent',
    'estimateContent',
    'evaluateContent',
    'evaluationContent',
    'remark',
    'message',
    'text',
    'description',
    'body',
  ),
  createTime: given('createTime'),
  date: filledText('date', 'estimateDate', 'createDate', 'createTime'),
  replyContent: filledText('replyContent', 'replyComment', 'merchantReply', 'shopReply'),
  isReply: int('isReply'),
  picsList: firstOf(
    (list) =>
      Array.isArray(list) ? list.flatMap((picture) => strFromApi(picture) || []) : undefined,
    'picsList',
  ),
  goodsList,
  likeGoodsNames: namesOf(2),
  unLikeGoodsNames: namesOf(1),
});

function stars(score: unknown): number | undefined {
  return typeof score === 'number' ? score : parseGoodsSkuInt(score);
}

/** The dishes with that score by name, if there are any. */
function namesOf(score: number): Field<string[] | undefined> {
  return (review) => {
    const goods = goodsList(review)?.filter((line) => line.score === score) ?? [];
    const names = goods.flatMap(({ good_name }) => good_name ?? []);
    return names.length ? names : undefined;
  };
}

export async function estimateCount(): Promise<ApiResult<EstimateCount>> {
  const answer = await apiGet('order_oc', PATHS.estimateCount);
  return readAnswer(answer, (payload) =>
    isApiRecord(payload) ? normalizeEstimateCountFromApi(payload) : {},
  );
}

/** Which reviews are shown: a page that narrows them down says all of it. */
export interface EstimateFilter {
  /** "1": bad ones that wait for an answer, "2": all that wait for one, else any by the filters. */
  type: string;
  /** 1: only with text. */
  showContent: 0 | 1;
  /** 0 all, 1 good, 2 middling, 3 bad. */
  scoreLevel: number;
  isReply: 0 | 1 | undefined;
}

export async function estimateList(
  query: Partial<EstimateFilter> & { pageNo?: number; pageSize?: number },
): Promise<PageResult<EstimateItem>> {
  const { type = '', ...asked } = query;
  const answer = await apiGet('order_oc', PATHS.estimateList, {
    ...{ pageNo: 1, pageSize: 20, showContent: 0, scoreLevel: 0 },
    ...asked,
    ...UNANSWERED[type],
  });
  if (!answer.success) return answer;
  const rows = Array.isArray(answer.data) ? answer.data : asApiRecord(answer.data).list;
  const { total } = asApiRecord(answer.data);
  return { success: true, data: entriesOf(rows).map(readReview), total };
}

const UNANSWERED: Record<string, object> = {
  '1': { isReply: 0, scoreLevel: 3 },
  '2': { isReply: 0, scoreLevel: 0 },
};

export async function replyEstimate(reply: {
  id: string;
  replyContent: string;
}): Promise<ActionResult> {
  const { id, replyContent } = reply;
  return actionResult(await apiPost('order_oc', PATHS.reply, { id, replyComment: replyContent }));
}
