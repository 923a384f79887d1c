import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { fetchSettleBusinessManager } from '../../api/shop/businessManagers';
import { conversations } from '../../messaging/chat/merchantIm';
import { PATHS } from '../../net/paths';
import { BusinessManagerPage } from './BusinessManagerPage';

const simulator = useSimulator();
const tips = useTips();
const onStartChat = jest.fn();

beforeEach(() => logInAs('13800138000'));

const open = () => render(<BusinessManagerPage onStartChat={onStartChat} onBack={jest.fn()} />);

test('each of several managers of one region can be chosen, with what they have written', async () => {
  chatBookOf(simulator.world.at()).openManagerChat('m3003').unread = 2;
  await act(() => conversations.reload());
  open();
  fireEvent.press(await screen.findByRole('tab', { name: '南区商户，宋一鸣，2条未读' }));
  expect(screen.getByText('南区运营顾问')).toBeOnTheScreen();
  await act(async () => press('在线联系'));
  await screen.findByRole('button', { name: '在线联系' });
  expect(onStartChat).toHaveBeenCalledWith(
    expect.objectContaining({ customerName: '宋一鸣', managerUserId: 'm3003' }),
  );
});

test('without an answer one can still call the managers that the app knows', async () => {
  simulator.next({ path: PATHS.settleBusinessManager, cut: true });
  open();
  await screen.findByRole('tab', { name: /^北区商户/ });
  press('在线联系');
  expect(tips()).toEqual(['暂无业务经理 IM 账号']);
});

test('a manager of whom little is known is still listed, and nobody is not', async () => {
  const managers = [{ mp: '139-0013 9002' }, { region: 'north', userId: 7 }, { title: '经理' }, 3];
  const answer = { code: 0, data: { helps: [' 设备 ', ''], managers } };
  simulator.next({ path: PATHS.settleBusinessManager, answer });
  const { data } = await fetchSettleBusinessManager();
  expect(data).toMatchObject({
    help_list: ['设备'],
    list: [
      { region_key: 'south', region_name: '南区商户', name: '业务经理', mobile: '13900139002' },
      { region_key: 'north', region_name: '北区商户', mobile: '', uid: '7' },
    ],
  });
  expect(data?.list).toHaveLength(2);
});
