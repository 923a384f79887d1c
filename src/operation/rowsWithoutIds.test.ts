import { logInAs, useSimulator } from '../../test/simulator';
import { supplierGoods } from '../api/statistics/businessStatistics';
import { PATHS } from '../net/paths';
import { createBusinessTable } from './figures/businessTable';
import { createInsurance } from './insurance/insurance';
import { createReviews } from './reviews/reviews';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test.each([
  ['reviews', PATHS.estimateList, () => createReviews().rows, { userTel: '13900000001' }],
  ['insured orders', PATHS.zsdOrderList, () => createInsurance().orders, { premium: '0.30' }],
  [
    'dishes sold',
    PATHS.supplierGoods,
    () =>
      createBusinessTable({ fetch: supplierGoods, contentOf: ({ goods_name }) => goods_name }).rows,
    { goods_name: '米饭', cost_amount: '2.00' },
  ],
])(
  '%s that nothing tells apart are all there, also on the last page',
  async (_, path, open, row) => {
    const list = (count: number) => Array.from({ length: count }, () => row);
    const rows = open();
    simulator.next({ path, answer: { flag: 1, data: { list: [...list(49), { ...row, n: 1 }] } } });
    await rows.loadFromTop();
    simulator.next({ path, answer: { flag: 1, data: { list: list(2) } } });
    await rows.loadMore();
    expect(rows.store.getState().items).toHaveLength(52);
  },
);
