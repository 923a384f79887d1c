import { useSimulator } from '../../../test/simulator';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { fetchSettleIncomeEstimate } from './incomeEstimate';

const simulator = useSimulator();

test('rows without figures get the usual ones', async () => {
  const list = [
    'text',
    { type: 'abc' },
    {},
    { type: 'abc', name: '早餐', o: '80', p: '11.5' },
    { shop_type: '7', type_name: '面食', daily_order: 0, unit_price: 'x' },
  ];
  simulator.next({ path: PATHS.settleIncomeEstimate, answer: { code: 0, data: { items: list } } });
  expect(await fetchSettleIncomeEstimate()).toEqual({
    success: true,
    requestUrl: DOMAINS.user_merchant + PATHS.settleIncomeEstimate,
    data: {
      list: [
        { type: 0, type_name: '品类1', daily_order: 30, unit_price: 20 },
        { type: 2, type_name: '早餐', daily_order: 80, unit_price: 11.5 },
        { type: 7, type_name: '面食', daily_order: 30, unit_price: 20 },
      ],
    },
  });
});

test('an answer without data has no rows', async () => {
  simulator.next({ path: PATHS.settleIncomeEstimate, answer: { code: 0, data: null } });
  expect(await fetchSettleIncomeEstimate()).toMatchObject({ success: true, data: { list: [] } });
});
