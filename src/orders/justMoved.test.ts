import { withJustMoved } from './justMoved';
import { noteOrder } from './knownOrders';

const order = (order_id: string, time: string) => ({
  order_id,
  status: 2001,
  is_pick_up: 3,
  statusPaidTime: `20270104${time}`,
});

test('a meal that was just made stands where it was ordered, on the page that reaches so far', async () => {
  for (const [id, time] of [
    ['between', '120500'],
    ['further down', '110000'],
  ] as const) {
    noteOrder(id, { moved: order(id, time) });
  }
  noteOrder('takeout', { moved: { ...order('takeout', '120400'), is_pick_up: 0 } });
  const data = [order('late', '121000'), order('early', '120000')];
  const idsOf = async (filter: { startDate: string; endDate: string; pageSize: number }) => {
    const answer = await withJustMoved(Promise.resolve({ success: true, data }), {
      status: '2001',
      ...filter,
    });
    return answer.data?.map(({ order_id }) => order_id);
  };
  const today = { startDate: '20270104', endDate: '20270104' };
  expect(await idsOf({ ...today, pageSize: 2 })).toEqual(['late', 'between', 'early']);
  expect(await idsOf({ ...today, pageSize: 10 })).toEqual([
    'late',
    'between',
    'early',
    'further down',
  ]);
  expect(await idsOf({ startDate: '20270103', endDate: '20270103', pageSize: 10 })).toEqual([
    'late',
    'early',
  ]);
});
