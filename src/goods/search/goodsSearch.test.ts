import { createStore } from 'zustand/vanilla';
import { logInAs, useSimulator } from '../../../test/simulator';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { PATHS } from '../../net/paths';
import { createGoodsDesk, type GoodsAccount } from '../goodsDesk';
import { createGoodsSearch, foundGoods } from './goodsSearch';

const simulator = useSimulator();
const ended = () => new Promise((resolve) => setTimeout(resolve, 600));

test('what is typed is asked for once, after a pause, and a late answer to it is dropped', async () => {
  await logInAs('13800138001');
  const account = createStore<GoodsAccount>(() => ({
    isReady: true,
    roles: getAccountRoles(),
    requestType: '0',
  }));
  const search = createGoodsSearch(createGoodsDesk(account));
  const rows = [{ gdName: '牛腩饭' }, { gdName: '米饭', gdCode: '牛腩' }];
  simulator.next({ path: PATHS.goodsList, answer: { code: 0, data: [{ goodsList: rows }] } });

  search.type('牛');
  search.type('牛腩');
  await ended();
  expect(simulator.log).toHaveLength(1);
  expect(search.store.getState()).toMatchObject({
    isSearching: false,
    fromService: [{ gdName: '牛腩饭' }],
  });

  simulator.next({ path: PATHS.goodsList, delay: 100 });
  const late = search.reload();
  search.type('  ');
  await late;
  await ended();
  expect(search.store.getState()).toEqual({ text: '  ', isSearching: false, fromService: [] });
});

test('a dish that stands in two categories is found once; those without a code all are', () => {
  const dish = (gdCode?: number) => normalizeGoodsListItemFromApi({ gdCode, gdName: '米饭' });
  const menu = [{ goodsList: [dish(1), dish()] }, { goodsList: [dish(1), dish()] }];
  const found = foundGoods(menu, '饭', [dish(1), dish(2)]);
  expect(found.map(({ gdCode }) => gdCode)).toEqual(['1', undefined, undefined, '2']);
});

test('a dish that was found stays where it is when it gets another name', () => {
  const dish = (gdCode: number, gdName: string) =>
    normalizeGoodsListItemFromApi({ gdCode, gdName });
  const menu = [{ goodsList: [dish(1, '牛腩粉'), dish(2, '米饭')] }];
  const found = foundGoods(menu, '饭', [dish(1, '牛腩饭'), dish(2, '米饭')]);
  expect(found.map(({ gdName }) => gdName)).toEqual(['牛腩粉', '米饭']);
});
