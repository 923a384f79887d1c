import { type ApiResult, failure, noAnswer } from '../net/answer';
import { createNewcomers, rowsOnShow } from './newcomers';
import { createWholeList } from './wholeList';

const keyOf = (name: string) => name;
const lost = noAnswer('网络异常，请重试');

test('nobody is taken for new where the list can not tell', async () => {
  let answer: ApiResult<string[]> = { success: true, data: ['王'] };
  const staff = createNewcomers(async () => answer, keyOf);
  await staff.sendAfterLook(async () => lost);
  answer = lost;
  // "Not there" would have them added a second time.
  expect(await staff.find(() => true)).toBeUndefined();
  answer = { success: true, data: ['王', '李'] };
  expect(await staff.find(() => true)).toEqual({ data: '李' });
});

test('a list that told before, and refuses now, is busy; one that never tells keeps nobody from trying again', async () => {
  const refused = failure('系统繁忙');
  let answer: ApiResult<string[]> = { success: true, data: ['王'] };
  const staff = createNewcomers(async () => answer, keyOf);
  await staff.sendAfterLook(async () => lost);
  answer = refused;
  expect(await staff.find(() => true)).toBeUndefined();

  const others = createNewcomers(async () => answer, keyOf);
  await others.sendAfterLook(async () => lost);
  expect(await others.find(() => true)).toBe(false);
});

test('rows on show are known only while they are up to date', async () => {
  let answer: ApiResult<string[]> = { success: true, data: ['王'] };
  const rows = createWholeList({ load: async () => answer, keyOf });
  await rows.reload();
  expect(rowsOnShow(rows)).toEqual(['王']);
  answer = lost;
  const reloaded = rows.reload();
  expect(rowsOnShow(rows)).toBeUndefined();
  await reloaded;
  expect(rowsOnShow(rows)).toBeUndefined();
});
