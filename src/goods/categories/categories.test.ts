import { waitFor } from '@testing-library/react-native';
import { deskOf } from '../../../test/deskOf';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { shopTagDelete } from '../../api/goods/goodsCategories';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';

const simulator = useSimulator();
const tips: string[] = [];

beforeEach(async () => {
  tips.length = 0;
  // Answers every question with the last button: "删除".
  registerAlertPresenter(({ message, buttons }) => {
    tips.push(message);
    void buttons.at(-1)?.onPress?.('');
  });
  await logInAs('13800138000');
});

async function openCategories(requestType = '0') {
  const desk = deskOf(undefined, requestType);
  const categories = desk.categories;
  await desk.menu.reload();
  const shown = () => desk.menu.store.getState().items.filter(isNamedCategory);
  return {
    ...categories,
    rows: desk.menu,
    shown,
    names: () => shown().map(({ tagName }) => tagName),
  };
}

test('a category is made, moved and deleted, and the menu follows', async () => {
  const { save, move, remove, rows, shown, names } = await openCategories();
  const before = names();
  expect(await save({ businessType: '' }, '  ')).toBe(false);
  expect(await save({ businessType: '' }, ' 早餐 ')).toBe(true);
  expect(simulator.log.find(({ data }) => data?.tagName)?.data).toMatchObject({
    tagName: '早餐',
    businessType: '10005',
  });
  await rows.loadFromTop();
  expect(names()).toEqual([...before, '早餐']);

  expect(await move(shown(), before.length, 0)).toBe(true);
  await rows.loadFromTop();
  expect(names()).toEqual(['早餐', ...before]);

  const [breakfast] = shown();
  if (breakfast) remove(breakfast);
  await allAnswered();
  await rows.loadFromTop();
  expect(names()).toEqual(before);
  expect(tips).toEqual(['请输入分类名称', '确定删除分类「早餐」？']);
});

test('a new name is known although the list cannot be loaded again', async () => {
  const { save, shown, names } = await openCategories();
  simulator.next({ path: PATHS.shopTagList, cut: true, times: 4 });
  await save({ tagCode: shown()[0]?.tagCode, businessType: '' }, '锅底');
  expect(names()[0]).toBe('锅底');
});

test('a category whose answer was lost is there, and not refused for its own name', async () => {
  const { save } = await openCategories();
  simulator.next({ path: PATHS.shopTagAdd, lost: true });
  expect(await save({ businessType: '' }, '早餐')).toBe(true);
  expect(tips).toEqual([]);
});

test('a new category is sent again, although the service never lists the categories alone', async () => {
  const { save } = await openCategories();
  simulator.next({ path: PATHS.shopTagList, times: 9, answer: { code: 1, msg: '暂无权限' } });
  simulator.next({ path: PATHS.shopTagAdd, cut: true });
  expect(await save({ businessType: '' }, '早餐')).toBe(false);
  expect(await save({ businessType: '' }, '早餐')).toBe(true);
});

test('a category that was hidden although the answer was lost is said to be hidden', async () => {
  const { toggle, shown } = await openCategories();
  const [first] = shown();
  simulator.next({ path: PATHS.shopTagModify, lost: true });
  if (first) toggle(first);
  await waitFor(() => expect(shown()[0]?.display).toBe('0'));
  expect(tips).toEqual([]);
});

test('a refused change leaves the list as it was and is told', async () => {
  const { toggle, shown, names } = await openCategories('1');
  const before = names();
  const [first] = shown();
  simulator.next({ path: PATHS.shopTagModify, answer: { code: 1, msg: '店铺审核中' } });
  if (first) toggle(first);
  await allAnswered();
  expect(tips).toEqual(['店铺审核中']);
  expect(shown()[0]?.display).toBe('1');
  expect(names()).toEqual(before);
  expect(first?.sort).toBe('1');
});

test('a category that is gone already leaves the list, although deleting it is refused', async () => {
  const { save, remove, rows, shown, names } = await openCategories();
  const before = names();
  await save({ businessType: '' }, '早餐');
  await rows.loadFromTop();
  const breakfast = shown().at(-1);
  // The answer to an earlier press was lost.
  await shopTagDelete(breakfast?.tagCode ?? '');
  if (breakfast) remove(breakfast);
  await waitFor(() => expect(names()).toEqual(before));
  expect(tips).toEqual(['确定删除分类「早餐」？', '分类不存在']);
});
