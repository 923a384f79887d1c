import { fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard, TextInput } from 'react-native';
import { FormDialog } from './FormDialog';

test('a tap beside the card puts the keyboard away first, and not what was typed', () => {
  const isKeyboardUp = jest.spyOn(Keyboard, 'isVisible').mockReturnValue(true);
  const hideKeyboard = jest.spyOn(Keyboard, 'dismiss').mockReturnValue();
  const onClose = jest.fn();
  render(
    <FormDialog title="编辑商品" onOk={() => true} onClose={onClose}>
      <TextInput />
    </FormDialog>,
  );
  fireEvent.press(screen.getByRole('button', { name: '关闭' }));
  expect(hideKeyboard).toHaveBeenCalled();
  expect(onClose).not.toHaveBeenCalled();

  isKeyboardUp.mockReturnValue(false);
  fireEvent.press(screen.getByRole('button', { name: '关闭' }));
  expect(onClose).toHaveBeenCalled();
});
