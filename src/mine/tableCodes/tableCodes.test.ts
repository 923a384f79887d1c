import { tableCodesOf } from '../../../simulator/shops/tableCodes';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { createTableCodesForm } from './codesForm';
import { createQrPreview, createTableCodes } from './tableCodes';
import { describeScanTableNumbers, labelsOf } from './tableNumbers';

const simulator = useSimulator();
const tips = useTips();

beforeEach(() => {
  shopChanged.emit();
  return logInAs('13800138000');
});

async function opened() {
  const entries = createTableCodes();
  await entries.loadFromTop();
  const [range, , table] = entries.store.getState().items;
  if (!range || !table) throw new Error('The seeded codes are missing.');
  return { entries, range, table };
}

test('a range is made once, also when the answer is lost', async () => {
  const { entries } = await opened();
  const { store, change, leave, save } = createTableCodesForm(entries);
  const onSaved = jest.fn();
  await save(onSaved);
  change({ is_batch: '1' });
  await save(onSaved);
  change({ min_table: '0008' });
  leave('min_table');
  await save(onSaved);
  change({ max_table: '5' });
  leave('max_table');
  expect(store.getState()).toMatchObject({ min_table: '8', max_table: '8' });
  await save(onSaved);
  change({ max_table: '10' });
  simulator.next({ path: PATHS.scanTableQrCodeAdd, lost: true });
  await save(onSaved);
  expect(tips()).toEqual([
    '请输入桌号（1–4位数字）',
    '请填写最小桌号',
    '请填写最大桌号',
    '最小桌号需小于最大桌号',
    '生成成功，请去桌贴列表中下载',
  ]);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(tableCodesOf(simulator.world.at())).toHaveLength(4);
  expect(tableCodesOf(simulator.world.at()).at(-1)).toMatchObject({
    ...{ is_batch: '1', table_prefix: '', min_table: '8', max_table: '10' },
  });
});

test('who corrects a range after a lost answer has it once', async () => {
  const { entries } = await opened();
  const { change, save } = createTableCodesForm(entries);
  change({ is_batch: '1' });
  change({ min_table: '8' });
  change({ max_table: '10' });
  simulator.next({ path: PATHS.scanTableQrCodeAdd, lost: true });
  simulator.next({ path: PATHS.scanTableQrCodeList, times: 2, cut: true });
  await save(jest.fn());
  change({ max_table: '12' });
  await save(jest.fn());
  expect(tableCodesOf(simulator.world.at()).slice(3)).toEqual([
    expect.objectContaining({ min_table: '8', max_table: '12' }),
  ]);
});

test('who corrects a range that did not arrive has it once, though that answer is lost, too', async () => {
  const { entries } = await opened();
  const { change, save } = createTableCodesForm(entries);
  change({ is_batch: '1', min_table: '8', max_table: '10' });
  simulator.next({ path: PATHS.scanTableQrCodeAdd, cut: true });
  await save(jest.fn());
  change({ max_table: '12' });
  simulator.next({ path: PATHS.scanTableQrCodeAdd, lost: true });
  const onSaved = jest.fn();
  await save(onSaved);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(tableCodesOf(simulator.world.at())).toHaveLength(4);
});

test('a changed entry keeps nothing of the range that it was', async () => {
  const { entries, range } = await opened();
  const { change, save } = createTableCodesForm(entries, range);
  change({ is_batch: '0' });
  change({ table_no: '0012' });
  await save(jest.fn());
  expect(tips()).toEqual(['编辑成功']);
  const [entry] = tableCodesOf(simulator.world.at());
  expect(entry).toMatchObject({ is_batch: '0', table_no: '12', table_prefix: '', max_table: '' });
});

test('the codes that were asked for last are shown, each with its table', async () => {
  const { range, table } = await opened();
  const { store, openTables, openShop } = createQrPreview();
  simulator.next({ path: PATHS.scanTableQrCodeTable, delay: 30 });
  const late = openTables(range, '桌贴1');
  await openTables(table, '桌贴3');
  await late;
  expect(store.getState().shown).toMatchObject({
    shareTitle: '桌贴3',
    pictures: [{ label: '桌号8' }],
  });

  await openTables(range, '桌贴1');
  expect(
    store
      .getState()
      .shown?.pictures.map(({ label }) => label)
      .slice(-2),
  ).toEqual(['桌号A11', '桌号A12']);
  const before = store.getState();
  simulator.next({ path: PATHS.scanTableQrCodeTable, answer: { flag: 1, data: [{ pic: '' }] } });
  await openTables(range, '桌贴1');
  simulator.next({ path: PATHS.scanTableQrCodeShop, answer: { flag: 1, data: '' } });
  await openShop();
  await openTables({ ...table, id: undefined }, '桌贴3');
  expect(tips()).toEqual(['下载失败', '生成失败', '桌贴信息无效']);
  expect(store.getState()).toBe(before);
});

const range = (table_prefix: string, min_table: string, max_table: string) => ({
  ...{ is_batch: '1' as const, table_no: '', table_prefix, min_table, max_table },
});

test.each([
  [range('A', '1', '3'), 'A1、A2、A3'],
  [range('A', '1', '21'), 'A1至A21（共21个）'],
  [range('A', '5', '3'), 'A5-3'],
  [range('', '1', '999999999'), '1-999999999'],
  [range('', '', ''), '-'],
  [{ ...range('', '', ''), is_batch: '0' as const, table_no: '8' }, '8'],
])('%j reads %s', (codes, text) => {
  expect(describeScanTableNumbers(codes)).toBe(text);
});

test('codes that do not name their table are counted through the range, and then by themselves', () => {
  const codes = [{ pic: 'a' }, { pic: 'b' }, { pic: 'c' }];
  expect(labelsOf(codes, range('', '3', '4'))).toEqual(['桌号3', '桌号4', '第3张']);
  expect(labelsOf([{ pic: 'a', table_no: '7' }, { pic: 'b' }])).toEqual(['桌号7', '第2张']);
});

test('a code says the table on which it stands now, and a missing one shifts no label', async () => {
  const { range: codes, table } = await opened();
  const { store, openTables } = createQrPreview();
  const labels = () => store.getState().shown?.pictures.map(({ label }) => label);
  // Another phone has changed both since the list was loaded.
  const [first, , third] = tableCodesOf(simulator.world.at());
  Object.assign(first ?? {}, { table_prefix: '', min_table: '3', max_table: '5' });
  Object.assign(third ?? {}, { table_no: '15' });
  await openTables(table, '桌贴3');
  expect(labels()).toEqual(['桌号15']);

  const answer = { flag: 1, data: [{ pic: 'a.png' }, { pic: '' }, { pic: 'c.png' }] };
  simulator.next({ path: PATHS.scanTableQrCodeTable, answer });
  await openTables(codes, '桌贴1');
  expect(labels()).toEqual(['桌号3', '桌号5']);
});

test('what was typed for the first codes of a shop is there again, and for no others', async () => {
  const { entries } = await opened();
  const none = createTableCodes();
  createTableCodesForm(none).change({ table_no: '12' });
  expect(createTableCodesForm(none).store.getState().table_no).toBe('12');
  expect(createTableCodesForm(entries).store.getState().table_no).toBe('');
  shopChanged.emit();
  expect(createTableCodesForm(none).store.getState().table_no).toBe('');
});
