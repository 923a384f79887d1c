import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, render } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { showOptions } from '../../ui/actionSheet';
import { ValidityField } from './ValidityField';

jest.mock('../../ui/actionSheet');
jest.mock('@react-native-community/datetimepicker', () => ({
  DateTimePickerAndroid: { open: jest.fn(), dismiss: jest.fn() },
}));

const TODAY = new Date(2028, 1, 29);

test.each([
  ['in a year', true, '2031-03-10', new Date(2029, 2, 1)],
  ['with the one that stands there', false, '2031-03-10', new Date(2031, 2, 10)],
  ['today', false, '', TODAY],
])('who chooses a date begins %s', (_, beginsInAYear, end, begin) => {
  jest.useFakeTimers({ now: TODAY });
  render(
    <ValidityField
      name="有效期至"
      of="营业执照"
      end={end}
      beginsInAYear={beginsInAYear}
      onChoose={jest.fn()}
    />,
  );
  press(/^营业执照有效期至/);
  const [date] = jest.mocked(showOptions).mock.lastCall?.[1] ?? [];
  act(() => void date?.onPress?.());
  const [opened] = jest.mocked(DateTimePickerAndroid.open).mock.lastCall ?? [];
  expect(opened?.value).toEqual(begin);
});
