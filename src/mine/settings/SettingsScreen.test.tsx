import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { button, press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { openAddress } from '../../platform/links';
import { beginChange } from '../../records/underWay';
import { shopChanged } from '../../session/appEvents';
import { getToken } from '../../session/session';
import { account } from '../../shop/account';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import {
  registerInAppWebViewPresenter,
  USER_SERVICE_AGREEMENT_URL,
} from '../../ui/webPages/webPages';
import { openBusinessTerms } from './businessTerms';
import { LogoutSubPage } from './LogoutSubPage';
import { SettingsScreen } from './SettingsScreen';

jest.mock('../../platform/links', () => ({ openAddress: jest.fn(async () => {}) }));

const simulator = useSimulator();

async function logIn(mobile: string) {
  await logInAs(mobile);
  shopChanged.emit();
  await account.load();
}

test.each([
  ['13800138001', 0, true],
  ['13800138001', '0', false],
  ['13800138000', 0, false],
])('%s, told %j, finds the business terms: %s', async (mobile, is_toast, isThere) => {
  await logIn(mobile);
  simulator.next({ path: PATHS.aggrtoast, answer: { code: 0, data: { is_toast } } });
  render(<SettingsScreen onOpen={jest.fn()} onLogout={jest.fn()} onBack={jest.fn()} />);
  await waitFor(() => expect(simulator.log.at(-1)?.path).toBe(PATHS.aggrtoast));
  await act(allAnswered);
  const terms = screen.queryByRole('link', { name: '禾嘉乐-校园订餐业务条款' });
  expect(terms !== null).toBe(isThere);
});

test('the business terms see the login inside the app only', async () => {
  await logIn('13800138001');
  const shown: (string | undefined)[] = [];
  const unregister = registerInAppWebViewPresenter((page) => shown.push(page?.url));
  await openBusinessTerms();
  unregister();
  expect(shown).toEqual([`${USER_SERVICE_AGREEMENT_URL}?token=${await getToken()}`]);

  await openBusinessTerms();
  expect(jest.mocked(openAddress).mock.calls).toEqual([[USER_SERVICE_AGREEMENT_URL]]);
});

test('whoever logs out reads what has no answer yet', async () => {
  await logIn('13800138001');
  const asked = jest.fn();
  registerAlertPresenter(asked);
  beginChange('a chat', { wanted: '', name: () => '发送：唐宇轩' });
  render(<SettingsScreen onOpen={jest.fn()} onLogout={jest.fn()} onBack={jest.fn()} />);
  press('退出登录');
  const message = expect.stringContaining('发送：唐宇轩');
  expect(asked).toHaveBeenCalledWith(expect.objectContaining({ message }));
  await act(async () => {});
});

test('an account is given up only by who has agreed and confirms it', async () => {
  await logIn('13800138001');
  const onLogout = jest.fn();
  let asked: AlertRequest | undefined;
  registerAlertPresenter((request) => {
    asked = request;
  });
  render(<LogoutSubPage onLogout={onLogout} onBack={jest.fn()} />);
  expect(screen.getByText('将13800138001所绑定的账号注销')).toBeOnTheScreen();
  expect(button('确认注销账号')).toBeDisabled();
  fireEvent.press(screen.getByRole('checkbox'));
  press('确认注销账号');
  expect(onLogout).not.toHaveBeenCalled();
  expect(asked?.message).toBe('是否确认注销？');
  asked?.buttons.at(-1)?.onPress?.('');
  expect(onLogout).toHaveBeenCalledTimes(1);
});
