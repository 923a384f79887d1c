/*
 * Runs the guide model against simulated answers of the platform and checks which type is chosen,
 * which figures it brings and where the slider stands. The last table checks which template a
 * type's name leads to.
 */
import { allAnswered, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { createGuideModel, shopTemplateOf, shopTypeOptionsOf } from './guideModel';
import { resolveShopTemplateKey } from './shopTypes';

const simulator = useSimulator();

async function openGuide(list: object[]) {
  // Set up before start(), which asks for the estimates at once.
  simulator.next({ path: PATHS.settleIncomeEstimate, answer: { code: 0, value: { list } } });
  const guide = createGuideModel();
  guide.start();
  await allAnswered();
  const { getState } = guide.store;
  return {
    ...guide,
    getState,
    // A false becomes an empty list, which flatMap drops, so the length counts the marked tiles.
    selected: () => shopTypeOptionsOf(getState()).flatMap((each) => each.isSelected || []).length,
  };
}

const western = { type: 3, type_name: '西式快餐', daily_order: 40, unit_price: 28 };
const fruit = { type: 5, type_name: '水果', daily_order: 40, unit_price: 9 };

test("the platform's first type begins, with its own figures in the template of its kind", async () => {
  const { getState } = await openGuide([western, fruit]);
  // n, o and p are the platform's; r is not in its answer and comes from the western template.
  expect(shopTemplateOf(getState())).toMatchObject({ n: '西式快餐', o: 40, p: 28, r: 9000 });
  expect(getState().dailyOrders).toBe(40);
  expect(shopTypeOptionsOf(getState())).toMatchObject([
    { label: '西式快餐', icon: '🌍', isSelected: true },
    { label: '水果', icon: '🧋', isSelected: false },
  ]);
});

test('another type takes the slider back to its own orders, the same one leaves it', async () => {
  const { getState, moveDailyOrders, chooseType } = await openGuide([western, fruit]);
  // Both types have 40 orders, so the slider must be moved away first for the return to 40 to
  // show.
  moveDailyOrders(150);
  chooseType({ selectedType: 3 });
  expect(getState().dailyOrders).toBe(150);
  chooseType({ selectedType: 5 });
  expect(getState().dailyOrders).toBe(40);
});

test('of two types with one number the first gives the figures and both are marked', async () => {
  // The figures come from find, which stops at the first match, while the tiles compare numbers
  // one by one.
  const { getState, selected } = await openGuide([western, { ...fruit, type: 3 }]);
  expect(shopTemplateOf(getState()).p).toBe(28);
  expect(selected()).toBe(2);
});

test('without types of the platform, and after the guide closed, our own serve', async () => {
  const empty = await openGuide([]);
  empty.chooseType({ templateKey: 'bbq' });
  // The bbq template's own 45 orders, as an empty list leaves the state untouched.
  expect(empty.getState().dailyOrders).toBe(45);
  expect(empty.selected()).toBe(1);

  const guide = createGuideModel();
  const stop = guide.start();
  // Closes the guide while the request is still out, so its answer must not reach the store.
  stop();
  await allAnswered();
  expect(guide.store.getState().estimates).toEqual([]);
});

test.each([
  ['奶茶甜品', 'milk_tea'],
  ['校园超市', 'other'],
  ['早餐面点', 'breakfast'],
  ['面包西点', 'noodle'],
  ['甜品轻食', 'dessert'],
  ['西餐', 'western'],
  ['快餐', 'lunch'],
  ['外卖', 'lunch'],
  ['水果', 'milk_tea'],
])('%s looks like %s', (name, key) => {
  expect(resolveShopTemplateKey(name)).toBe(key);
});
