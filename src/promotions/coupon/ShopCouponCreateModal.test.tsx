import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { promotionHost } from '../../../test/promotionHost';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { ShopCouponCreateModal } from './ShopCouponCreateModal';

useSimulator();
beforeEach(() => logInAs('13800138001'));

test.each([
  ['10001', '添加优惠券1/3', '删除优惠券2'],
  ['10005', '添加优惠券档位', '删除档位'],
])('a shop of kind %s adds a coupon and takes it out again', async (businessCode, add, remove) => {
  render(<ShopCouponCreateModal {...promotionHost} businessCode={businessCode} groveKeeper="0" />);
  await act(allAnswered);
  const coupons = () => screen.getAllByLabelText(/选择使用有效期$/);
  fireEvent.press(screen.getByLabelText(add));
  expect(coupons()).toHaveLength(2);
  fireEvent.press(screen.getByLabelText(remove));
  expect(coupons()).toHaveLength(1);
});
