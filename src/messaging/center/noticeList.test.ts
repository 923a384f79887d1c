import { noticesOf } from '../../../simulator/push/notices';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createNoticeList, type NoticeList } from './noticeList';

const simulator = useSimulator();
const tips = useTips();
let list: NoticeList;
const seeded = () => noticesOf(simulator.world.at());
const shown = () => list.rows.store.getState();

beforeEach(async () => {
  await logInAs('13800138000');
  list = createNoticeList();
  await list.load();
});

async function readToEnd() {
  while (shown().hasMore) await list.rows.loadMore();
  return shown().items.map(({ title }) => title);
}

test('every notice comes once, page after page', async () => {
  expect(shown().items).toHaveLength(20);
  expect(await readToEnd()).toEqual(seeded().map(({ title }) => title));
});

test('a page that failed can be asked for again', async () => {
  simulator.next({ path: PATHS.noticeList, status: 502, text: '<html>' });
  await list.rows.loadMore();
  expect(shown()).toMatchObject({ failed: 'more', hasMore: true });
  await list.rows.retry();
  expect(shown().items).toHaveLength(seeded().length);
});

test('the older service steps in for the new one, and shows no row twice', async () => {
  simulator.next({ path: PATHS.noticeList, status: 404, text: 'Not found' });
  simulator.next({ path: PATHS.noticeList, status: 502, text: '<html>' });
  await list.rows.loadFromTop();
  expect(await readToEnd()).toEqual(
    seeded()
      .slice(0, 20)
      .map(({ title }) => title),
  );

  // Rows without an id are known by time and title.
  const row = { title: '停水通知', createTimeLong: 1 };
  const answer = { err: 0, data: { list: [row, row, { ...row, title: '停电通知' }] } };
  simulator.next({ path: PATHS.olderNoticeList, answer: { err: 1 } });
  simulator.next({ path: PATHS.olderNoticeH5List, answer });
  await list.rows.loadFromTop();
  expect(await readToEnd()).toEqual(['停水通知', '停电通知']);
});

test('on a dead line nobody waits for the older service, too', async () => {
  simulator.next({ path: PATHS.noticeList, cut: true });
  await list.rows.loadFromTop();
  expect(shown().failed).toBe('top');
  expect(simulator.log.some(({ path }) => path === PATHS.olderNoticeList)).toBe(false);
});

test('a late answer never stands under another category', async () => {
  simulator.next({ path: PATHS.noticeList, delay: 50 });
  list.select(2);
  list.select(5);
  await allAnswered();
  expect(new Set(shown().items.map(({ category }) => category))).toEqual(new Set([5]));
});

test('all of a category are marked as read, and no others', async () => {
  list.select(4);
  await allAnswered();
  simulator.next({ path: PATHS.noticeReadAll, answer: { flag: 1, msg: '系统繁忙' } });
  await list.markAllRead();
  expect(shown().items.some(({ is_read }) => is_read !== 1)).toBe(true);

  await list.markAllRead();
  expect(tips()).toEqual(['系统繁忙', '已全部标记为已读']);
  expect(shown().items.every(({ is_read }) => is_read === 1)).toBe(true);
  expect(seeded().some(({ isRead, category }) => !isRead && category !== 4)).toBe(true);
});
