import { act, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { orderOf } from '../../../test/orderOf';
import { account } from '../../shop/account';
import { OrderListItemCard, type OrderListItemCardProps } from './OrderListItemCard';

const handlers = {
  onCallPhone: jest.fn(),
  onPrintTicket: jest.fn(),
  onCancelOrder: jest.fn(),
  onDineinAction: jest.fn(),
  onConfirmDelivery: jest.fn(),
  onShowDetail: jest.fn(),
  onShowRefundProgress: jest.fn(),
  onPendingTakeoutMakeDone: jest.fn(),
};

function showCard(row: object, props: Partial<OrderListItemCardProps> = {}) {
  const item = orderOf({ ...row });
  render(
    <OrderListItemCard
      item={item}
      mode="takeout"
      takeoutSeg="全部"
      fromQuery={false}
      {...handlers}
      {...props}
    />,
  );
  return item;
}

/** What a merchant can press, without the number that every label begins with. */
function actions(): string[] {
  return screen
    .getAllByRole('button')
    .filter((button) => !button.props.accessibilityState?.disabled)
    .map((button) => button.props.accessibilityLabel.replace('订单 7 ', ''))
    .filter((label) => !label.startsWith('拨打电话'));
}

const dineIn = { mode: 'dinein' } as const;
const todo = { pendingTodo: true, takeoutSeg: '未完成' };

test.each<[string, object, Partial<OrderListItemCardProps>, string[]]>([
  ['waiting', { status: 1001 }, {}, ['打印小票', '取消订单', '商品详情']],
  ['that may not be cancelled', { status: 1001, cancelFlag: 0 }, {}, ['打印小票', '商品详情']],
  ['on the refund list', { refundStatus: 1 }, { takeoutSeg: '退款单' }, ['查看退款进度']],
  ['to make', { status: 1001 }, todo, ['打印小票', '已出餐通知取餐', '取消订单', '商品详情']],
  [
    'to make, in texts',
    { status: '1001', mealStatus: '0', cancelFlag: '0', refundStatus: '' },
    todo,
    ['打印小票', '已出餐通知取餐', '商品详情'],
  ],
  ['made', { status: 1001, mealStatus: true }, todo, ['打印小票', '取消订单', '商品详情']],
  ['at a table', { status: 1001 }, dineIn, ['打印小票', '已出餐通知取餐', '取消订单', '商品详情']],
  ['ready for a guest', { status: 2001 }, dineIn, ['打印小票', '标记取走', '取消订单', '商品详情']],
  ['a guest took', { status: '3001' }, dineIn, ['打印小票', '商品详情']],
])('an order %s', (_, row, props, expected) => {
  showCard(row, props);
  expect(actions()).toEqual(expected);
});

test.each([
  ['delivered', { status: '2002' }, ['打印小票', '商品详情']],
  ['to deliver', { status: 1001 }, ['确认送达', '打印小票', '取消订单', '商品详情']],
  ['to deliver, refunded', { status: 1001, refundStatus: 4 }, ['打印小票', '商品详情']],
])('a 守苑人 has an order %s', (_, row, expected) => {
  account.set({ business_code: '30001', grove_keeper: '1' });
  showCard(row);
  expect(actions()).toEqual(expected);
  act(account.clear);
});

test('a press hands the order to the screen', () => {
  const item = showCard({ status: 1001, consignee_tel: '139 0000 4127' }, { fromQuery: true });
  press('订单 7 取消订单');
  press('拨打电话 139 0000 4127');
  expect(handlers.onCancelOrder).toHaveBeenCalledWith(item, true);
  expect(handlers.onCallPhone).toHaveBeenCalledWith(item);
});

test('reads out whom the meal is for and how late it is', () => {
  showCard({ prepareMealOverTime: '1', overTimeSeconds: 125, adress: '北区 3 号楼', comment: ' ' });
  expect(
    screen.getByLabelText('用户 无。地址 北区 3 号楼。备注 无。出餐已超时00:02:05'),
  ).toBeTruthy();
});
