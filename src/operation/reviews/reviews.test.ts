import { reviewsOf } from '../../../simulator/reviews/reviews';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { pictureUrl, toReview } from './review';
import { createReviews } from './reviews';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

test('an answer is sent once; what was refused stays written, what was sent leaves the unanswered', async () => {
  const reviews = createReviews();
  await reviews.load();
  const [review] = reviews.rows.store.getState().items;
  const count = Number(reviews.counts.store.getState().data?.noReplyBad);
  if (!review) throw new Error('There is no bad review.');
  reviews.write(review.id, '  ');
  expect(await reviews.reply(review)).toBe(false);
  expect(tips()).toEqual(['请输入回复内容']);

  reviews.write(review.id, ' 抱歉 ');
  simulator.next({ path: PATHS.reply, cut: true });
  expect(await reviews.reply(review)).toBe(false);
  expect(reviews.store.getState().drafts[review.id]).toBe(' 抱歉 ');

  expect(await Promise.all([reviews.reply(review), reviews.reply(review)])).toEqual([true, false]);
  expect(reviews.rows.store.getState().items[0]).toMatchObject({ reply: '抱歉', isAnswered: true });
  await reviews.load();
  expect(reviews.rows.store.getState().items.map(({ id }) => id)).not.toContain(review.id);
  expect(Number(reviews.counts.store.getState().data?.noReplyBad)).toBe(count - 1);
});

test('an answer that was sent although its own answer was lost is told as sent', async () => {
  const reviews = createReviews();
  await reviews.load();
  const [review] = reviews.rows.store.getState().items;
  if (!review) throw new Error('There is no bad review.');
  reviews.write(review.id, '抱歉');
  simulator.next({ path: PATHS.reply, lost: true });
  expect(await reviews.reply(review)).toBe(true);
  expect(tips()).toEqual(['回复成功']);
  expect(reviews.store.getState().drafts[review.id]).toBe('');
});

test.each([
  ['hears', {}, '该评价已回复'],
  ['hears, also without an answer,', { cut: true }, '该评价已由其他人回复'],
])('who answers second %s that somebody else was faster, and is done', async (_, fate, message) => {
  const reviews = createReviews();
  await reviews.load();
  const [review] = reviews.rows.store.getState().items;
  if (!review) throw new Error('There is no bad review.');
  reviews.write(review.id, '抱歉');
  const stored = reviewsOf(simulator.world.at()).find(({ id }) => String(id) === review.id);
  if (stored) stored.reply = '已电话致歉';
  if (fate) simulator.next({ path: PATHS.reply, ...fate });
  expect(await reviews.reply(review)).toBe(true);
  expect(tips()).toEqual([message]);
});

test('filters hold for all reviews only, and each choice shows its own', async () => {
  const reviews = createReviews();
  reviews.selectType('3');
  reviews.filter({ scoreLevel: 2, isReply: 1, onlyWithText: true });
  expect(reviews.rows.store.getState().items).toEqual([]);
  await reviews.rows.loadFromTop();
  expect(simulator.log.at(-1)?.data).toMatchObject({ scoreLevel: 2, isReply: 1, showContent: 1 });
  reviews.selectType('2');
  await reviews.rows.loadFromTop();
  expect(simulator.log.at(-1)?.data).toMatchObject({ scoreLevel: 0, isReply: 0, showContent: 0 });
});

test.each([
  [{ userName: ' ', userTel: 13800138000 }, '138****8000'],
  [{ userTel: '123456' }, '***'],
  [{ isAnonymous: 1, userTel: '13800138000' }, '匿名用户'],
])('the customer %j is called %s', (item, name) => {
  expect(toReview(item).name).toBe(name);
});

test.each([
  [{ score: 4 }, 4],
  [{ score: 2, qualityScore: 7 }, 5],
  [{}, 0],
])('%j is %d stars', (item, stars) => {
  expect(toReview(item).stars).toBe(stars);
});

test('a picture without a host is one of the platform', () => {
  expect(pictureUrl('//a/b.png')).toBe('https://a/b.png');
  expect(pictureUrl('HTTP://a/b.png')).toBe('HTTP://a/b.png');
  expect(pictureUrl('/b.png')).toBe(pictureUrl('b.png'));
});
