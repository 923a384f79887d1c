import { menuOf } from '../../simulator/goods/menu';
import { deskOf, wayOf } from '../../test/deskOf';
import { logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { PATHS } from '../net/paths';
import { shopChanged } from '../session/appEvents';
import { pickNewPhoto } from '../ui/photos/photoPickers';
import { changeGoodsPicture } from './changeGoodsPicture';
import { createGoodsForm } from './form/goodsForm';
import type { GoodsDesk } from './goodsDesk';

jest.mock('../ui/photos/photoPickers', () => ({ pickNewPhoto: jest.fn() }));

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

const menu = () => menuOf(simulator.world.at());
const [firstDish, firstSize] = [
  () => String(menu().dishes[0]?.code),
  () => String(menu().dishes[0]?.sizes[0]?.code),
];

async function openForm(desk: GoodsDesk, gdCode?: string) {
  desk.pages.open(gdCode ? { name: 'goodsEdit', gdCode } : { name: 'goodsAdd' });
  const form = createGoodsForm({ desk, way: wayOf(desk), gdCode, faultOf: () => undefined });
  form.start();
  while (form.store.getState().isLoading) await new Promise((resolve) => setTimeout(resolve, 1));
  return form;
}

/** What is begun in one shop, in several steps, the first of which is slow. */
const CHAINS: [string, string, (desk: GoodsDesk) => Promise<() => unknown>][] = [
  ['a new dish', PATHS.goodsList, async (desk) => (await openForm(desk)).save],
  ['a dish', PATHS.shopGoodListInfo, async (desk) => (await openForm(desk, firstDish())).save],
  [
    'a dish off the shelf',
    PATHS.shopGoodListInfo,
    async (desk) => {
      (await openForm(desk, firstDish())).takeOffShelf();
      return () => tips.press('下架');
    },
  ],
  [
    'a dish that waits for the save of its form',
    PATHS.shopGoodEditModify,
    async (desk) => {
      const form = await openForm(desk, firstDish());
      return () => {
        desk.batch.toggle(firstDish());
        return Promise.all([form.save(), desk.batch.launch(0)]);
      };
    },
  ],
  [
    'a category',
    PATHS.shopTagList,
    async (desk) => () => desk.categories.save({ businessType: '' }, '早餐'),
  ],
  [
    'a picture',
    '/img/upload/',
    async () => () => {
      jest.mocked(pickNewPhoto).mockImplementationOnce((take) => take('a.png'));
      changeGoodsPicture({ gdCode: firstDish(), skuList: [] }, firstSize(), () => {});
    },
  ],
];

const CHANGES = [
  PATHS.shopGoodAdd,
  PATHS.shopGoodEditModify,
  PATHS.shopGoodBatchLaunch,
  PATHS.changeGoodsStatus,
  PATHS.shopTagAdd,
];

test.each(CHAINS)('%s that is begun in one shop never arrives in the next', async (...chain) => {
  const [, slowStep, begin] = chain;
  const press = await begin(deskOf());
  simulator.next({ path: slowStep, delay: 30 });
  const answered = press();
  await new Promise((resolve) => setTimeout(resolve, 15));
  expect(simulator.log.at(-1)?.path).toContain(slowStep);
  const { length } = simulator.log;
  shopChanged.emit();
  await answered;
  await new Promise((resolve) => setTimeout(resolve, 50));
  const later = simulator.log.slice(length).map(({ path }) => path);
  expect(later.filter((path) => CHANGES.some((change) => path.endsWith(change)))).toEqual([]);
});
