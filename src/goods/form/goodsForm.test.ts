import { menuOf } from '../../../simulator/goods/menu';
import { deskOf } from '../../../test/deskOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createGoodsForm } from './goodsForm';
import { OPENING_GOODS_FORM } from './openingGoodsForm';

const simulator = useSimulator();
const tips = useTips();
const menu = () => menuOf(simulator.world.at());

beforeEach(() => {
  return logInAs('13800138000');
});

function openForm(gdCode?: string) {
  const desk = deskOf();
  desk.open(gdCode ? { screen: 'goodsEdit', gdCode } : { screen: 'goodsAdd' });
  const { faultOf } = OPENING_GOODS_FORM;
  const form = createGoodsForm({ desk, gdCode, faultOf });
  return { desk, form, leave: form.start() };
}

const settled = (form: ReturnType<typeof createGoodsForm>) =>
  new Promise<void>((resolve) => {
    if (!form.store.getState().isLoading) resolve();
    else form.store.subscribe(({ isLoading }) => isLoading || resolve());
  });

test('a new price leaves everything else of a dish as it was', async () => {
  const dish = menu().dishes.find(({ sizes, choices }) => sizes.length > 1 && choices.length > 1);
  const [first, ...others] = dish?.sizes ?? [];
  const before = structuredClone({ ...dish, picture: '' });
  const { desk, form } = openForm(String(dish?.code));
  await settled(form);
  const { specs } = form.store.getState();
  const specLines = specs.specLines.map((line, index) =>
    index === 0 ? { ...line, salePrice: '1,280' } : line,
  );
  form.change({ specs: { ...specs, specLines } });
  await form.save();
  expect({ ...dish, picture: '' }).toEqual({
    ...before,
    sizes: [{ ...first, price: 128_000 }, ...others],
  });
  expect(desk.pages.getState()).toEqual([]);
});

test('a form that is opened while a new price is on its way does not undo it', async () => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length === 1);
  const gdCode = String(dish?.code);
  const first = openForm(gdCode);
  await settled(first.form);
  first.form.changeOnlySpec({ salePrice: '99' });
  simulator.next({ path: PATHS.shopGoodEditModify, delay: 100 });
  const saving = first.form.save();
  first.leave();

  const { form } = openForm(gdCode);
  await settled(form);
  form.change({ name: '新菜名' });
  await form.save();
  await saving;
  expect(dish).toMatchObject({ name: '新菜名', sizes: [{ price: 9900 }] });
  // Nothing else says so to who has left.
  expect(tips()).toEqual([expect.stringMatching(/^商品「.+」\n保存成功$/)]);
});

test.each([PATHS.shopGoodEditdetail, PATHS.shopGoodListInfo])(
  'a dish of which %s fails is not opened',
  async (path) => {
    simulator.next({ path, answer: { code: 1, msg: '忙' } });
    const { desk, form } = openForm(String(menu().dishes[0]?.code));
    await new Promise<void>((resolve) => {
      desk.pages.subscribe(() => resolve());
    });
    expect(form.store.getState().isLoading).toBe(true);
    expect(tips()).toEqual(['忙']);
  },
);

test('a second press makes no second dish, and who has left the form is not called back', async () => {
  const { desk, form, leave } = openForm();
  const [category] = menu().categories;
  const specLines = form.store
    .getState()
    .specs.specLines.map((line) => ({ ...line, salePrice: '12' }));
  form.change({
    name: '蛋炒饭',
    tagCode: String(category?.code),
    thumbnail: 'https://a/1.png',
    isRestricted: true,
    specs: { specLines, attrNoFeed: [], attrFeed: [] },
  });
  await form.save();
  expect(tips()).toEqual(['请填写每单限购数量']);

  form.change({ restrictionNum: '2', packingFee: '1.5元' });
  const count = menu().dishes.length;
  const saves = [form.save(), form.save()];
  leave();
  desk.open({ screen: 'categories' });
  await Promise.all(saves);
  expect(menu().dishes).toHaveLength(count + 1);
  expect(menu().dishes.at(-1)).toMatchObject({
    name: '蛋炒饭',
    mostPerOrder: 2,
    packingFee: 150,
    sizes: [{ name: '默认', price: 1200, isUnlimited: true }],
  });
  expect(desk.pages.getState()).toHaveLength(2);
});

function fill(form: ReturnType<typeof createGoodsForm>, name: string): void {
  form.change({ name, tagCode: String(menu().categories[1]?.code), thumbnail: 'https://a/1.png' });
  form.changeOnlySpec({ salePrice: '12' });
}

test('a dish whose answer was lost is there once, beside one that had its name before', async () => {
  const count = menu().dishes.length;
  const { desk, form } = openForm();
  fill(form, String(menu().dishes[0]?.name));
  simulator.next({ path: PATHS.shopGoodAdd, cut: true });
  await form.save();
  expect(tips()).toEqual([expect.stringContaining('无法确认')]);
  simulator.next({ path: PATHS.shopGoodAdd, lost: true });
  await form.save();
  expect(desk.pages.getState()).toEqual([]);
  expect(menu().dishes).toHaveLength(count + 1);
});

test('the first dish of a shop waits until its category was made', async () => {
  const { desk, form, leave } = openForm();
  form.change({ name: '蛋炒饭' });
  leave();
  await desk.menu.reload();
  const next = createGoodsForm({ desk, faultOf: OPENING_GOODS_FORM.faultOf });
  const leaveNext = next.start();
  expect(next.store.getState().name).toBe('蛋炒饭');
  // Now there are categories: who leaves has made up their mind.
  leaveNext();
  expect(desk.unsavedDish).toBeUndefined();
});

test('a dish that the menu shows late is found by the next form', async () => {
  const count = menu().dishes.length;
  const { desk, form, leave } = openForm();
  fill(form, '蛋炒饭');
  simulator.next({ path: PATHS.goodsList });
  simulator.next({ path: PATHS.goodsList, answer: { code: 0, data: [] } });
  simulator.next({ path: PATHS.shopGoodAdd, lost: true });
  const saving = form.save();
  leave();
  await saving;
  const next = createGoodsForm({ desk, faultOf: OPENING_GOODS_FORM.faultOf });
  next.start();
  await next.save();
  expect(menu().dishes).toHaveLength(count + 1);
  expect(tips().at(-1)).toBe('上次提交的商品已发布，请核对商品内容');
});

test('a dish that was refused once and then saved does not stand in the next form', async () => {
  const { desk, form } = openForm();
  fill(form, '蛋炒饭');
  simulator.next({ path: PATHS.shopGoodAdd, answer: { code: 1, msg: '系统繁忙' } });
  await form.save();
  await form.save();
  expect(menu().dishes.at(-1)).toMatchObject({ name: '蛋炒饭' });
  const next = createGoodsForm({ desk, faultOf: OPENING_GOODS_FORM.faultOf });
  expect(next.store.getState().name).toBe('');
});

test('a new dish that is refused after its form was left is named, and there in the next form', async () => {
  const { desk, form, leave } = openForm();
  const tagCode = String(menu().categories[1]?.code);
  form.change({ name: '蛋炒饭', tagCode, thumbnail: 'https://a/1.png' });
  form.changeOnlySpec({ salePrice: '12' });
  simulator.next({ path: PATHS.shopGoodAdd, answer: { code: 1, msg: '系统繁忙' } });
  const saving = form.save();
  leave();
  await saving;
  expect(tips()).toEqual(['商品「蛋炒饭」\n系统繁忙']);

  const next = createGoodsForm({ desk, faultOf: OPENING_GOODS_FORM.faultOf });
  next.start();
  expect(next.store.getState()).toMatchObject({
    name: '蛋炒饭',
    specs: { specLines: [{ salePrice: '12' }] },
  });
  desk.search('面');
  await next.save();
  expect(menu().dishes.at(-1)).toMatchObject({ name: '蛋炒饭' });
  // It is seen on the menu, and the next form is a new one.
  expect(desk.view.getState()).toEqual({ statusTab: 'all', searchText: '', tagCode });
  const { store } = createGoodsForm({ desk, faultOf: OPENING_GOODS_FORM.faultOf });
  expect(store.getState().name).toBe('');
});
