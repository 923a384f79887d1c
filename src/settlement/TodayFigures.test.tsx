import { act, render, screen } from '@testing-library/react-native';
import { createLoad } from '../records/load';
import type { SettlementOverview } from './settlementOverview';
import { TodayFigures } from './TodayFigures';

jest.useFakeTimers({ now: new Date(2027, 0, 2, 23, 59) });

test("after midnight yesterday's income is not today's, also while nothing can be loaded", () => {
  const overview = createLoad<SettlementOverview>(() => new Promise(() => {}));
  const figures = { todayIncome: '88.00' };
  overview.set({ today: { day: '2027-01-02', figures } });
  const look = { income: String, sales: String, today: String, day: String, range: String };
  render(<TodayFigures overview={overview} look={{ ...look, noWeek: '' }} onOpenDay={jest.fn()} />);
  screen.getByRole('button', { name: '今日预计收入 88.00' });
  jest.setSystemTime(new Date(2027, 0, 3, 0, 1));
  act(() => jest.advanceTimersByTime(1000));
  screen.getByRole('button', { name: '今日预计收入 --' });
});
