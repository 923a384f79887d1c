import { act, render, screen } from '@testing-library/react-native';
import { press } from '../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { OnboardingSettlementStandaloneFlow } from './OnboardingSettlementStandaloneFlow';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const open = () =>
  render(<OnboardingSettlementStandaloneFlow onCloseStandaloneSettlement={() => {}} />);

test("today's income is not called 0.00 when it could not be read", async () => {
  const data = { incomeAmount: '1,234.5', orderNum: '7' };
  simulator.next({ path: PATHS.sdToday, answer: { flag: 0, msg: '系统繁忙' } });
  simulator.next({ path: PATHS.sdToday, answer: { flag: 1, data } });
  open();
  expect(screen.getByRole('button', { name: '今日预计收入 --' })).toBeTruthy();
  await screen.findByText('系统繁忙');
  expect(screen.getByRole('button', { name: '今日预计收入 --' })).toBeTruthy();

  press('加载失败，点击重试');
  expect(await screen.findByRole('button', { name: '今日预计收入 ¥1,234.50' })).toBeTruthy();
  expect(screen.getByText('订单销量（7单）')).toBeTruthy();
});

test('the progress of the account can be looked up also while nobody tells it here', async () => {
  simulator.next({ path: PATHS.settleOpenProgress, cut: true });
  open();
  await screen.findByText(/^暂时无法确认进件状态/);
  press('查看进度');
  expect(await screen.findByText('店铺')).toBeTruthy();
});

test('a day leads to its orders, and an order to its fees', async () => {
  const list = [
    { order_id: '88', real_pay: '8' },
    { mark_code: '17', settle_amount: '-3' },
    { mark_code: '18' },
  ];
  const hidden = { title: '宫保鸡丁', value: '¥7.00' };
  const orderSettleFees = [{ title: '商品收入', bool_open: false, sub_items: [hidden, 3] }, 'x'];
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer: { flag: 1, data: { list } } });
  simulator.next({
    path: PATHS.sdDetailOfOrderV2,
    answer: { flag: 1, data: { result: { orderSettleFees } } },
  });
  open();
  press(/^今日预计收入/);
  expect(await screen.findByText('-3.00')).toBeTruthy();
  // What nobody named is not 0.
  expect(screen.getByText('--')).toBeTruthy();
  press(/88/);
  expect(await screen.findByText('商品收入')).toBeTruthy();
  expect(screen.getByText('¥8.00')).toBeTruthy();
  expect(screen.queryByText('宫保鸡丁')).toBeNull();
  press('展开');
  expect(screen.getByText('宫保鸡丁')).toBeTruthy();
});

test.each([
  ['more follow', /^今日预计收入/, 2, '↑ 上拉可以加载更多'],
  ['that was all', /^今日预计收入/, 1, '- END -'],
  ['all that was sold is there', /^订单销量/, 1, undefined],
])('below the orders of a day stands what comes: %s', async (_, figure, total, text) => {
  const answer = { flag: 1, data: { list: [{ order_id: '88' }], total } };
  simulator.next({ path: PATHS.sdDetailOfOneDayList, answer });
  open();
  press(figure);
  await screen.findByRole('button', { name: /88/ });
  await act(allAnswered);
  expect(screen.queryByText(/上拉|END|没有更多/)?.props.children).toBe(text);
});
