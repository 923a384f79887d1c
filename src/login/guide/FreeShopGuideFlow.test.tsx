import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { act } from 'react';
import { press } from '../../../test/buttons';
import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { FreeShopGuideFlow } from './FreeShopGuideFlow';

let mockPressBack: () => boolean;
jest.mock('../../platform/backKey', () => ({
  addBackKeyListener(listener: () => boolean) {
    mockPressBack = listener;
    return { remove() {} };
  },
}));
const pressBackKey = () => act(() => void mockPressBack());

const simulator = useSimulator();
const onClose = jest.fn();
const onStartOnboarding = jest.fn();

beforeEach(async () => {
  jest.clearAllMocks();
  simulator.next({ path: PATHS.settleIncomeEstimate, status: 500, text: '' });
  render(<FreeShopGuideFlow onClose={onClose} onStartOnboarding={onStartOnboarding} />);
  await waitFor(() => expect(simulator.log).toHaveLength(1));
});

test('shows the shop under its name and what it earns with more orders', () => {
  press('了解更多优势');
  expect(screen.getByRole('radio', { name: '奶茶，已选中' })).toBeChecked();
  fireEvent.changeText(screen.getByLabelText('店铺名称'), '  ');
  press('生成我的店铺');
  screen.getByText('我的店铺');
  screen.getByText('月售 2,550 单 | 配送费 ¥2');
  press('看看能赚多少');
  for (const text of ['¥1,275.00', '2,550 单', '-¥383', '-¥3,825', '¥3,443']) {
    screen.getByText(text);
  }

  const slider = screen.getByLabelText('预计日均订单');
  const touch = (pageX: number, locationX = 0) => ({ nativeEvent: { pageX, locationX } });
  fireEvent(slider, 'layout', { nativeEvent: { layout: { width: 200 } } });
  fireEvent(slider, 'responderGrant', touch(130, 100));
  expect(slider).toHaveAccessibilityValue({ min: 1, max: 425, now: 213 });
  fireEvent(slider, 'responderMove', touch(500));
  fireEvent(slider, 'responderRelease', touch(500));
  expect(slider).toHaveAccessibilityValue({ now: 425 });
  screen.getByText('¥6,375.00');
  press('立即开店');
  expect(onStartOnboarding).toHaveBeenCalledTimes(1);
});

test('leads back page by page and out, with the back key, too', () => {
  press('了解更多优势');
  press('生成我的店铺');
  press('看看能赚多少');
  pressBackKey();
  screen.getByText('看看能赚多少');
  pressBackKey();
  press('返回');
  press('跳过引导，直接申请入驻');
  expect(onStartOnboarding).toHaveBeenCalledTimes(1);
  expect(onClose).not.toHaveBeenCalled();
  pressBackKey();
  fireEvent.press(screen.getByRole('link', { name: '已有账号，立即登录' }));
  expect(onClose).toHaveBeenCalledTimes(2);
});
