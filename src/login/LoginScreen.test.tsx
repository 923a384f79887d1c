import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { allAnswered, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { registerAlertPresenter } from '../ui/dialogs';
import {
  notifyInAppWebViewDismissed,
  registerInAppWebViewPresenter,
} from '../ui/webPages/webPages';
import { LoginScreen } from './LoginScreen';

const simulator = useSimulator();
const onLoginSuccess = jest.fn();
const showAlert = jest.fn();
const showPage = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  registerAlertPresenter(showAlert);
  registerInAppWebViewPresenter(showPage);
  render(
    <LoginScreen
      onLoginSuccess={onLoginSuccess}
      onOpenShop={jest.fn()}
      onOpenServiceProvider={jest.fn()}
      onCaptchaLogin={jest.fn()}
      onForgotPassword={jest.fn()}
    />,
  );
});

const dialog = () => screen.queryByText('服务协议及隐私保护');
const signIns = () => simulator.log.filter(({ path }) => path === PATHS.signByPwd);

function fillIn(mobile: string, password: string): void {
  fireEvent.changeText(screen.getByLabelText('手机号'), mobile);
  fireEvent(screen.getByLabelText('手机号'), 'blur');
  fireEvent.changeText(screen.getByLabelText('密码'), password);
}

test('takes the digits of a pasted number and waits for a whole password', () => {
  fillIn('138-0013 8000 12', 'abc12');
  expect(screen.getByLabelText('手机号').props.value).toBe('13800138000');
  expect(button('登录')).toBeDisabled();
  fillIn('+86 138 0013 8000', 'abc123');
  expect(screen.getByLabelText('手机号').props.value).toBe('13800138000');
  expect(button('登录')).toBeEnabled();
});

test('asks for the agreement first, then logs in at once', async () => {
  fillIn('13800138000', 'abc123');
  press('登录');
  fireEvent.press(await screen.findByRole('button', { name: '不同意' }));
  expect(dialog()).toBeNull();
  expect(signIns()).toHaveLength(0);

  press('登录');
  expect(screen.getByText('同意并继续')).toHaveStyle({ color: '#0052D9' });
  fireEvent.press(await screen.findByRole('button', { name: '同意并继续' }));
  expect(screen.getByRole('checkbox')).toBeChecked();
  await waitFor(() => expect(onLoginSuccess).toHaveBeenCalledWith({ phone: '13800138000' }));
  expect(signIns()).toHaveLength(1);
});

test('brings the dialog back after a legal page that was opened from it', async () => {
  const agreement = () => screen.getAllByText('《禾嘉乐用户服务协议》');
  fireEvent.press(agreement()[0]);
  act(notifyInAppWebViewDismissed);
  expect(dialog()).toBeNull();

  fillIn('13800138000', 'abc123');
  press('登录');
  await screen.findByText('服务协议及隐私保护');
  fireEvent.press(agreement()[1]);
  expect(dialog()).toBeNull();
  expect(showPage).toHaveBeenCalledTimes(2);
  act(notifyInAppWebViewDismissed);
  expect(dialog()).toBeOnTheScreen();
});

test.each([
  [{ answer: { code: 1, msg: '账号已冻结' } }, '账号已冻结'],
  [{ answer: { code: 0, data: { shop_id: 1 } } }, '登录失败'],
])('tells why a login failed: %j', async (answer, message) => {
  simulator.next({ path: PATHS.signByPwd, ...answer });
  fillIn('13800138000', 'abc123');
  fireEvent.press(screen.getByRole('checkbox'));
  press('登录');
  await waitFor(() =>
    expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({ title: '登录失败', message })),
  );
  expect(button('登录')).toBeEnabled();
  expect(onLoginSuccess).not.toHaveBeenCalled();
});

test('the button is busy until the login is answered, not until the app has opened', async () => {
  onLoginSuccess.mockReturnValueOnce(new Promise(() => {}));
  fillIn('13800138000', 'abc123');
  fireEvent.press(screen.getByRole('checkbox'));
  press('登录');
  expect(button('登录，加载中')).toBeDisabled();
  await waitFor(() => expect(onLoginSuccess).toHaveBeenCalled());
  await waitFor(() => expect(button('登录')).toBeEnabled());
  // A second press begins no second login.
  press('登录');
  expect(button('登录')).toBeEnabled();
});

test('the button comes back where the app could not open', async () => {
  onLoginSuccess.mockRejectedValueOnce(new Error('The store is out of order.'));
  fillIn('13800138000', 'abc123');
  fireEvent.press(screen.getByRole('checkbox'));
  press('登录');
  await waitFor(() => expect(onLoginSuccess).toHaveBeenCalled());
  await waitFor(() => expect(button('登录')).toBeEnabled());
});

test('a login that ends after the screen closed tells nobody', async () => {
  simulator.next({ path: PATHS.signByPwd, delay: 20 });
  fillIn('13800138000', 'wrong-password');
  fireEvent.press(screen.getByRole('checkbox'));
  press('登录');
  expect(await screen.findByText('登录中...')).toBeOnTheScreen();
  screen.unmount();
  await allAnswered();
  expect(signIns()).toHaveLength(1);
  expect(showAlert).not.toHaveBeenCalled();
});
