/*
 * Checks how a search in a shop is judged when the answer does not say whether it worked.
 */
import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { shopDetailGoodsInShopSearch } from './shopGoodsSearch';

const simulator = useSimulator();

test('customers have found something when there are rows, whatever else the answer says', async () => {
  const shop = { schoolId: '3307', shopCode: '1068231' };
  const found = await shopDetailGoodsInShopSearch({ ...shop, keyword: '糍粑' });
  expect(found).toMatchObject({ data: { goodsResponses: [{ gdName: '红糖糍粑' }] } });
  const path = PATHS.shopDetailGoodsSearch;
  // An empty list still counts as rows, so finding nothing is a success.
  simulator.next({ path, answer: { value: { goodsResponses: [] } } });
  expect(await shopDetailGoodsInShopSearch(shop)).toMatchObject({ data: { goodsResponses: [] } });
  // Without rows the failure stands and keeps the service's message.
  simulator.next({ path, answer: { msg: '没有这家店' } });
  expect(await shopDetailGoodsInShopSearch(shop)).toMatchObject({ message: '没有这家店' });
});
