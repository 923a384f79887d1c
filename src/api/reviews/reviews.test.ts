import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { estimateCount, estimateList, replyEstimate } from './reviews';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test.each([
  [
    { type: '1', scoreLevel: 2 },
    { isReply: 0, scoreLevel: 3 },
  ],
  [
    { type: '2', scoreLevel: 2 },
    { isReply: 0, scoreLevel: 0 },
  ],
  [{ type: '3' }, { scoreLevel: 0 }],
  [
    { type: '3', scoreLevel: 2, isReply: 1 as const },
    { scoreLevel: 2, isReply: 1 },
  ],
])('the choice %j is asked for as %j', async (query, filter) => {
  await estimateList(query);
  const { token: _, supplierId: _shop, ...sent } = simulator.log[0]?.data ?? {};
  expect(sent).toEqual({ pageNo: 1, pageSize: 20, showContent: 0, ...filter });
});

test('a review is read under any of its names', async () => {
  const rows = [
    {
      id: 7,
      score: '4',
      quality_score: 0,
      comment: ' ',
      content: '好吃',
      create_time: ' 2027-01-01 12:00 ',
      pics_list: ['a.png', '', null],
      goods_list: [
        { goods_name: '米饭', score: '2' },
        { name: ' ', title: '可乐', score: 2 },
        { gd_name: '汤', score: 1 },
        { goodName: '面', score: 2 },
      ],
    },
    null,
  ];
  simulator.next({ path: PATHS.estimateList, answer: { code: 0, data: { list: rows } } });
  const { data } = await estimateList({});
  expect(data).toEqual([
    expect.objectContaining({
      id: '7',
      score: 4,
      qualityScore: undefined,
      content: '好吃',
      date: '2027-01-01 12:00',
      picsList: ['a.png'],
      likeGoodsNames: ['米饭', '面'],
      unLikeGoodsNames: ['汤'],
    }),
    {},
  ]);
});

test('a reply moves the counters, and an answered review cannot be answered again', async () => {
  const before = (await estimateCount()).data;
  const { data: [review] = [] } = await estimateList({ type: '1' });
  const reply = { id: String(review?.id), replyContent: '抱歉' };
  expect(await replyEstimate(reply)).toEqual({ success: true });
  expect(await replyEstimate(reply)).toEqual({ success: false, message: '该评价已回复' });
  const after = (await estimateCount()).data;
  expect(Number(after?.noReplyBad)).toBe(Number(before?.noReplyBad) - 1);
  expect(after?.totalNum).toBe(before?.totalNum);
});
