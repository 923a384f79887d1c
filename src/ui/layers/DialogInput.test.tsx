import { fireEvent, render, screen } from '@testing-library/react-native';
import { Modal, TextInput } from 'react-native';
import { DialogInput } from './DialogInput';
import { ModalLayer } from './ModalLayer';

test('a field asks for the keyboard once the window of its dialog is up', () => {
  render(
    <ModalLayer name="改价">
      <DialogInput autoFocus accessibilityLabel="价格" />
    </ModalLayer>,
  );
  const focus = jest.spyOn(screen.UNSAFE_getByType(TextInput).instance, 'focus');
  expect(focus).not.toHaveBeenCalled();
  fireEvent(screen.UNSAFE_getByType(Modal), 'show');
  expect(focus).toHaveBeenCalledTimes(1);
});
