import { act, render, screen } from '@testing-library/react-native';
import { orderOf } from '../../../test/orderOf';
import { OrderLines } from './OrderLines';

beforeEach(() => jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) }));
afterEach(() => jest.useRealTimers());

const overdue = { prepareMealOverTime: '1', overTimeSeconds: 3725 };

test('a phone that slept for an hour tells at once how long a meal is overdue', () => {
  render(
    <OrderLines lines={[]} order={orderOf({ ...overdue, prepareMealOverTimeDesc: '已超时 ' })} />,
  );
  screen.getByText('已超时01:02:05');
  jest.setSystemTime(new Date(2027, 0, 4, 13));
  act(() => jest.advanceTimersByTime(1000));
  screen.getByText('已超时02:02:06');
});

test.each([
  ['dine-in', { ...overdue, is_pick_up: 3 }],
  ['not due yet', { ...overdue, prepareMealOverTimeSeconds: new Date(2027, 0, 4, 13).getTime() }],
  ['not flagged', { overTimeSeconds: 3725 }],
])('no meal is overdue that is %s', (_, row) => {
  expect(orderOf(row).overdueSince).toBeUndefined();
});
