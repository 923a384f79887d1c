import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { useSimulator } from '../../test/simulator';
import { login } from '../api/accounts/account';
import { PATHS } from '../net/paths';
import { registerAlertPresenter } from '../ui/dialogs';
import { registerToastPresenter } from '../ui/toast';
import { ForgotPasswordScreen } from './ForgotPasswordScreen';

const simulator = useSimulator();
const MOBILE = '13800138002';
const onPasswordLogin = jest.fn();
const showAlert = jest.fn();
const showToast = jest.fn();

beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(showAlert);
  registerToastPresenter(showToast);
  render(
    <ForgotPasswordScreen
      onBack={jest.fn()}
      onSmsLogin={jest.fn()}
      onPasswordLogin={onPasswordLogin}
    />,
  );
  type('手机号', MOBILE);
  press('获取验证码');
  await waitFor(() => expect(showToast).toHaveBeenCalledWith('验证码已发送'));
});

afterEach(() => {
  jest.useRealTimers();
});

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

function fillIn(code: string, password: string, repeated = password) {
  type('验证码', code);
  type('新密码', password);
  type('确认新密码', repeated);
}

test.each([
  { password: 'secret1', repeated: 'secret2', hint: true, ready: false },
  { password: 'short', repeated: 'short', hint: false, ready: false },
  { password: ' pass1', repeated: ' pass1', hint: false, ready: true },
])('two passwords: $password, $repeated', ({ password, repeated, hint, ready }) => {
  fillIn('123456', password, repeated);
  expect(!!screen.queryByText('两次输入的密码不一致')).toBe(hint);
  expect(button('确认重置').props.accessibilityState.disabled).toBe(!ready);
});

test('the new password counts from then on, and its login opens after a moment', async () => {
  fillIn('123456', ' new pass ');
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] });
  press('确认重置');
  await waitFor(() => expect(showToast).toHaveBeenCalledWith('密码重置成功'));
  // The code is spent: a second press would report a failure.
  expect(button('确认重置')).toBeDisabled();
  act(() => jest.advanceTimersByTime(1900));
  expect(onPasswordLogin).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(100));
  expect(onPasswordLogin).toHaveBeenCalledTimes(1);

  jest.useRealTimers();
  expect(await login(MOBILE, 'abc123')).toMatchObject({ success: false });
  expect(await login(MOBILE, ' new pass ')).toEqual({ success: true });
});

test('a reset that is refused is heard, also when the reason speaks of the login', async () => {
  simulator.next({ path: PATHS.forgetPwd, answer: { code: 1, msg: '请重新登录后再试' } });
  fillIn('123456', 'secret1');
  press('确认重置');
  await waitFor(() =>
    expect(showAlert).toHaveBeenCalledWith(
      expect.objectContaining({ title: '重置失败', message: '请重新登录后再试' }),
    ),
  );
});

test('a wrong code changes nothing', async () => {
  fillIn('654321', 'secret1');
  press('确认重置');
  await waitFor(() =>
    expect(showAlert).toHaveBeenCalledWith(
      expect.objectContaining({ title: '提示', message: '验证码错误，请重新输入' }),
    ),
  );
  expect(button('确认重置')).toBeEnabled();
  expect(await login(MOBILE, 'abc123')).toEqual({ success: true });
});
