import { render, screen } from '@testing-library/react-native';
import { orderOf } from '../../../test/orderOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { AlertHost } from '../../ui/layers/AlertHost';
import { RefundProgressScreen } from './RefundProgressScreen';

const simulator = useSimulator();

beforeEach(() => logInAs('13800138000'));

function open(complaintId?: string) {
  render(
    <>
      <RefundProgressScreen
        order={orderOf({ orderCreateTime: '2027-01-04 11:42:07', complaintId })}
        onClose={() => {}}
      />
      <AlertHost />
    </>,
  );
}

test('each step is spoken as one text, without what it lacks', async () => {
  const steps = [
    {
      title: '商家同意退款',
      handleDate: '2027-01-04 12:10:00',
      refundGoodsStr: '米饭*1',
      message: ' ',
    },
    {},
  ];
  simulator.next({ path: PATHS.refundDetailProgress, answer: { flag: 1, data: steps } });
  open('77');
  expect(screen.getByRole('progressbar')).toBeTruthy();
  expect(await screen.findByLabelText('2027-01-04 12:10:00。商家同意退款。米饭*1')).toBeTruthy();
  expect(screen.getByLabelText('退款进度节点')).toBeTruthy();
});

test('an order without a refund case waits for the shop, and asks nobody', async () => {
  open();
  expect(await screen.findByText('暂无进度')).toBeTruthy();
  expect(screen.getByLabelText('2027-01-04 11:42:07。商家待处理')).toBeTruthy();
  expect(simulator.log).toEqual([]);
});

test('a failed load is not called "no progress"', async () => {
  simulator.next({ path: PATHS.refundDetailProgress, answer: { flag: 0, msg: '系统繁忙' } });
  open('77');
  expect(await screen.findByText('退款进度加载失败，请重试')).toBeTruthy();
  expect(screen.getByText('加载失败')).toBeTruthy();
  expect(screen.queryByText('暂无进度')).toBeNull();
});
