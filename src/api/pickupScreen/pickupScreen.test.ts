import { isToMake, makeMeal } from '../../../simulator/orders/order';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { bigSAdd, bigSEdit, bigSList } from './pickupScreen';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const codes = async (status: 0 | 1 | 2) =>
  (await bigSList(status)).data?.map(({ orderCode }) => orderCode);

test('a meal that is made moves on the screen', async () => {
  const book = simulator.orderBook();
  const order = book.orders.find(
    (each) => each.kind === 1 && isToMake(each) && !each.bookedFor && !each.complaint,
  );
  const code = String(order?.shortNum);
  expect(await codes(0)).toContain(code);
  book.change(String(order?.id), (each) => makeMeal(each, new Date()));
  expect(await codes(0)).not.toContain(code);
  expect(await codes(1)).toContain(code);
});

test('a number entered by hand is on the screen until it is deleted', async () => {
  expect(await bigSAdd('A7', 1)).toEqual({ success: true });
  expect((await bigSAdd('A7', 1)).message).toBe('取餐号 A7 已存在');
  await bigSEdit('A7', 1);
  expect(await codes(1)).toContain('A7');
  await bigSEdit('A7', 3);
  expect(await codes(1)).not.toContain('A7');
});

test.each([
  [{ orderCode: 8, type: '1' }, [{ orderCode: '8', type: '1' }]],
  [null, []],
])('the payload %j has the numbers %j', async (data, numbers) => {
  simulator.next({ path: PATHS.bigSList, answer: { code: 0, data } });
  expect((await bigSList(0)).data).toEqual(numbers);
});
