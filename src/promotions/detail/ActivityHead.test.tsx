import { render, screen } from '@testing-library/react-native';
import { ActivityHead } from './ActivityHead';

test.each([
  [{ status: 8 }, '已开始'],
  [{ status: 4 }, '4'],
])(
  'the head of a promotion with %j tells its state, and to the second when it counts',
  (said, state) => {
    render(<ActivityHead detail={{ ...said, promotion_begin_time: '2027-01-01 09:30' }} />);
    expect(screen.getByText(state)).toBeVisible();
    expect(screen.getByText('2027-01-01 09:30:00')).toBeVisible();
  },
);
