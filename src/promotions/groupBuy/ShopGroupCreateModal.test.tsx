import { fireEvent, render, screen } from '@testing-library/react-native';
import { promotionHost } from '../../../test/promotionHost';
import { logInAs, useSimulator } from '../../../test/simulator';
import { ShopGroupCreateModal } from './ShopGroupCreateModal';

useSimulator();
beforeEach(() => logInAs('13800138001'));

test('the last of up to ten tiers adds one, and the only one cannot be taken out', async () => {
  render(<ShopGroupCreateModal {...promotionHost} />);
  await screen.findByLabelText('添加档位');
  expect(screen.queryByLabelText('删除第1档')).toBeNull();
  for (let tiers = 1; tiers < 10; tiers += 1) fireEvent.press(screen.getByLabelText('添加档位'));
  expect(screen.queryByLabelText('添加档位')).toBeNull();
  fireEvent.press(screen.getByLabelText('删除第10档'));
  expect(screen.getByLabelText('添加档位')).toBeVisible();
});
