import type { EstimateItem } from '../../api/reviews/reviews';
import { settings } from '../../settings';
import { isBlank, isRemoteHttpUrl, textOf } from '../../util/text';

/** A review as its card shows it. */
export type Review = ReturnType<typeof toReview>;

export function toReview(item: EstimateItem) {
  const reply = item.replyContent?.trim() ?? '';
  return {
    id: reviewId(item),
    name: nameOf(item),
    date: dayOf(item.date),
    stars: starsOf(item),
    text: (item.content ?? '').replace(/\s+/g, ' ').trim() || '无文字评价',
    photo: item.userPhotoUrl && pictureUrl(item.userPhotoUrl),
    pictures: (item.picsList ?? []).map(pictureUrl),
    liked: item.likeGoodsNames?.join('、') ?? '',
    disliked: item.unLikeGoodsNames?.join('、') ?? '',
    reply,
    isAnswered: reply !== '' || item.isReply === 1,
  };
}

/** Empty where the service names none: then nobody can answer. */
export function reviewId({ id, eId }: EstimateItem): string {
  return id || eId || '';
}

function nameOf({ userName, isAnonymous, userTel }: EstimateItem): string {
  if (!isBlank(userName)) return textOf(userName).trim();
  if (isAnonymous === 1) return '匿名用户';
  const mobile = textOf(userTel);
  return mobile.length >= 7 ? `${mobile.slice(0, 3)}****${mobile.slice(-4)}` : '***';
}

function dayOf(date = ''): string {
  return date.trim().slice(0, 10);
}

function starsOf({ qualityScore = 0, score = 0 }: EstimateItem): number {
  return Math.min(5, qualityScore > 0 ? qualityScore : Math.max(0, score));
}

/** Pictures come with a whole address, or with their path on the platform's own host. */
export function pictureUrl(address: string): string {
  const path = address.trim();
  if (isRemoteHttpUrl(path)) return path;
  if (path.startsWith('//')) return `https:${path}`;
  return `${settings.pictureHost}/${path.replace(/^\//, '')}`;
}
