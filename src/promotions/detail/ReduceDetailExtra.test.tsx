import { render, screen } from '@testing-library/react-native';
import { ReduceDetailExtra } from './ReduceDetailExtra';

test('a 满减 tells its figures, on top or one level down, and a dash for one that is not there', () => {
  const detail = { join_times: '35', promotion_info: { join_order_times: 20 } };
  render(<ReduceDetailExtra detail={detail} />);
  expect(screen.getByLabelText('35，20，-')).toBeVisible();
});
