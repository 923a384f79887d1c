import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { noteOrder } from '../knownOrders';
import { createRefundRequests } from './refundRequests';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('a customer who was refused and asks again is heard, however slow the list is', async () => {
  const refunds = createRefundRequests();
  const times = () =>
    refunds.store
      .getState()
      .items.filter(({ orderId }) => orderId === 'A')
      .map(({ createTime }) => createTime);
  const loadRequestOf = (refundCreateTime: string) => {
    const list = [{ orderId: 'A', refundCreateTime }, { orderId: 'B' }];
    simulator.next({ path: PATHS.refundOrderList, answer: { flag: 1, data: { list } } });
    return refunds.reload();
  };

  await loadRequestOf('2027-01-04 12:00:00');
  noteOrder('A', { refund: { askedAt: '2027-01-04 12:00:00', row: {} } });
  // The service goes on listing what was decided.
  await loadRequestOf('2027-01-04 12:00:00');
  expect(times()).toEqual([]);
  await loadRequestOf('2027-01-04 12:01:30');
  expect(times()).toEqual(['2027-01-04 12:01:30']);
});
