import { render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { RegionStepper } from './RegionStepper';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('a district is reached past a failed load and a province without cities', async () => {
  const onStep = jest.fn();
  const onClose = jest.fn();
  const lastStep = () => onStep.mock.lastCall[0].map(({ label }: { label: string }) => label);
  simulator.next({ path: PATHS.distinctTree, answer: { flag: 1, data: [] } });
  render(<RegionStepper onStep={onStep} onClose={onClose} />);
  await screen.findByText('地址树加载失败，请检查网络后重试');
  press('重新加载地区列表');

  await screen.findByText('香港特别行政区');
  press('香港特别行政区');
  expect(screen.getByText('该省下无下级地区数据，请换省或联系客服')).toBeTruthy();
  press('重选香港特别行政区');
  press('湖北省');
  expect(lastStep()).toEqual(['湖北省']);
  press('江城市');
  expect(onClose).not.toHaveBeenCalled();
  press('洪山区');
  expect(lastStep()).toEqual(['湖北省', '江城市', '洪山区']);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('who lives in a city without districts is done with the city', async () => {
  const onClose = jest.fn();
  render(<RegionStepper onStep={jest.fn()} onClose={onClose} />);
  await screen.findByText('湖北省');
  press('湖北省');
  press('神农架林区');
  press('完成');
  expect(onClose).toHaveBeenCalled();
});
