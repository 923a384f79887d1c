import { render, screen } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../../test/simulator';
import { OnboardingKuaiqianProgressScreen } from './OnboardingKuaiqianProgressScreen';

useSimulator();
beforeEach(() => logInAs('13800138000'));

test('the page says what it loads, and then where the application stands', async () => {
  render(<OnboardingKuaiqianProgressScreen onBack={() => {}} />);
  expect(screen.getByText('加载进件进度…')).toBeTruthy();
  expect(await screen.findByText('店铺')).toBeTruthy();
  expect(screen.queryByText('加载进件进度…')).toBeNull();
});
