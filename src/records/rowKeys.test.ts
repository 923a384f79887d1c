import { createRowKeys } from './rowKeys';

const contentOf = (dish: string) => dish;
const keys = (rows: { key: string }[]) => rows.map(({ key }) => key);

test.each([
  [
    'two dishes that are alike are told apart, also on two pages',
    3,
    ['米饭', '汤'],
    ['米饭 2', '汤 1'],
  ],
  ['what has moved on to the next page keeps its key', 4, ['米饭', '汤'], ['米饭 1', '汤 1']],
  ['a page that comes once more has no new rows', 3, ['面', '米饭'], ['面 1', '米饭 1']],
])('%s', (_, total, second, expected) => {
  const keyed = createRowKeys({ contentOf });
  expect(keys(keyed(['面', '米饭'], { pageNo: 1, total: 3 }))).toEqual(['面 1', '米饭 1']);
  expect(keys(keyed(second, { pageNo: 2, total }))).toEqual(expected);
});

test('a list that is read anew has the same keys as before', () => {
  const keyed = createRowKeys({ contentOf });
  const read = () =>
    [1, 2].flatMap((pageNo) => keys(keyed(['面', `汤 ${pageNo}`], { pageNo, total: 4 })));
  expect(read()).toEqual(read());
});
