import { render, waitFor } from '@testing-library/react-native';
import { purchasesOf } from '../../../simulator/packages/purchases';
import { press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { storePromotion } from '../../api/packages/benefits';
import { createPages } from '../../ui/pages';
import { addDays } from '../../util/days';
import { BookingPage } from './BookingPage';
import { createBooking } from './booking';
import { createPackages, type PackagesPages } from './packages';

const simulator = useSimulator();

test('an order that is made late does not change which one is being paid', async () => {
  await logInAs('13800138000');
  const booking = createBooking((await storePromotion()).data?.[0] ?? {});
  const start = addDays(new Date(), 40);
  await booking.choose(start, start);
  const page = { name: 'gearPay', booking } as const;
  const pages = createPages<PackagesPages>(page);
  const [opened] = pages.store.getState();
  if (!opened) throw new Error('No page is open.');
  const panel = { ...opened.way, tab: {} as never, close: jest.fn() };
  render(<BookingPage model={createPackages()} page={page} panel={panel} />);
  pages.open({ name: 'benefitPayOrder', orderId: 'an older order', booked: {} });

  const purchases = purchasesOf(simulator.world.at());
  const before = purchases.length;
  press('立即支付');
  await waitFor(() => expect(purchases).toHaveLength(before + 1));
  await allAnswered();
  expect(pages.store.getState().at(-1)?.page).toMatchObject({ orderId: 'an older order' });
});
