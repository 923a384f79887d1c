import { act, render, screen, waitFor } from '@testing-library/react-native';
import { insuranceOf } from '../../../simulator/insurance/insurance';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { account } from '../../shop/account';
import { InsurancePage } from './InsurancePage';
import { createInsurance } from './insurance';

const simulator = useSimulator();
useTips();

test.each([
  ['is empty', { answer: { code: 0, data: [] } }],
  ['was refused', { answer: { code: 1, msg: '系统繁忙' } }],
])('a shop can be insured also where the description %s', async (_, next) => {
  await logInAs('13800138000');
  insuranceOf(simulator.world.at()).isOn = false;
  await account.load();
  simulator.next({ path: PATHS.zsdOpenDesc, ...next });
  const model = createInsurance();
  const open = jest.fn();
  render(<InsurancePage model={model} page={{ name: 'main' }} panel={{ open } as never} />);
  await waitFor(() => expect(model.description.store.getState().isLoading).toBe(false));
  expect(screen.getByRole('button', { name: '同意协议并开启准时达' })).toBeDisabled();
  act(() => model.agree(true));
  press('同意协议并开启准时达');
  expect(open).toHaveBeenCalledWith({ name: 'cert' });
});
