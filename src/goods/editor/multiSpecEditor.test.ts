import { showTip } from '../../ui/dialogs';
import { type AttrGroup, newAttrGroup } from './attrGroup';
import { createMultiSpecEditor, type MultiSpecEditorState } from './multiSpecEditor';
import { multiSpecFault } from './multiSpecFault';
import { newSpecLine } from './specLine';

jest.mock('../../ui/dialogs', () => ({ showTip: jest.fn() }));
const tips = () => jest.mocked(showTip).mock.calls.map(([, message]) => message);
beforeEach(() => jest.clearAllMocks());

const line = (specification: string, salePrice = '1') => ({
  ...newSpecLine(specification),
  salePrice,
});

function group(attributeTypeName: string, options: string[], more: Partial<AttrGroup> = {}) {
  return {
    ...newAttrGroup(),
    attributeTypeName,
    options: options.map((text, index) => {
      const [name = '', salePrice = ''] = text.split('/');
      return { id: String(index), name, salePrice, saleStatus: 1 as const };
    }),
    ...more,
  };
}

const dish = (parts: Partial<MultiSpecEditorState>) => ({
  specLines: [line('默认')],
  attrNoFeed: [],
  attrFeed: [],
  ...parts,
});

test.each<[string | undefined, Partial<MultiSpecEditorState>]>([
  [undefined, {}],
  [undefined, { specLines: [line('默认', '1,280.5')] }],
  ['请填写规格 1 的名称', { specLines: [line(' ')] }],
  ['多规格下，第 2 个规格名称不可为「默认」或空白', { specLines: [line('大'), line(' 默认 ')] }],
  ['请为规格「中」填写有效售价', { specLines: [line('大'), line('中', '-1'), line('大')] }],
  ['请为规格「大」填写有效售价', { specLines: [line('大', '12,5')] }],
  [
    '请为规格「大」填写有效库存，或留空表示不限库存',
    { specLines: [{ ...line('大'), stock: '1e3' }] },
  ],
  ['规格名称「大」重复', { specLines: [line('大'), line(' 大 ')] }],
  ['规格名称「2」重复', { specLines: [line('大'), line('2'), line('大'), line('2')] }],
  [undefined, { attrNoFeed: [group(' ', [' '])], attrFeed: [group('', ['/ '])] }],
  ['请补全商品属性（属性名称与所有选项）', { attrNoFeed: [group('辣度', [])] }],
  ['属性「辣度」下选项「微辣」重复', { attrNoFeed: [group('辣度', ['微辣', '微辣 '])] }],
  ['请至少添加一个小料选项', { attrFeed: [group('加料', [])] }],
  ['请补全加料（加料组名称与各小料名称）', { attrFeed: [group('', ['椰果/2'])] }],
  ['加料「椰果」请填写有效售价', { attrFeed: [group('加料', ['椰果/1.234'])] }],
  ['必选加料时请设置最少选择数量', { attrFeed: [group('加料', ['椰果'], { mustSelect: true })] }],
  [
    '最少选择数量不能大于最多选择数量',
    { attrFeed: [group('加料', ['椰果'], { minBuyLimit: 3, maxBuyLimit: 2 })] },
  ],
  [
    '属性/加料组名称「加料」重复',
    { attrNoFeed: [group('加料', ['甜'])], attrFeed: [group('加料', ['椰果/0.00'])] },
  ],
])('says %s', (fault, parts) => {
  expect(multiSpecFault(dish(parts))).toBe(fault);
});

test('the last line stays, twenty are the most, and each keeps its own key', () => {
  const editor = createMultiSpecEditor(dish({}));
  const [first] = editor.store.getState().specLines;
  editor.removeSpecLine(first?.key ?? '');
  for (let count = 0; count < 20; count += 1) editor.addSpecLine();
  const { specLines } = editor.store.getState();
  expect(new Set(specLines.map(({ key }) => key)).size).toBe(20);
  expect(tips()).toEqual(['最少添加一个规格～', '最多添加 20 个规格']);
});

test('the least and the most never cross', () => {
  const editor = createMultiSpecEditor(dish({ attrFeed: [group('加料', [], { maxBuyLimit: 3 })] }));
  const shown = () => editor.store.getState().attrFeed[0] ?? newAttrGroup();
  editor.setMustSelect(shown().id, true);
  editor.setBuyLimit(shown(), 'min', 5);
  expect(shown()).toMatchObject({ minBuyLimit: 1, maxBuyLimit: 3 });
  editor.setBuyLimit(shown(), 'max');
  editor.setBuyLimit(shown(), 'min', 5);
  editor.setBuyLimit(shown(), 'max', 4);
  expect(shown()).toMatchObject({ minBuyLimit: 5, maxBuyLimit: undefined });
  editor.setMustSelect(shown().id, false);
  expect(shown().minBuyLimit).toBeUndefined();
  expect(tips()).toEqual(['最少选择数量不能大于最多选择数量', '最多选择数量不能小于最少选择数量']);
});

test('an option is taken only when it can be told from the others and priced', () => {
  const addOns = group('加料', ['椰果/2']);
  const editor = createMultiSpecEditor(dish({ attrFeed: [addOns] }));
  const put = (name: string, salePrice = '', id = 'new') =>
    editor.putOption('attrFeed', addOns, { id, name, salePrice, saleStatus: 1 });
  expect([put(''), put('一二三四五六七八九十多'), put('珍珠', '.5'), put('椰果')]).toEqual(
    Array(4).fill(false),
  );
  expect(tips()).toEqual([
    '选项名称不能为空',
    '加料名称不超过10个字',
    '商品售价为最多2位小数正数',
    '小料选项名称“椰果”重复了哦',
  ]);
  expect(put('椰果', '3', '0')).toBe(true);
  expect(editor.store.getState().attrFeed[0]?.options).toMatchObject([{ salePrice: '3' }]);
  expect(addOns.options).toMatchObject([{ salePrice: '2' }]);
});
