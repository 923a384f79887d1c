import { fireEvent, render, screen } from '@testing-library/react-native';
import { CycleEditor } from './CycleEditor';
import { BLANK_SLOT, EVERY_DAY, type PromotionCycle } from './promotionCycle';

test('a slot can be taken out unless it is the only one', () => {
  const onChange = jest.fn();
  const [only] = EVERY_DAY.timeSlots;
  const cycle: PromotionCycle = { ...EVERY_DAY, openType: 2, openTimeType: 2 };
  const { rerender } = render(<CycleEditor cycle={cycle} onChange={onChange} />);
  fireEvent.press(screen.getByLabelText('删除时段'));
  expect(onChange).not.toHaveBeenCalled();
  const longer = { ...cycle, timeSlots: [BLANK_SLOT, ...cycle.timeSlots] };
  rerender(<CycleEditor cycle={longer} onChange={onChange} />);
  fireEvent.press(screen.getAllByLabelText('删除时段')[0]);
  expect(onChange).toHaveBeenCalledWith({ ...cycle, timeSlots: [only] });
});
