import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { PICTURE_ANSWERS } from '../../simulator/accounts/pictureCaptcha';
import { button, press } from '../../test/buttons';
import { useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { registerAlertPresenter } from '../ui/dialogs';
import { registerToastPresenter } from '../ui/toast';
import { SmsLoginScreen } from './SmsLoginScreen';

const simulator = useSimulator();
const onLoginSuccess = jest.fn();
const showAlert = jest.fn();
const showToast = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  registerAlertPresenter(showAlert);
  registerToastPresenter(showToast);
  render(
    <SmsLoginScreen
      onBack={jest.fn()}
      onLoginSuccess={onLoginSuccess}
      onForgotPassword={jest.fn()}
    />,
  );
});

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const told = (title: string, message: string) =>
  waitFor(() =>
    expect(showAlert).toHaveBeenLastCalledWith(expect.objectContaining({ title, message })),
  );

async function askForCode(mobile: string) {
  type('手机号', mobile);
  fireEvent.press(screen.getByRole('checkbox'));
  press('获取验证码');
  await waitFor(() => expect(showToast).toHaveBeenCalledWith('验证码已发送'));
}

test('sends no code before the agreement', async () => {
  type('手机号', '1380013800');
  expect(button('获取验证码')).toBeDisabled();
  type('手机号', '138-0013-8002');
  press('获取验证码');
  await told('提示', '请先阅读并勾选同意《禾嘉乐用户服务协议》和《禾嘉乐店宜通隐私政策》');
  expect(simulator.log).toEqual([]);
});

test('logs in with the code, and is busy until the next screen is found', async () => {
  let finish = () => {};
  onLoginSuccess.mockReturnValue(
    new Promise<void>((resolve) => {
      finish = resolve;
    }),
  );
  await askForCode('13800138002');
  expect(button('60 秒后重试')).toBeDisabled();
  type('验证码', ' 123 ');
  expect(button('登录')).toBeDisabled();
  type('验证码', ' 123456');
  press('登录');
  await waitFor(() =>
    expect(onLoginSuccess).toHaveBeenCalledWith({ phone: '13800138002', smsCode: '123456' }),
  );
  expect(button('登录加载中')).toBeDisabled();
  await act(async () => finish());
  expect(button('登录')).toBeEnabled();
});

test('a wrong answer to the picture can be mended, and another picture begins anew', async () => {
  type('手机号', '13800138001');
  fireEvent.press(screen.getByRole('checkbox'));
  press('获取验证码');
  const answer = await screen.findByPlaceholderText('请输入图中字符');
  expect(button('确认')).toBeDisabled();
  fireEvent.changeText(answer, '0000');
  press('确认');
  await told('提示', '图形验证码错误，请重新输入');
  expect(answer.props.value).toBe('0000');

  press('看不清？换一张');
  await waitFor(() => expect(answer.props.value).toBe(''));
  fireEvent.changeText(answer, ` ${PICTURE_ANSWERS[1]}`);
  press('确认');
  await waitFor(() => expect(showToast).toHaveBeenCalledWith('验证码已发送'));
  expect(screen.queryByText('请输入图形验证码')).toBeNull();
});

test.each([
  ['the reason of the service', { answer: { code: 1, msg: '账号已冻结' } }, '账号已冻结'],
  ['what to check when there is none', { answer: { code: 1, msg: '' } }, '请检查验证码'],
])('a refused login tells %s', async (_, next, message) => {
  await askForCode('13800138002');
  simulator.next({ path: PATHS.signBySms, ...next });
  type('验证码', '123456');
  press('登录');
  await told('登录失败', message);
  expect(button('登录')).toBeEnabled();
  expect(onLoginSuccess).not.toHaveBeenCalled();
});

test('a code that is refused is heard, also when the reason speaks of the login', async () => {
  simulator.next({ path: PATHS.captchaGet, answer: { code: 1, msg: '登录验证码次数已用完' } });
  type('手机号', '13800138002');
  fireEvent.press(screen.getByRole('checkbox'));
  press('获取验证码');
  await told('提示', '登录验证码次数已用完');
  expect(button('获取验证码')).toBeEnabled();
});
