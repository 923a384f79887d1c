import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { button } from '../../../test/buttons';
import { CalendarDatePicker } from './CalendarDatePicker';

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2027, 0, 28, 12) });
});

test('offers the days up to the last one allowed, over the end of the month', () => {
  const onChange = jest.fn();
  render(<CalendarDatePicker value="20270128" maxDate="2027-02-04" onChange={onChange} />);

  expect(button('今天，1月28日 星期四，已选中')).toBeSelected();
  fireEvent.press(screen.getByLabelText('下一月，当前展示 2027年01月'));

  expect(screen.getByLabelText('下一月，当前展示 2027年02月')).toBeDisabled();
  fireEvent.press(screen.getByLabelText('2月5日 星期五，不可选'));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByLabelText('2月4日 星期四'));
  expect(onChange).toHaveBeenCalledWith('2027-02-04');
});

test('leaves a browsed month when the value changes, and marks the new day after midnight', () => {
  const picker = (value: string) => (
    <CalendarDatePicker value={value} onChange={jest.fn()} datesWithDots={['20261230']} />
  );
  render(picker(''));
  fireEvent.press(screen.getByLabelText('上一月，当前展示 2027年01月'));
  expect(screen.getByLabelText('12月30日 星期三，当日有订单')).toBeTruthy();

  screen.rerender(picker('2027-01-30'));
  expect(screen.getByLabelText('1月30日 星期六，已选中')).toBeTruthy();
  expect(screen.getByLabelText('今天，1月28日 星期四')).toBeTruthy();
  jest.setSystemTime(new Date(2027, 0, 29, 0, 1));
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByLabelText('今天，1月29日 星期五')).toBeTruthy();
});
