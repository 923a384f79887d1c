import { waitFor } from '@testing-library/react-native';
import { type Dish, fillMenu, menuOf, type Size } from '../../../simulator/goods/menu';
import { deskOf, wayOf } from '../../../test/deskOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { newAttrGroup } from '../editor/attrGroup';
import { newSpecLine, type SpecLine } from '../editor/specLine';
import type { GoodsDesk } from '../goodsDesk';
import { createGoodsForm, type GoodsForm } from './goodsForm';
import type { GoodsFormValues } from './goodsFormValues';
import { OPENING_GOODS_FORM } from './openingGoodsForm';

const simulator = useSimulator();
const tips = useTips();
const menu = () => menuOf(simulator.world.at());

beforeEach(() => {
  return logInAs('13800138000');
});

function openForm(gdCode?: string, desk = deskOf()) {
  desk.pages.open(gdCode ? { name: 'goodsEdit', gdCode } : { name: 'goodsAdd' });
  const way = wayOf(desk);
  const { faultOf } = OPENING_GOODS_FORM;
  const form = createGoodsForm({ desk, way, gdCode, faultOf });
  const stop = form.start();
  const leave = () => {
    way.back();
    stop();
  };
  return { desk, form, leave };
}

const shownPages = ({ pages }: GoodsDesk) => pages.store.getState().map(({ page }) => page.name);

const settled = (form: GoodsForm) =>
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
  expect(shownPages(desk)).toEqual([]);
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
  expect(tips()).toEqual(['保存成功']);
  expect(tips.titles()).toEqual([expect.stringMatching(/^商品「.+」$/)]);
});

test.each([
  ['sold more than it had', ({ sizes: [size] }: Dish) => Object.assign(size ?? {}, SOLD_OUT)],
  [
    'of which one may take two flavours',
    ({ choices: [choice] }: Dish) =>
      Object.assign(choice ?? {}, { isMust: false, least: 0, most: 2 }),
  ],
  ['in packings of three', (dish: Dish) => Object.assign(dish, { portionsPerPacking: 3 })],
  ['of which an order holds two', (dish: Dish) => Object.assign(dish, { mostPerOrder: 2 })],
])('a dish %s stays so when it is saved untouched', async (_, prepare) => {
  const [dish] = menu().dishes;
  if (dish) prepare(dish);
  const before = structuredClone({ ...dish, picture: '' });
  const { form } = openForm(String(dish?.code));
  await settled(form);
  await form.save();
  expect({ ...dish, picture: '' }).toEqual(before);
  expect(simulator.log.at(-1)?.path).toContain(PATHS.shopGoodEditModify);
});

const SOLD_OUT = { isUnlimited: false, stock: -2 };

/** What another phone, or the customers, do to the second dish while its form is open here. */
type Meanwhile = (dish: Dish, small: Size, large: Size) => unknown;

test.each<[string, Meanwhile]>([
  ['taken off the shelf', (_, small) => Object.assign(small, { onShelf: false })],
  ['sold', (_, small) => Object.assign(small, { isUnlimited: false, stock: 2 })],
  ['given another price', (_, small) => Object.assign(small, { price: 9900 })],
  ['given a size', ({ sizes }, small) => sizes.push({ ...small, code: 7n, name: '特大份' })],
  ['left with one size', ({ sizes }) => sizes.pop()],
  ['out of chilli', ({ choices }) => Object.assign(choices[0]?.options[1] ?? {}, OUT)],
  ['renamed', (dish) => Object.assign(dish, { name: '新菜名' })],
])('a dish that is %s meanwhile stays so when its description is saved', async (_, change) => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  const [small, large] = dish?.sizes ?? [];
  if (!dish || !small || !large) throw new Error('No dish has two sizes.');
  const { form } = openForm(String(dish.code));
  await settled(form);
  form.change({ detail: '不辣' });
  change(dish, small, large);
  const expected = structuredClone({ ...dish, picture: '', detail: '不辣' });
  await form.save();
  expect({ ...dish, picture: '' }).toEqual(expected);
});

const OUT = { isSoldOut: true };

/** The next save is done, but neither its answer comes nor that to the look for it. */
function loseSave(): void {
  simulator.next({ path: PATHS.shopGoodEditdetail });
  simulator.next({ path: PATHS.shopGoodEditdetail, cut: true });
  simulator.next({ path: PATHS.shopGoodEditModify, lost: true });
}

const changeSizes = (form: GoodsForm, change: (lines: readonly SpecLine[]) => SpecLine[]) => {
  const { specs } = form.store.getState();
  form.change({ specs: { ...specs, specLines: change(specs.specLines) } });
};

test.each<[string, (added: SpecLine) => SpecLine[], string[]]>([
  ['saved again', (added) => [added], ['特大份']],
  ['renamed', (added) => [{ ...added, specification: '全家份' }], ['全家份']],
  ['taken out again', () => [], []],
])('a size whose answer was lost is there once when it is %s', async (_, change, names) => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  const { form } = openForm(String(dish?.code));
  await settled(form);
  const added = { ...newSpecLine('特大份'), salePrice: '30.50' };
  changeSizes(form, (lines) => [...lines, added]);
  loseSave();
  await form.save();
  changeSizes(form, (lines) => [...lines.slice(0, 2), ...change(added)]);
  await form.save();
  expect(dish?.sizes.map(({ name }) => name)).toEqual(['小份', '大份', ...names]);
});

type Typed = Pick<GoodsFormValues, 'specs' | 'packingFee'>;

const addOnsOf = ({ specs }: Typed) => ({
  specs: {
    ...specs,
    attrFeed: [...specs.attrFeed, { ...newAttrGroup(), attributeTypeName: '主食' }],
  },
});
const sizesOf = ({ specs }: Typed) => ({
  specs: {
    ...specs,
    specLines: [...specs.specLines, { ...newSpecLine('特大份'), salePrice: '30.50' }],
  },
});

test.each<[string, (form: Typed) => Partial<Typed>]>([
  ['packing fee', () => ({ packingFee: '5' })],
  ['size', sizesOf],
  ['group of add-ons', addOnsOf],
])('a new %s is saved although no answer came', async (_, change) => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  const { desk, form } = openForm(String(dish?.code));
  await settled(form);
  form.change(change(form.store.getState()));
  simulator.next({ path: PATHS.shopGoodEditModify, lost: true });
  await form.save();
  expect([tips(), shownPages(desk)]).toEqual([[], []]);
});

test('a new size that takes the name of a renamed one is a size of its own', async () => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  const codes = dish?.sizes.map(({ code }) => code);
  const { form } = openForm(String(dish?.code));
  await settled(form);
  changeSizes(form, ([small, large]) => [
    small as SpecLine,
    { ...(large as SpecLine), specification: '特大份' },
    { ...newSpecLine('大份'), salePrice: '20' },
  ]);
  await form.save();
  expect(dish?.sizes.map(({ name }) => name)).toEqual(['小份', '特大份', '大份']);
  expect(dish?.sizes.map(({ code }) => code)).toEqual([...(codes ?? []), expect.any(BigInt)]);
  expect(codes).not.toContain(dish?.sizes.at(-1)?.code);
});

test('who takes back a change whose answer was lost has it taken back', async () => {
  const [dish] = menu().dishes;
  const { form } = openForm(String(dish?.code));
  await settled(form);
  const { detail } = form.store.getState();
  form.change({ detail: '不辣' });
  loseSave();
  await form.save();
  expect(dish?.detail).toBe('不辣');
  form.change({ detail });
  await form.save();
  expect(dish?.detail).toBe(detail);
});

test('a size that another phone took out comes back for who has changed it', async () => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  const { form } = openForm(String(dish?.code));
  await settled(form);
  form.changeOnlySpec({ stock: '5' });
  dish?.sizes.pop();
  await form.save();
  expect(dish?.sizes).toMatchObject([{ stock: 5 }, { name: '大份', stock: 5, isUnlimited: false }]);
});

test.each(['before', 'after'])(
  'a dish that goes off the shelf just %s a save stays off',
  async (when) => {
    const [dish] = menu().dishes;
    const { desk, form } = openForm(String(dish?.code));
    await settled(form);
    desk.batch.toggle(String(dish?.code));
    form.change({ detail: '不辣' });
    simulator.next({ path: PATHS.shopGoodBatchLaunch, delay: 50 });
    simulator.next({ path: PATHS.shopGoodEditModify, delay: 100 });
    const acts = [() => desk.batch.launch(0), form.save];
    if (when === 'after') acts.reverse();
    await Promise.all(acts.map((begin) => begin()));
    expect(dish).toMatchObject({ detail: '不辣', sizes: [{ onShelf: false }] });
  },
);

test.each([
  [{ packingFee: '1,5' }, '打包费请填数字，如 2.5'],
  [{ isRestricted: true, restrictionNum: '1.5' }, '请填写每单限购数量'],
  [{ salePrice: '12,5' }, '请为规格「默认」填写有效售价'],
  [{ stock: '12.5' }, '请为规格「默认」填写有效库存，或留空表示不限库存'],
])('what is typed as %j is not guessed at', async (typed, fault) => {
  const { form } = openForm();
  fill(form, '蛋炒饭');
  const { salePrice = '12', stock = '', ...change } = { salePrice: '12', stock: '', ...typed };
  form.changeOnlySpec({ salePrice, stock });
  form.change(change);
  await form.save();
  expect(tips()).toEqual([fault]);
});

test.each([PATHS.shopGoodEditdetail, PATHS.shopGoodListInfo])(
  'a dish of which %s fails is not opened',
  async (path) => {
    simulator.next({ path, answer: { code: 1, msg: '忙' } });
    const { desk, form } = openForm(String(menu().dishes[0]?.code));
    await new Promise<void>((resolve) => {
      desk.pages.store.subscribe(() => resolve());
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
    isRestricted: true,
    specs: { specLines, attrNoFeed: [], attrFeed: [] },
  });
  form.picture.know('https://a/1.png');
  await form.save();
  expect(tips()).toEqual(['请填写每单限购数量']);

  form.change({ restrictionNum: '2', packingFee: '1。5' });
  const count = menu().dishes.length;
  const saves = [form.save(), form.save()];
  leave();
  desk.pages.open({ name: 'categories' });
  await Promise.all(saves);
  expect(menu().dishes).toHaveLength(count + 1);
  expect(menu().dishes.at(-1)).toMatchObject({
    name: '蛋炒饭',
    mostPerOrder: 2,
    packingFee: 150,
    sizes: [{ name: '默认', price: 1200, isUnlimited: true }],
  });
  expect(shownPages(desk)).toEqual(['categories']);
});

function fill(form: GoodsForm, name: string): void {
  form.change({ name, tagCode: String(menu().categories[1]?.code) });
  form.picture.know('https://a/1.png');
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
  expect(shownPages(desk)).toEqual([]);
  expect(menu().dishes).toHaveLength(count + 1);
});

test('a price that was saved is seen on a long menu, also where nobody answers what it is now', async () => {
  fillMenu(menu(), 200, 2);
  const dish = menu().dishes.find(({ sizes }) => sizes.length === 1);
  const { desk, form } = openForm(String(dish?.code));
  await desk.menu.loadFromTop();
  await settled(form);
  form.changeOnlySpec({ salePrice: '77' });
  simulator.next({ path: PATHS.shopGoodListInfo });
  simulator.next({ path: PATHS.shopGoodListInfo, cut: true, times: 9 });
  await form.save();
  const goods = () => desk.menu.store.getState().items.flatMap(({ goodsList }) => goodsList);
  const shown = () => goods().find(({ gdCode }) => gdCode === String(dish?.code));
  await waitFor(() => expect(shown()?.skuList[0]?.salePrice).toBe('77.00'));
});

test('the first dish of a shop waits until its category was made', async () => {
  const { desk, form, leave } = openForm();
  form.change({ name: '蛋炒饭' });
  leave();
  await desk.menu.reload();
  const { form: next, leave: leaveNext } = openForm(undefined, desk);
  expect(next.store.getState().name).toBe('蛋炒饭');
  // Now there are categories: who leaves has made up their mind.
  leaveNext();
  expect(openForm(undefined, desk).form.store.getState().name).toBe('');
});

test('a dish that the menu shows late is found by the next form', async () => {
  const count = menu().dishes.length;
  const { desk, form, leave } = openForm();
  fill(form, '蛋炒饭');
  await desk.menu.reload();
  // The look before it is sent, and the menu below the form that is left.
  simulator.next({ path: PATHS.goodsList, times: 2 });
  simulator.next({ path: PATHS.goodsList, answer: { code: 0, data: [] } });
  simulator.next({ path: PATHS.shopGoodAdd, lost: true });
  const saving = form.save();
  leave();
  await saving;
  const { form: next } = openForm(undefined, desk);
  await next.save();
  expect(menu().dishes).toHaveLength(count + 1);
  expect(tips().at(-1)).toBe('上次已保存成功；如之后改过内容，请核对');
});

test('a dish that was refused once and then saved does not stand in the next form', async () => {
  const { desk, form } = openForm();
  fill(form, '蛋炒饭');
  simulator.next({ path: PATHS.shopGoodAdd, answer: { code: 1, msg: '系统繁忙' } });
  await form.save();
  await form.save();
  expect(menu().dishes.at(-1)).toMatchObject({ name: '蛋炒饭' });
  const { form: next } = openForm(undefined, desk);
  expect(next.store.getState().name).toBe('');
});

test('a new dish that is refused after its form was left is named, and there in the next form', async () => {
  const { desk, form, leave } = openForm();
  const tagCode = String(menu().categories[1]?.code);
  form.change({ name: '蛋炒饭', tagCode });
  form.picture.know('https://a/1.png');
  form.changeOnlySpec({ salePrice: '12' });
  simulator.next({ path: PATHS.shopGoodAdd, answer: { code: 1, msg: '系统繁忙' } });
  const saving = form.save();
  leave();
  await saving;
  expect([...tips.titles(), ...tips()]).toEqual(['商品「蛋炒饭」', '系统繁忙']);

  const { form: next } = openForm(undefined, desk);
  expect(next.store.getState()).toMatchObject({
    name: '蛋炒饭',
    specs: { specLines: [{ salePrice: '12' }] },
  });
  desk.search('面');
  await next.save();
  expect(menu().dishes.at(-1)).toMatchObject({ name: '蛋炒饭' });
  // It is seen on the menu, and the next form is a new one.
  expect(desk.view.getState()).toEqual({ statusTab: 'all', searchText: '', tagCode });
  expect(openForm(undefined, desk).form.store.getState().name).toBe('');
});

const upload = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));

test('the picture that is seen is saved, also where it did not get there before', async () => {
  const [dish] = menu().dishes;
  const { form } = openForm(String(dish?.code));
  await settled(form);
  simulator.next({ path: upload, cut: true });
  await form.picture.add('file:///1.jpg');
  await form.save();
  const { photo, url } = form.picture.store.getState();
  expect(photo).toBe('file:///1.jpg');
  expect([dish?.picture, url]).toEqual([url, expect.stringMatching(/^http/)]);
});

test('a picture that could not be sent is told of once, and there in the next form', async () => {
  const { desk, form, leave } = openForm();
  fill(form, '蛋炒饭');
  simulator.next({ path: upload, delay: 50, cut: true });
  const adding = form.picture.add('file:///1.jpg');
  await form.save();
  await adding;
  expect(tips()).toEqual([expect.stringContaining('图床上传')]);
  simulator.next({ path: upload, cut: true });
  const saving = form.save();
  leave();
  await saving;
  const { form: next } = openForm(undefined, desk);
  expect(next.picture.store.getState().photo).toBe('file:///1.jpg');
  await next.save();
  expect(menu().dishes.at(-1)?.picture).toMatch(/^http/);
});
