import { render, screen } from '@testing-library/react-native';
import { ActivityPeriodField } from './ActivityPeriodField';

test('a saved time is shown as it was saved', () => {
  const period = { begin: '2098-01-01 09:30:15', end: '' };
  render(<ActivityPeriodField period={period} onChange={jest.fn()} />);
  expect(screen.getByText('2098-01-01 09:30:15')).toBeVisible();
});
