/*
 * Checks which photos are sent, which changes to several dishes are refused before anything is
 * asked, and that long codes keep their digits. Tests that need a certain answer queue it in the
 * simulator first, then look at the result or at the logged request.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  menuRecognitionDetail,
  menuRecognitionItemsBatchModify,
  menuRecognitionStart,
} from './menuRecognition';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

/**
 * Beyond Number.MAX_SAFE_INTEGER: as a number it would round to 1800000000000000000.
 */
const LONG_ID = '1800000000000000017';

test('the first three photos with an address are read, and without one nothing is asked', async () => {
  expect(await menuRecognitionStart({ imageUrls: [' '], source: 0 })).toMatchObject({
    message: '请至少选择一张菜单图',
  });
  expect(simulator.log).toHaveLength(0);
  // Blank addresses go before the cut to three, so 'c' is still sent and 'd' is not.
  await menuRecognitionStart({ imageUrls: ['a', '', ' b ', 'c', 'd'], source: 1 });
  expect(simulator.log[0]?.data).toMatchObject({ imageUrls: ['a', 'b', 'c'], source: 1 });
});

// '0' does not count as a category, so that change names nothing. A stock of 3.7 is rounded down
// to 3.
test.each([
  [{ tagCode: '0' }, '请至少指定改价、分类或库存之一'],
  [{ salePrice: '-1' }, '售价须为大于等于 0 的数字'],
  [
    { salePrice: '1,012.5元', stock: 3.7 },
    { salePrice: 1012.5, stock: 3 },
  ],
  [{ tagCode: LONG_ID }, { tagCode: LONG_ID }],
])('the change %j to several dishes', async (change, expected) => {
  const dishes = { recognitionNo: ' R1 ', itemIds: ['17', LONG_ID] };
  simulator.next({ path: PATHS.menuRecognitionItemsBatchModify, answer: { code: 0 } });
  const { message } = await menuRecognitionItemsBatchModify({ ...dishes, ...change });
  if (typeof expected === 'string') {
    expect(message).toBe(expected);
    expect(simulator.log).toHaveLength(0);
  } else {
    // The short id is sent as a number, the long one as a string.
    const sent = { recognitionNo: 'R1', itemIds: [17, LONG_ID], ...expected };
    expect(simulator.log[0]?.data).toMatchObject(sent);
  }
});

test('a recognised dish keeps the digits of its codes', async () => {
  // Written as text, since a long number in an object literal would lose its digits before it was
  // sent.
  const text = `{"code":0,"data":{"status":2,"items":[
    {"id":${LONG_ID},"tag_code":${LONG_ID},"sale_price":"12","confidence":"92%"}]}}`;
  simulator.next({ path: PATHS.menuRecognitionDetail, text });
  const { data } = await menuRecognitionDetail('R1');
  expect(data?.items).toEqual([
    expect.objectContaining({
      id: LONG_ID,
      tagCode: LONG_ID,
      salePrice: '12',
      confidence: undefined,
    }),
  ]);
});
