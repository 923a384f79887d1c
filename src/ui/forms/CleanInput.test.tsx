import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { digitsOnly } from '../../util/text';
import { CleanInput } from './CleanInput';

const onSend = jest.fn();

function Copies() {
  const [copies, setCopies] = useState('2');
  return (
    <CleanInput
      accessibilityLabel="联数"
      clean={digitsOnly}
      most={3}
      value={copies}
      onChangeText={setCopies}
      onSubmitEditing={() => onSend(copies)}
    />
  );
}

test('a field keeps what is typed until one leaves it, and what is sent is clean', () => {
  render(<Copies />);
  const field = screen.getByLabelText('联数');
  fireEvent.changeText(field, "1'2 份");
  expect(field).toHaveDisplayValue("1'2 份");
  fireEvent(field, 'submitEditing');
  expect(onSend).toHaveBeenCalledWith('12');
  fireEvent(field, 'blur');
  expect(field).toHaveDisplayValue('12');
  fireEvent.changeText(field, '1234');
  expect(field).toHaveDisplayValue('123');
});
