import { act, render, screen, waitFor } from '@testing-library/react-native';
import { OFFERS } from '../../../simulator/packages/offers';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { PackagePage } from './PackagePage';
import { createPackages, packageKey } from './packages';

const simulator = useSimulator();

test('the chosen package stays the chosen one where the platform lists them anew', async () => {
  await logInAs('13800138000');
  const model = createPackages();
  await model.offers.reload();
  const [first, second] = model.offers.store.getState().items;
  model.look(packageKey(first ?? {}));
  render(<PackagePage model={model} page={{ name: 'package' }} panel={{} as never} />);

  const answer = { code: 0, data: [...OFFERS].reverse() };
  simulator.next({ path: PATHS.storePromotion, answer });
  await act(model.offers.reload);
  expect(model.offers.store.getState().items[0]?.title).not.toBe(first?.title);
  await waitFor(() => screen.getByRole('tab', { name: first?.title, selected: true }));
  screen.getByRole('tab', { name: second?.title, selected: false });
});
