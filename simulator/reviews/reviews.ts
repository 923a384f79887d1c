import { pageOf } from '../core/pageOf';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { stamp } from '../core/stamp';
import { isAnswered, levelOf, type Review, seededReviews } from './review';

const { get, post } = service('order_oc');

/** What customers wrote about their meals, and what the shop answered. */
export const reviewOperations = [
  get('/supplier/estimate/count', (call) => {
    const reviews = reviewsOf(call);
    const waiting = reviews.filter((review) => !isAnswered(review));
    const countOf = (level: number) => reviews.filter((review) => levelOf(review) === level).length;
    return {
      totalNum: reviews.length,
      noReplyNum: waiting.length,
      noReplyBad: waiting.filter((review) => levelOf(review) === 3).length,
      praiseNum: countOf(1),
      middleNum: countOf(2),
      badNum: countOf(3),
    };
  }),

  get('/food/estimate/list/for/merchant/app', (call) => {
    const { field, origin } = call;
    const found = reviewsOf(call)
      .filter((review) => field('showContent') !== '1' || review.text)
      .filter((review) => ['', '0', String(levelOf(review))].includes(field('scoreLevel')))
      .filter((review) => ['', String(Number(isAnswered(review)))].includes(field('isReply')));
    return pageOf(found, call, (review) => reviewRow(review, origin));
  }),

  post('/supplier/estimate/reply', (call) => {
    const review = reviewsOf(call).find(({ id }) => String(id) === call.field('id'));
    const reply = call.field('replyComment').trim();
    if (!review) throw new Refusal('该评价不存在');
    if (isAnswered(review)) throw new Refusal('该评价已回复');
    if (!reply) throw new Refusal('回复内容不能为空');
    review.reply = reply;
  }),
];

/** Newest first. */
export const reviewsOf = perShop(seededReviews);

function reviewRow(review: Review, origin: string) {
  const { id, order, at, stars, text, isAnonymous, pictures, reply, taste } = review;
  return {
    id,
    orderId: order.id,
    userName: isAnonymous ? undefined : order.customer.name,
    userTel: order.customer.tel,
    isAnonymous: Number(isAnonymous),
    comment: text,
    date: stamp(at),
    qualityScore: stars,
    score: stars,
    replyContent: reply,
    isReply: Number(isAnswered(review)),
    picsList: pictures.map((picture) => `${origin}${picture}`),
    goodsList: order.goods.map(({ name }) => ({ goodsName: name, score: taste })),
  };
}
