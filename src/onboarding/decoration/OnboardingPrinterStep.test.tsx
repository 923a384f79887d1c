import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { setShopId } from '../../session/session';
import { OnboardingPrinterStep } from './OnboardingPrinterStep';

const simulator = useSimulator();
const tips = useTips();

test('the printer of a new shop is never saved for the one that is open', async () => {
  await logInAs('13800138000');
  await setShopId('1068232');
  const [newShop, openShop] = simulator.world.shops;
  const before = structuredClone(openShop?.printer);
  const onComplete = jest.fn();
  render(
    <OnboardingPrinterStep decorateMp="13800138000" onBack={jest.fn()} onComplete={onComplete} />,
  );
  fireEvent.changeText(await screen.findByLabelText('终端编号'), '777');
  press('保存并完成');
  await waitFor(() => expect(tips().at(-1)).toMatch(/^这项任务属于「老陈家麻辣香锅/));
  expect(onComplete).not.toHaveBeenCalled();
  await tips.press('切换');
  await waitFor(() => expect(onComplete).toHaveBeenCalledTimes(1));
  expect(newShop?.printer).toMatchObject({ machineNo: '777' });
  expect(openShop?.printer).toEqual(before);
});
