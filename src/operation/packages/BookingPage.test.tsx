import { render, waitFor } from '@testing-library/react-native';
import { purchasesOf } from '../../../simulator/packages/purchases';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storePromotion } from '../../api/packages/benefits';
import { addDays } from '../../util/days';
import { BookingPage } from './BookingPage';
import { createPackages } from './packages';

const simulator = useSimulator();

test('an order that is made late does not change which one is being paid', async () => {
  await logInAs('13800138000');
  const model = createPackages();
  model.book((await storePromotion()).data?.[0] ?? {});
  const start = addDays(new Date(), 40);
  await model.store.getState().booking?.choose(start, start);
  const way = { open: jest.fn(), replace: jest.fn(), back: jest.fn(), close: jest.fn() };
  const panel = { ...way, tab: {} as never, isHere: () => false };
  render(<BookingPage model={model} panel={panel} />);
  model.payFor('an older order');

  const purchases = purchasesOf(simulator.world.at());
  const before = purchases.length;
  press('立即支付');
  await waitFor(() => expect(purchases).toHaveLength(before + 1));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(model.store.getState().orderId).toBe('an older order');
});
